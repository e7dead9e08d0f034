#pragma once
// Chapters, their boxes, reward packages and the purchase of energy.

#include "game/config/Row.h"

namespace Morvell {

/// One reward package, named by award id all over the game.
struct AwardConfig : IConfig {
    std::vector<std::string> GetItems; ///< fixed contents, "item:quality:count"
    std::vector<std::string> EquipRandom; ///< what an equipment chest may hold, "item:quality:chance:count"
    std::vector<std::string> Ran_ItemID; ///< unused
    std::vector<int> Ran_ItemNumber; ///< unused
    std::vector<std::string> PetRandom; ///< what a pet egg may hold, in the same form
    ROW_COLUMNS(GetItems, EquipRandom, Ran_ItemID, Ran_ItemNumber, PetRandom)
};

/// Buying energy: 1000 with goods, 1001 through an ad.
struct BuyEnergyConfig : IConfig {
    std::vector<std::string> Price; ///< price of each purchase of the day, "item:count"; the last one repeats
    int BuyCount = 0; ///< purchases per day
    std::string ADName; ///< name of the ad placement of the purchase through an ad
    int GetEnrgy = 0; ///< energy gained by one purchase
    ROW_COLUMNS(Price, BuyCount, ADName, GetEnrgy)
};

/// One reward box on the chapter map.
struct ChapterAwardsConfig : IConfig {
    int Index = 0; ///< the chapter (ChapterConfig Index) the box belongs to
    int Level = 0; ///< the level within that chapter at which the box is earned
    std::vector<std::string> Rewards; ///< "item:count:quality"
    ROW_COLUMNS(Index, Level, Rewards)
};

/// One chapter, of the map or of a side mode.
struct ChapterConfig : IConfig {
    std::string Icon; ///< boss picture on the chapter map, package Public
    int Index = 0; ///< the chapter's place in the chapter order
    int NextChapterID = 0; ///< unused
    int Type = 0; ///< 0: a chapter of the map; others belong to side modes
    int MapId = 0; ///< the chapter's map (board layout, map bundle and obstacles)
    std::vector<std::string> ObsLst; ///< obstacles on the board, "x,y"
    int LevelNum = 0; ///< number of levels of the chapter; the last one brings the boss
    int SkillGroup = 0; ///< unused
    int Use = 0; ///< energy needed to start the chapter
    int ADSweepUse = 0; ///< energy needed to sweep it; 0: as much as to start it
    int Name = 0; ///< text id of the name
    int UnlockCondition = 0; ///< unused
    int BaseHp = 0; ///< a monster's HP is this times the MonsterHpRatio of the level it is born in
    int BaseATK = 0; ///< a monster's base attack is its own attack ratio times BaseATK, cut to a whole number
    std::vector<int> Monster; ///< monster ids of the chapter, whose bundles are loaded before the battle
    std::vector<std::string> SLMonster; ///< special levels, "level-monster,monster"; of several the day chooses one
    std::vector<bool> SMHasChild; ///< a flag for each element of SLMonster
    std::vector<int> Boss; ///< boss monsters; with several the day chooses, windows show the first
    bool HasChild = false; ///< true: ordinary monsters keep appearing after the boss has appeared
    int CreateInterval = 0; ///< with the boss on the board, monsters appear only every (this + 1)-th level
    std::vector<std::string> BossHp; ///< boss HP ratio by level, "level:ratio"
    std::vector<int> earningsAwards1; ///< offline earnings: gold, experience
    std::vector<int> earningsAwards2; ///< unused
    std::vector<int> AwardId; ///< unused
    std::vector<int> TurntableReward; ///< turntable rewards by TargetType: coins, gems
    std::vector<int> Progress; ///< a random percentage, drawn from the first to the last element
    int BeginBall = 0; ///< number of plain balls in the first volley
    int BeginRow = 0; ///< rows of monsters placed at the first level of a battle
    std::vector<std::string> BattleDayAward; ///< daily challenge boxes, a difficulty an element: "a_b:a_b"
    int SkillADTimes = 0; ///< unused
    std::vector<int> SkillGroupLimit; ///< battle skill groups offered in the chapter; never empty
    int MinAttack = 0; ///< unused
    std::vector<int> ShowBuffId; ///< buffs shown in the chapter window's buff list (BuffShowUiConfig rows)
    ROW_COLUMNS(Icon, Index, NextChapterID, Type, MapId, ObsLst, LevelNum, SkillGroup, Use, ADSweepUse, Name,
                UnlockCondition, BaseHp, BaseATK, Monster, SLMonster, SMHasChild, Boss, HasChild, CreateInterval,
                BossHp, earningsAwards1, earningsAwards2, AwardId, TurntableReward, Progress, BeginBall, BeginRow,
                BattleDayAward, SkillADTimes, SkillGroupLimit, MinAttack, ShowBuffId)
};

} // namespace Morvell
