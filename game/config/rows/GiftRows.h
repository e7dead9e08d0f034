#pragma once
// Gift packs and offers.

#include "game/config/Row.h"

namespace Morvell {

/// One flash sale.
struct FlashSaleConfig : IConfig {
    int Name = 0;
    int Discount = 0;
    int UseType = 0;
    std::string PriceItem;
    float Price = 0;
    float Price_CN = 0;
    int ContinueTime = 0;
    int MaxBuyCount = 0;
    std::string ADName;
    int PayID = 0;
    std::vector<std::string> Award;
    std::vector<std::string> Award_Op;
    std::vector<int> BGState;
    ROW_COLUMNS(Name, Discount, UseType, PriceItem, Price, Price_CN, ContinueTime, MaxBuyCount, ADName, PayID, Award,
                Award_Op, BGState)
};

/// One gift of the gift window; the server lists the gifts offered with their counts.
struct GiftConfig : IConfig {
    int Type = 0; ///< the tab: 1 daily, 2 weekly, 3 monthly gifts; a gift of any other type is on no tab
    int Discount = 0; ///< above 1: the discount badge shows text 302039 filled with this number
    int PayID = 0; ///< paid product
    std::string ADName; ///< name of the ad placement of the gift's ad button
    std::string ADMaxCount; ///< unused
    int Sort = 0; ///< order within the tab, ascending
    int PayTime = 0; ///< unused
    float Price = 0; ///< price shown outside Chinese simplified, as "${0}"
    float Price_CN = 0; ///< price shown in Chinese simplified, as "¥{0}"
    int AwardID = 0; ///< the award row whose items the gift gives and shows
    ROW_COLUMNS(Type, Discount, PayID, ADName, ADMaxCount, Sort, PayTime, Price, Price_CN, AwardID)
};

/// One operation gift.
struct OperateGiftConfig : IConfig {
    int Name = 0;
    int Discount = 0;
    float Price = 0;
    float Price_CN = 0;
    int OperateGiftType = 0;
    int ContinueTime = 0;
    int MaxBuyCount = 0;
    std::string ADName;
    int PayID = 0;
    std::vector<std::string> Award;
    std::vector<std::string> Award_Op;
    std::vector<int> BGState;
    ROW_COLUMNS(Name, Discount, Price, Price_CN, OperateGiftType, ContinueTime, MaxBuyCount, ADName, PayID, Award,
                Award_Op, BGState)
};

/// One gift whose contents the player chooses.
struct OptionalGiftConfig : IConfig {
    int Discount = 0; ///< 1 or more: the discount badge shows this value; below 1: no badge
    float Price = 0; ///< price
    float Price_CN = 0; ///< price shown in Chinese simplified
    int MaxBuyCount = 0; ///< the most times the gift can be taken through its ad button
    std::string ADName; ///< ad placement; empty: the gift is paid
    int PayID = 0; ///< paid product
    int AwardID = 0; ///< 0: no fixed item; otherwise the award row whose first item is the gift's fixed item
    std::vector<int> Award_Op1; ///< awards whose items are the choices of slot 1; empty: no slot 1
    std::vector<int> Award_Op2; ///< the same for slot 2
    std::vector<int> Award_Op3; ///< the same for slot 3
    int BGState_1 = 0; ///< look of slot 1's background
    int BGState_2 = 0; ///< look of slot 2's background
    int BGState_3 = 0; ///< look of slot 3's background
    ROW_COLUMNS(Discount, Price, Price_CN, MaxBuyCount, ADName, PayID, AwardID, Award_Op1, Award_Op2, Award_Op3,
                BGState_1, BGState_2, BGState_3)
};

/// One product name.
struct PayConfing : IConfig {
    std::string Name;
    ROW_COLUMNS(Name)
};

} // namespace Morvell
