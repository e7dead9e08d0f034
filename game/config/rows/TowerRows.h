#pragma once
// The trial tower.

#include "game/config/Row.h"

namespace Morvell {

/// One skill of the tower.
struct TowerSkillConfig : IConfig {
    int Type = 0; ///< skill group
    int Rank = 0; ///< rank within the group
    int BuffId = 0; ///< buff row id given by the skill
    std::string Icon; ///< icon name in the UI package Public
    int Name = 0; ///< text id of the name
    int Describe = 0; ///< text id of the description
    int Limit = 0; ///< times it can be held
    ROW_COLUMNS(Type, Rank, BuffId, Icon, Name, Describe, Limit)
};

/// One group of tower skills.
struct TowerSkillgroupConfig : IConfig {
    std::vector<std::string> Group; ///< members
    ROW_COLUMNS(Group)
};

/// One good of the tower shop.
struct TrialShopConfig : IConfig {
    int Name = 0; ///< text id of the name
    std::string Price; ///< "item_count"
    int Sort = 0; ///< sort key, ascending
    int limitedType = 0; ///< purchase limit type; 2 shows the one-purchase label
    int limitedNum = 0; ///< purchase limit
    int AwardId = 0; ///< award id of the goods
    int Unlock = 0; ///< tower progress needed; below it the goods are shown locked
    ROW_COLUMNS(Name, Price, Sort, limitedType, limitedNum, AwardId, Unlock)
};

/// One floor of the tower.
struct TrialTowerConfig : IConfig {
    std::vector<int> BossID; ///< bosses of the floor
    int Chapter = 0; ///< floor number (second key)
    int Medal = 0; ///< medals of the floor
    int FirstAward = 0; ///< first-clear reward
    std::vector<int> ChapterId; ///< chapter ids played on this floor (each a key of the floor)
    int UseItem = 0; ///< ticket item
    std::vector<std::string> SkillAmount; ///< unused
    std::vector<std::string> SkillCard; ///< the ranks of the skills that it offers, "rank:weight"
    ROW_COLUMNS(BossID, Chapter, Medal, FirstAward, ChapterId, UseItem, SkillAmount, SkillCard)
};

} // namespace Morvell
