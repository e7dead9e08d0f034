/*
 * Each record is a set of public members plus a Fields template that hands a visitor every key
 * together with a reference to its member. One list of keys therefore serves a visitor that reads
 * the members as well as one that fills them. Larger records nest smaller ones: GiftSelectSlotMeg
 * recurs in several offers, and ShopWebData gathers the rows of the shop. Nothing is checked here,
 * so limits, prices and end times are for the users of the records to apply.
 */
#pragma once
// Shops, paid offers and the battle pass, as the login snapshot and the day change bring them. The services of these
// features keep them; lists that a server leaves out are empty.

#include "game/net/records/ItemRecords.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Morvell {

/// A slot of an offer: what may be in it and which of them the player chose.
struct GiftSelectSlotMeg {
    int index = 0;
    std::vector<ItemData_Web> itemInfo;
    int bgState = 0;
    int select = 0;
    // The key strings are independent of the member names: renaming a member changes nothing for
    // the visitor, while changing a string changes what it looks up or writes. Members go in by
    // reference and Fields is not const, so a const record cannot be visited.
    template <class F> void Fields(F&& f) {
        f("index", index), f("itemInfo", itemInfo), f("bgState", bgState), f("select", select);
    }
};

/// The player's choice in one slot, as requests carry it.
struct SlotSelectMeg_Web {
    // Goes out in `selects` of BuyOperateGift_SendData. Since an entry names its slot itself, its
    // position in that list need not do so.
    int index = 0;
    int awardIndex = 0;
    template <class F> void Fields(F&& f) { f("index", index), f("awardIndex", awardIndex); }
};

struct GiftData {
    int configId = 0;
    int buyCount = 0;
    int adCount = 0;
    int maxBuyCount = 0;
    int maxAdCount = 0;
    template <class F> void Fields(F&& f) {
        f("configId", configId), f("buyCount", buyCount), f("adCount", adCount), f("maxBuyCount", maxBuyCount),
            f("maxAdCount", maxAdCount);
    }
};

/// An offer that pops up for a time.
struct TimeOperateGift {
    int giftId = 0;
    int name = 0;
    int discount = 0;
    // A float holds about seven digits and few decimal fractions exactly: 0.99f differs from the
    // double 0.99. Compare such prices with a tolerance, or only show them.
    float price = 0;
    // Moments are 64-bit in all these records. An int ends at 2147483647, which a clock in
    // milliseconds would pass after about 25 days.
    std::int64_t endTime = 0;
    int type = 0;
    // A number here, whereas LimitSaleInfo has text under the same key, so the two records cannot
    // share one reader for it.
    int adName = 0;
    int payId = 0;
    std::vector<GiftSelectSlotMeg> giftInfo;
    template <class F> void Fields(F&& f) {
        f("giftId", giftId), f("name", name), f("discount", discount), f("price", price), f("endTime", endTime),
            f("type", type), f("adName", adName), f("payId", payId), f("giftInfo", giftInfo);
    }
};

struct OperationGiftMeg {
    int giftId = 0;
    std::int64_t endTime = 0;
    int discount = 0;
    float price = 0;
    int buyCount = 0;
    // Text, as in readyToPay_SendData; TimeOperateGift and LimitSaleInfo have an int under this
    // key and need a conversion before an order.
    std::string payId;
    int maxCount = 0;
    std::vector<GiftSelectSlotMeg> giftInfo;
    template <class F> void Fields(F&& f) {
        f("giftId", giftId), f("endTime", endTime), f("discount", discount), f("price", price), f("buyCount", buyCount),
            f("payId", payId), f("maxCount", maxCount), f("giftInfo", giftInfo);
    }
};

struct OptionalGiftMeg {
    int configId = 0;
    int buyCount = 0;
    std::int64_t endTime = 0;
    template <class F> void Fields(F&& f) { f("configId", configId), f("buyCount", buyCount), f("endTime", endTime); }
};

