#pragma once
// Paid reward tracks and month cards.

#include "game/config/Row.h"

namespace Morvell {

/// One reward of the chapter fund; rows of one Level form a tier.
struct GradeChapterAwardConfig : IConfig {
    int NameID = 0; ///< text id of the reward's title, a format whose {0} is ChapterIndex
    float TargetPrice = 0; ///< price of the fund
    float TargetPrice_CN = 0; ///< price of the fund shown in Chinese simplified
    int Level = 0; ///< the tier; the highest Level of the table is the number of tiers
    int LockRoleLevel = 0; ///< player level needed before the tier is offered (read from the tier's first row)
    std::vector<int> AwardID; ///< award rows whose items, concatenated in order, are the reward
    int PayID = 0; ///< paid product that buys the fund
    int UnLockChapterID = 0; ///< claimable once a later chapter is unlocked
    int ChapterIndex = 0; ///< the chapter number shown in the title
    ROW_COLUMNS(NameID, TargetPrice, TargetPrice_CN, Level, LockRoleLevel, AwardID, PayID, UnLockChapterID,
                ChapterIndex)
};

/// One tier of the level fund; the id is 59900 + Level.
struct GradeLevelAwardConfig : IConfig {
    int Level = 0; ///< the tier, counted from 1
    int DiscountShow = 0; ///< text id of the discount text shown for the tier
    int BuyAwardID = 0; ///< unused
    int PayID = 0; ///< paid product that buys the tier; a re-delivered order claims it
    float Price = 0; ///< price of the tier (shown outside Chinese simplified)
    float Price_CN = 0; ///< price of the tier shown in Chinese simplified
    std::vector<int> AwardID; ///< one award row per reward of the tier
    std::vector<int> TargetLevel; ///< player level that releases each reward; as long as AwardID
    ROW_COLUMNS(Level, DiscountShow, BuyAwardID, PayID, Price, Price_CN, AwardID, TargetLevel)
};

/// One month card; the server lists the cards with their end times.
struct MonthCardConfig : IConfig {
    int NameID = 0; ///< text id of the card's name
    int LevelType = 0; ///< the card's look; its title is text 302255 when the value is 0 and text 302256 otherwise
    int ContinueTime = 0; ///< seconds of validity that one purchase adds (a renewal adds them to the remaining time)
    int ContinueMaxCount = 0; ///< unused
    int BuyAwardID = 0; ///< award row given at purchase and shown in the buy window
    int GetAwardID = 0; ///< award row of the card's daily reward
    int PayID = 0; ///< paid product of the card
    float Price = 0; ///< price (shown outside Chinese simplified), filled into text 110113
    float Price_CN = 0; ///< price shown in Chinese simplified, filled into text 110113
    int AddEnergyMax = 0; ///< rise of the energy maximum while active
    ROW_COLUMNS(NameID, LevelType, ContinueTime, ContinueMaxCount, BuyAwardID, GetAwardID, PayID, Price, Price_CN,
                AddEnergyMax)
};

} // namespace Morvell
