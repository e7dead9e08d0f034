#pragma once
// The activity hall, the daily challenge and the carnival.

#include "game/config/Enums.h"
#include "game/config/Row.h"

namespace Morvell {

/// One activity of the activity hall.
struct ActivityConfig : IConfig {
    int Tye = 0; ///< 1: ActivityDays are days of the week; other values: days of the month
    std::vector<int> ActivityDays; ///< the days on which the activity is open, in ascending order
    int BeginTime = 0; ///< minutes after the start of the day at which the daily opening begins
    int EndTime = 0; ///< minutes before the end of the day at which the opening ends
    int FunctionId = 0; ///< game function (FunctionConfig row) that must be unlocked
    int ActivityName = 0; ///< text id of the name
    int ActivityDescribe = 0; ///< text id of the description
    int Times = 0; ///< free entries per day
    int NeedSP = 0; ///< energy (item 1002) spent per entry
    Morvell::ActivityType ActivityType = {}; ///< the kind; the id equals it
    int Sort = 0; ///< display order, ascending
    Morvell::BattleType BattleType = {}; ///< the battle mode started
    int ConfigId = 0; ///< Reel and Cavern: the ActivityDataConfig row; Create: the ChapterConfig row
    std::vector<int> HelpDescribe; ///< text ids of the help texts, in order
    float BaseHpIndex = 0; ///< factor on the monsters' HP in the activity's battle
    float BaseATKIndex = 0; ///< factor on the monsters' attack in the activity's battle
    int MaxBuyCount = 0; ///< extra entries that can be bought per day
    int BuyExpendGem = 0; ///< gem (item 1001) price of one extra entry
    int GoldIndex = 0; ///< gold drop scale in percent
    int ExpIndex = 0; ///< experience drop scale in percent
    int TurnplateIndex = 0; ///< turnplate drop scale in percent
    int EquipIndex = 0; ///< equipment drop scale in percent
    int PropIndex = 0; ///< item drop scale in percent
    std::vector<int> ShowAwardItems; ///< item ids (ItemConfig rows) shown as the activity's rewards
    int SettlementPeriod = 0; ///< unused
    ROW_COLUMNS(Tye, ActivityDays, BeginTime, EndTime, FunctionId, ActivityName, ActivityDescribe, Times, NeedSP,
                ActivityType, Sort, BattleType, ConfigId, HelpDescribe, BaseHpIndex, BaseATKIndex, MaxBuyCount,
                BuyExpendGem, GoldIndex, ExpIndex, TurnplateIndex, EquipIndex, PropIndex, ShowAwardItems,
                SettlementPeriod)
};

/// What a Reel or Cavern activity plays.
struct ActivityDataConfig : IConfig {
    int ChapterId = 0; ///< the ChapterConfig row whose chapter the activity's battle plays
    ROW_COLUMNS(ChapterId)
};

/// One carnival event; the server names the current one.
struct CarnivalConfig : IConfig {
    int Name = 0; ///< text id of the name (shown on the home screen button)
    std::string Icon; ///< icon of the event, package Public
    std::string Bg; ///< background of the event window, package Season
    int ItemID = 0; ///< the event's own currency item, whose count the event windows show
    std::string StarTime; ///< unused
    int TaskContinueTime = 0; ///< unused
    int CshopContinueTime = 0; ///< unused
    int ExchangeTime = 0; ///< days for which the shop outlasts the tasks
    int CycleTime = 0; ///< unused
    int TaskLabel = 0; ///< the event's tasks are those of group 4 with this Label
    std::vector<int> CarnivalShopId; ///< the goods of its shop
    std::vector<int> PopGiftId; ///< gift rows shown in the event's gift window, in order
    std::string Color1; ///< shadow colour of the two titles of the event pop-up
    std::string Color2; ///< outline colour of the two titles
    std::string Color3; ///< outline colour of the two descriptions and the first time text
    std::string Color4; ///< text colour of the second time text
    std::string Color5; ///< outline colour of the go button's title
    ROW_COLUMNS(Name, Icon, Bg, ItemID, StarTime, TaskContinueTime, CshopContinueTime, ExchangeTime, CycleTime,
                TaskLabel, CarnivalShopId, PopGiftId, Color1, Color2, Color3, Color4, Color5)
};

/// One good of the carnival shop.
struct CarnivalShopConfig : IConfig {
    std::string Price; ///< "item:count"
    int limitedType = 0; ///< unused
    int FunctionId = 0; ///< orders the goods
    int limitedNum = 0; ///< purchase limit
    int AwardId = 0; ///< the award row (AwardConfig) that the purchase gives
    ROW_COLUMNS(Price, limitedType, FunctionId, limitedNum, AwardId)
};

/// Monster strength of the daily challenge; the id is the player's level.
struct ChallengeDayBaseDataConfig : IConfig {
    std::vector<int> BaseHp; ///< a difficulty an element: factor on the monsters' HP
    std::vector<int> BaseATK; ///< a difficulty an element: factor on the monsters' attack
    int PresetChapter = 0; ///< chapter index above which the challenge grows stronger
    ROW_COLUMNS(BaseHp, BaseATK, PresetChapter)
};

/// One entry of the daily challenge; the server names those offered.
struct ChallengeDayConfig : IConfig {
    int NextID = 0; ///< unused
    DifficultyType Difficulty = {}; ///< chooses the element of BaseHp and BaseATK
    int BeginChapterID = 0; ///< the ChapterConfig row whose chapter the challenge battle plays
    int MaxLevelNumber = 0; ///< number of levels shown for the entry
    std::vector<std::string> ShowBuffId; ///< its conditions: the day takes one of each element, "1,2,3"
    ROW_COLUMNS(NextID, Difficulty, BeginChapterID, MaxLevelNumber, ShowBuffId)
};

} // namespace Morvell
