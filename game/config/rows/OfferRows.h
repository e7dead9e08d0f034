#pragma once
// Pop-up gifts, the saving pot and the battle pass.

#include "game/config/Enums.h"
#include "game/config/Row.h"

namespace Morvell {

/// One group of pop-up gifts.
struct PopGiftBaseConfig : IConfig {
    int Name = 0; ///< text id of the name
    int JoinPopCount = 0; ///< pop-up count
    Morvell::PopGiftType PopGiftType = {}; ///< event that pops the gift up
    int FunctionId = 0; ///< game function that must be open
    int ContinueTime = 0; ///< duration
    std::vector<int> PopGiftId; ///< gift ids of the group (PopGiftConfig rows)
    ROW_COLUMNS(Name, JoinPopCount, PopGiftType, FunctionId, ContinueTime, PopGiftId)
};

/// One gift of a pop-up group or of the carnival.
struct PopGiftConfig : IConfig {
    int Discount = 0; ///< discount shown
    int PayID = 0; ///< pay id
    int PayTime = 0; ///< purchase count
    float Price = 0; ///< price
    float Price_CN = 0; ///< price shown for Chinese
    int AwardId = 0; ///< award id
    std::vector<std::string> Award_Op; ///< "thing:quality:count": the buyer of a pop-up gift also chooses one of these
    ROW_COLUMNS(Discount, PayID, PayTime, Price, Price_CN, AwardId, Award_Op)
};

/// One step of the recharge-login rewards.
struct RechargeLoginConfig : IConfig {
    int Name = 0; ///< text id of the name
    float Price = 0; ///< price
    float Price_CN = 0; ///< price shown for Chinese
    std::vector<int> AwardId; ///< award ids
    ROW_COLUMNS(Name, Price, Price_CN, AwardId)
};

/// One step of the saving pot.
struct SavingPotConfig : IConfig {
    std::string BG; ///< background
    std::vector<int> DescribeID; ///< text ids of the descriptions
    int NameID = 0; ///< text id of the name
    int AddItemID = 0; ///< item saved into the pot
    int AddItemNumber = 0; ///< amount added to the pot, shown on the battle result
    int MinValue = 0; ///< lower end of the pot's progress bar
    int MaxValue = 0; ///< amount at which the pot is full (upper end of the progress bar)
    int NextID = 0; ///< next step id
    int RoleLevelLock = 0; ///< player level needed
    int PayID = 0; ///< pay id
    float Price = 0; ///< price
    float Price_CN = 0; ///< price shown for Chinese
    ROW_COLUMNS(BG, DescribeID, NameID, AddItemID, AddItemNumber, MinValue, MaxValue, NextID, RoleLevelLock, PayID,
                Price, Price_CN)
};

/// One good of the timed trade.
struct TimeExchangeConfig : IConfig {
    int Name = 0; ///< name text id
    int Discount = 0; ///< discount
    int PricePoints = 0; ///< price in points
    std::vector<std::string> PriceItem; ///< price in items
    int ContinueTime = 0; ///< duration
    int MaxBuyCount = 0; ///< purchase limit
    std::vector<std::string> Award; ///< rewards
    std::vector<std::string> Award_Op; ///< optional rewards
    std::vector<int> BGState; ///< background states
    ROW_COLUMNS(Name, Discount, PricePoints, PriceItem, ContinueTime, MaxBuyCount, Award, Award_Op, BGState)
};

/// The battle pass; only row 1 counts.
struct WarBaseConfig : IConfig {
    std::vector<float> Price; ///< prices
    std::vector<float> Price_CN; ///< prices shown for Chinese
    int PayID = 0; ///< pay id of the paid pass
    std::vector<int> WarName; ///< name of each month
    int WarExplain = 0; ///< text id of the pass description
    std::string PayGet; ///< extras of the paid pass: "x_energy maximum|x_idle bonus in percent"
    float BonusCoef = 0; ///< coefficient of the pass bank's gold
    std::vector<std::string> WarExpType; ///< unused
    ROW_COLUMNS(Price, Price_CN, PayID, WarName, WarExplain, PayGet, BonusCoef, WarExpType)
};

/// One level of the battle pass.
struct WarLevelConfig : IConfig {
    int IsShowUp = 0; ///< 1: a level of the list; else a step of the pass bank
    int ExpCon = 0; ///< pass experience needed to finish the level
    std::vector<int> CommonAward; ///< award ids of the free track
    std::vector<int> AwardId; ///< award ids of the paid track
    int BonusGoldNum = 0; ///< gold of the pass bank at this step
    ROW_COLUMNS(IsShowUp, ExpCon, CommonAward, AwardId, BonusGoldNum)
};

} // namespace Morvell
