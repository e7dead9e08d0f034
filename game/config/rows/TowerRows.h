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
    std::vector<std::string> SkillAmount; ///< tower skill amounts
    std::vector<std::string> SkillCard; ///< tower skill cards
    ROW_COLUMNS(BossID, Chapter, Medal, FirstAward, ChapterId, UseItem, SkillAmount, SkillCard)
};

/// What the tower's battles drop.
struct TrialTowerDropConfig : IConfig {
    int CoinNum = 0; ///< coins per drop
    int CoinMax = 0; ///< coin cap of the battle, multiplied by the battle's gold scale
    int DropExp = 0; ///< experience per drop
    int ExpMax = 0; ///< experience cap, multiplied by the battle's experience scale
    int HpValue = 0; ///< HP restored by an HP drop
    std::vector<std::string> DropList; ///< drop entries
    std::vector<int> DropIcons; ///< drop icons
    int Weight = 0; ///< drop weight
    int EquipMax = 0; ///< equipment drop cap
    int ItemMax = 0; ///< item drop cap
    std::vector<std::string> ItemList; ///< item drops
    std::string BossDropRange; ///< equipment pieces of a boss, "least_most"
    std::vector<std::string> BossDropList; ///< boss equipment drops
    std::string BossItemRange; ///< items of a boss, "least_most"
    std::vector<std::string> BossItemList; ///< boss item drops
    std::vector<int> DropWeight; ///< weights of the equipment types dropped
    ROW_COLUMNS(CoinNum, CoinMax, DropExp, ExpMax, HpValue, DropList, DropIcons, Weight, EquipMax, ItemMax, ItemList,
                BossDropRange, BossDropList, BossItemRange, BossItemList, DropWeight)
};

} // namespace Morvell
