#pragma once
// Goods, shop pages and what real money buys.

#include "game/config/Enums.h"
#include "game/config/Row.h"

namespace Morvell {

/// Goods lists of the daily shop.
struct ShopDailyShopConfig : IConfig {
    std::vector<int> freeShopItem; ///< free goods ids
    std::vector<int> goldShopItems; ///< goods ids sold for coins
    std::vector<int> diamondShopItems; ///< goods ids sold for diamonds
    ROW_COLUMNS(freeShopItem, goldShopItems, diamondShopItems)
};

/// One product paid with real money; offers name it by PayID.
struct ShopId : IConfig {
    std::string GPID; ///< Google Play product id
    std::string iOSID; ///< unused
    int CNID = 0; ///< product id sent to the publisher's SDK (as decimal text)
    std::string XiaoMiID; ///< unused
    float GPPrice = 0; ///< Google Play price
    int CNPrice = 0; ///< price sent to the publisher's SDK (as decimal text)
    int GiftType = 0; ///< unused
    std::string GPID2; ///< unused
    std::string Des; ///< product description sent to the publisher's SDK
    std::vector<int> AwardId; ///< award ids of the product
    std::vector<std::string> AwardValue; ///< award item texts, read with the separator ':'
    std::string iOsDes; ///< description shown by the purchase check window
    ROW_COLUMNS(GPID, iOSID, CNID, XiaoMiID, GPPrice, CNPrice, GiftType, GPID2, Des, AwardId, AwardValue, iOsDes)
};

/// One good of the shop.
struct ShopItemConfig : IConfig {
    std::string ItemBG; ///< background
    std::string Icon; ///< icon name in the UI package Store
    Morvell::Quality Quality = {}; ///< quality
    Morvell::ShopModelType ShopModelType = {}; ///< shop page of the goods
    int Describe = 0; ///< text id of the description
    std::string DesCN; ///< unused
    int ShopBoxID = 0; ///< its box: a ShopBoxConfig row, on the egg pages a ShopPetBoxConfig row
    std::vector<int> AwardID; ///< award ids of the goods
    int FirstBuyAwardID = 0; ///< award id of the first purchase
    int PayID = 0; ///< ShopId row paid with real money
    std::vector<float> Price; ///< prices; the first is shown
    std::vector<float> Price_CN; ///< prices shown in Chinese simplified; the first is shown
    int PriorityExpendID = 0; ///< item paid first, when the player holds enough
    int PriorityExpendNumber = 0; ///< count of the priority item for one purchase or draw
    int PriorityExpendNumberTen = 0; ///< count of the priority item for ten draws
    int ExpendID = 0; ///< cost item
    int ExpendNumber = 0; ///< count of the cost item for one purchase or draw
    int ExpendNumTen = 0; ///< count of the cost item for ten draws
    std::string ADName; ///< rewarded-ad placement name; empty: the goods cannot be had by an ad
    std::string ADMaxCount; ///< ad count limit
    int DiscountShow = 0; ///< text id of the discount label
    int BuyCountShow = 0; ///< of boxes: the most draws a day; 0: no limit
    int ShowSecond = 0; ///< unused
    int LockChapterID = 0; ///< chapter that unlocks the goods
    ROW_COLUMNS(ItemBG, Icon, Quality, ShopModelType, Describe, DesCN, ShopBoxID, AwardID, FirstBuyAwardID, PayID,
                Price, Price_CN, PriorityExpendID, PriorityExpendNumber, PriorityExpendNumberTen, ExpendID,
                ExpendNumber, ExpendNumTen, ADName, ADMaxCount, DiscountShow, BuyCountShow, ShowSecond, LockChapterID)
};

/// One page of the shop.
struct ShopModelConfig : IConfig {
    int Name = 0; ///< text id of the page name
    Morvell::ShopModelType ShopModelType = {}; ///< page; the id is 10000 + page
    std::vector<int> ShowItems; ///< goods ids shown on the page
    ROW_COLUMNS(Name, ShopModelType, ShowItems)
};

} // namespace Morvell