struct LimitSaleInfo {
    int flashSaleId = 0;
    int name = 0;
    int discount = 0;
    int useType = 0;
    // One item is the price here, while LimitExchangeInfo takes a list. The prices in money, `us`
    // and `cn`, are separate members beside it.
    ItemData_Web priceItem;
    std::int64_t endTime = 0;
    std::string adName;
    float us = 0;
    float cn = 0;
    int payId = 0;
    int leftCount = 0;
    std::vector<GiftSelectSlotMeg> awardInfo;
    template <class F> void Fields(F&& f) {
        f("flashSaleId", flashSaleId), f("name", name), f("discount", discount), f("useType", useType),
            f("priceItem", priceItem), f("endTime", endTime), f("adName", adName), f("us", us), f("cn", cn),
            f("payId", payId), f("leftCount", leftCount), f("awardInfo", awardInfo);
    }
};

// Carries two forms of price, a number of points and a list of items; an empty `priceItems` means
// that no item is named as a price.
struct LimitExchangeInfo {
    int giftId = 0;
    int name = 0;
    int discount = 0;
    int pricePoints = 0;
    std::vector<ItemData_Web> priceItems;
    int buyCount = 0;
    std::int64_t endTime = 0;
    std::vector<GiftSelectSlotMeg> giftInfo;
    template <class F> void Fields(F&& f) {
        f("giftId", giftId), f("name", name), f("discount", discount), f("pricePoints", pricePoints),
            f("priceItems", priceItems), f("buyCount", buyCount), f("endTime", endTime), f("giftInfo", giftInfo);
    }
};

struct LimitExchangeMsg {
    // Stands beside the `endTime` that each entry of `gifts` has for itself. Nothing here keeps
    // the two in step, so do not take one for the other.
    std::int64_t endTime = 0;
    std::vector<LimitExchangeInfo> gifts;
    template <class F> void Fields(F&& f) { f("endTime", endTime), f("gifts", gifts); }
};

struct SavingPotWebData {
    int savingPotValue = 0;
    int savingPotConfigId = 0;
    std::int64_t activityEndTime = 0;
    template <class F> void Fields(F&& f) {
        f("savingPotValue", savingPotValue), f("savingPotConfigId", savingPotConfigId),
            f("activityEndTime", activityEndTime);
    }
};

struct RechargeInfo {
    int id = 0;
    std::vector<int> awardState;
    template <class F> void Fields(F&& f) { f("id", id), f("awardState", awardState); }
};

// GetPayInfo__RecvData also has `totalPayCn` and `totalPayUs`, but next to separate recharge
// totals. Check which count is meant before copying by key.
struct RechargeLogin {
    float totalPayCn = 0;
    float totalPayUs = 0;
    std::vector<RechargeInfo> rechargeInfo;
    template <class F> void Fields(F&& f) {
        f("totalPayCn", totalPayCn), f("totalPayUs", totalPayUs), f("rechargeInfo", rechargeInfo);
    }
};

struct PayPlanItemMeg_Web {
    int configId = 0;
    std::vector<GiftSelectSlotMeg> giftInfo;
    float cnPrice = 0;
    float usPrice = 0;
    int nameId = 0;
    int state = 0;
    template <class F> void Fields(F&& f) {
        f("configId", configId), f("giftInfo", giftInfo), f("cnPrice", cnPrice), f("usPrice", usPrice),
            f("nameId", nameId), f("state", state);
    }
};

// The three lists have the same element type, so exchanging two of them in Fields would still
// compile and silently put rows into the wrong list. Their keys are all that tells them apart.
struct PayPlanModel {
    std::int64_t resetTime = 0;
    float totalPayUs = 0;
    float totalPayCn = 0;
    std::vector<PayPlanItemMeg_Web> infos;
    std::vector<PayPlanItemMeg_Web> totalInfos;
    std::vector<PayPlanItemMeg_Web> totalAdInfos;
    template <class F> void Fields(F&& f) {
        f("resetTime", resetTime), f("totalPayUs", totalPayUs), f("totalPayCn", totalPayCn), f("infos", infos),
            f("totalInfos", totalInfos), f("totalAdInfos", totalAdInfos);
    }
};

