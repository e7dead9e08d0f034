/*
 * Carries purchases, offers and claims as plain records. Each request adds its own choice to the
 * two ids it inherits, and the replies to purchases and claims add counters or lists to the
 * inherited award totals. Every record hands its members, each under a text key, to a visitor
 * through Fields, so a member that Fields does not name never reaches the visitor.
 */
#pragma once
// Gift packs, pop-up offers, the flash sale, the trade-in and the rewards for paying.

#include "game/net/records/OfferRecords.h"

#include <string>
#include <vector>

namespace Morvell::ServerHelper {

/// `buyType` is a BuyShopType.
struct BuyGift_SendData : Account_SendData {
    int buyType = 0;
    int giftItemId = 0;
    int giftCount = 1;
    std::string buyToken;
    bool useAdVolume = false;
    // This hides the base's Fields, so the base's must be called by name; without that call
    // tokenId and roleId would be left out of the request.
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("buyType", buyType), f("giftItemId", giftItemId), f("giftCount", giftCount),
            f("buyToken", buyToken), f("useAdVolume", useAdVolume);
    }
};

struct BuyGift_RecvData : OnlyAward_RecvData {
    int giftItemId = 0;
    int buyCount = 0;
    int adCount = 0;
    template <class F> void Fields(F&& f) {
        // The reply's own three members are visited before the award totals, while the sale's and
        // the exchange's replies visit the totals first.
        f("giftItemId", giftItemId), f("buyCount", buyCount), f("adCount", adCount), OnlyAward_RecvData::Fields(f);
    }
};

/// `type` is a PopGiftType less 1.
struct AddPopGift_SendData : Account_SendData {
    // PopGiftType 1 travels as 0 and 3 as 2, so the 1 has to be added back before the value is
    // compared with the enum.
    int type = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("type", type); }
};

struct AddPopGift_RecvData {
    std::vector<TimeOperateGift> timeOperateGifts;
    template <class F> void Fields(F&& f) { f("timeOperateGifts", timeOperateGifts); }
};

/// The `useType` of a sale that costs its `priceItem`; any other costs money.
inline constexpr int SaleForItem = 2;

struct LimitSale_SendData : Account_SendData {
    int configId = 0;
    std::string payToken;
    std::vector<SlotSelectMeg_Web> selects;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("configId", configId), f("payToken", payToken), f("selects", selects);
    }
};

struct LimitSale_RecvData : OnlyAward_RecvData {
    int configId = 0;
    int leftCount = 0;
    template <class F> void Fields(F&& f) {
        OnlyAward_RecvData::Fields(f), f("configId", configId), f("leftCount", leftCount);
    }
};

struct LimitExchange_SendData : Account_SendData {
    int configId = 0;
    std::vector<std::int64_t> petIds;
    std::vector<SlotSelectMeg_Web> selects;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("configId", configId), f("petIds", petIds), f("selects", selects);
    }
};

struct LimitExchange_RecvData : OnlyAward_RecvData {
    // The inherited lists have places for new totals and gained pieces only, so ids that go need a
    // list of their own.
    std::vector<std::int64_t> delIds;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("delIds", delIds); }
};

/// What RechargeInfo::awardState says of a day.
enum RechargeDay { DayAhead, DayClaimable, DayReceived };

/// `index` is the day, from 0.
struct receiveRechargeLogin_SendData : Account_SendData {
    int configId = 0;
    // The third day travels as 2.
    int index = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("configId", configId), f("index", index); }
};

struct receiveRechargeLogin_RecvData : OnlyAward_RecvData {
    std::vector<RechargeInfo> rechargeInfos;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("rechargeInfos", rechargeInfos); }
};

} // namespace Morvell::ServerHelper