struct WebData_GradLevel {
    int configId = 0;
    std::vector<int> awardIdList;
    template <class F> void Fields(F&& f) { f("configId", configId), f("awardIdList", awardIdList); }
};

struct ShopModelItem_Web {
    int itemId = 0;
    std::int64_t endTime = 0;
    int limitCount = 0;
    template <class F> void Fields(F&& f) { f("itemId", itemId), f("endTime", endTime), f("limitCount", limitCount); }
};

// BuyShop_RecvData brings counters after a purchase as well, under `minBdCount` and `boxBdCount`.
// The second key differs from `bdUseCount` here, so the record cannot be refilled from that reply
// by key.
struct BoxMeg_Web {
    int configId = 0;
    int bdUseCount = 0;
    int minBdCount = 0;
    int useCount = 0;
    template <class F> void Fields(F&& f) {
        f("configId", configId), f("bdUseCount", bdUseCount), f("minBdCount", minBdCount), f("useCount", useCount);
    }
};

struct DailyshopMeg_Web {
    int configId = 0;
    // A bool, unlike the int `state` of PayPlanItemMeg_Web, so it can tell only two cases apart.
    bool state = false;
    template <class F> void Fields(F&& f) { f("configId", configId), f("state", state); }
};

// Used in two places: as a list in ShopWebData, and singly as `adInfo` in the reply to a purchase,
// where `configId` tells which row it concerns.
struct ShopAdData {
    int configId = 0;
    int count = 0;
    std::int64_t endTime = 0;
    template <class F> void Fields(F&& f) { f("configId", configId), f("count", count), f("endTime", endTime); }
};

struct ShopWebData {
    std::vector<int> buyNewbieShopItems;
    std::vector<int> buyDiamondShopItems;
    std::vector<ShopModelItem_Web> activityShopGift;
    // The capital S at the end is part of the key, and a visitor that compares keys exactly finds
    // nothing under another spelling.
    std::vector<BoxMeg_Web> boxInfoS;
    std::vector<int> buyChapterShopItems;
    std::vector<int> buyDayShopItems;
    std::vector<DailyshopMeg_Web> dailyshop;
    std::vector<ShopModelItem_Web> activityShopPetBox;
    std::vector<ShopModelItem_Web> activityShopPetLoopBox;
    std::vector<ShopAdData> shopAdInfos;
    template <class F> void Fields(F&& f) {
        f("buyNewbieShopItems", buyNewbieShopItems), f("buyDiamondShopItems", buyDiamondShopItems),
            f("activityShopGift", activityShopGift), f("boxInfoS", boxInfoS),
            f("buyChapterShopItems", buyChapterShopItems), f("buyDayShopItems", buyDayShopItems),
            f("dailyshop", dailyshop), f("activityShopPetBox", activityShopPetBox),
            f("activityShopPetLoopBox", activityShopPetLoopBox), f("shopAdInfos", shopAdInfos);
    }
};

} // namespace Morvell

namespace Morvell::ServerHelper {

/// The battle pass: claimed levels of its three lines, own level, and whether the senior line is bought.
struct getWarInfo_RecvData {
    // The reply to a claim, getWarAwards_RecvData, uses the key `rewardsLevel` for whichever line
    // was asked for and does not name the line. Its receiver has to pick one of these three lists
    // by the `warType` of its own request, and replace that list, since the reply holds all
    // claimed levels.
    std::vector<int> rewardsLevel;
    std::vector<int> seniorRewardsLevel;
    std::vector<int> bankRewardsLevel;
    int warLevel = 0;
    int warExp = 0;
    int month = 0;
    int seniorState = 0;
    template <class F> void Fields(F&& f) {
        f("rewardsLevel", rewardsLevel), f("seniorRewardsLevel", seniorRewardsLevel),
            f("bankRewardsLevel", bankRewardsLevel), f("warLevel", warLevel), f("warExp", warExp), f("month", month),
            f("seniorState", seniorState);
    }
};

} // namespace Morvell::ServerHelper
