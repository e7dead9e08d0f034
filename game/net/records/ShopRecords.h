/*
 * A purchase is sent as a row and an amount, and its reply joins the award with the counters that
 * the purchase has changed. The shop's tab also sends how it is paid, while the tower's shop does
 * not. Replies bring new states rather than differences, so the caller overwrites what it holds.
 */
#pragma once
// Buying in the shop's tab and in the tower's shop.

#include "game/net/records/AccountRecords.h"
#include "game/net/records/OfferRecords.h"

#include <string>
#include <vector>

namespace Morvell {

/// How a purchase is paid.
enum class BuyShopType { UseResource, IsPay, IsAD };

} // namespace Morvell

namespace Morvell::ServerHelper {

struct BuyShop_SendData : Account_SendData {
    // An int, so the enum class needs a cast: 0 is UseResource, 1 IsPay, 2 IsAD. Left unset, it
    // asks for payment by resources.
    int buyType = 0; ///< a BuyShopType
    int shopItemId = 0;
    int shopCount = 0;
    std::string buyToken;
    bool useAdVolume = false;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("buyType", buyType), f("shopItemId", shopItemId), f("shopCount", shopCount),
            f("buyToken", buyToken), f("useAdVolume", useAdVolume);
    }
};

struct BuyShop_RecvData : OnlyAward_RecvData {
    int shopItemId = 0;
    int boxBdCount = 0, minBdCount = 0; ///< draws since the big and the small guarantee were last met
    // A single row of the kind that ShopWebData lists in `shopAdInfos`, to be matched by its
    // `configId`.
    ShopAdData adInfo;
    template <class F> void Fields(F&& f) {
        f("shopItemId", shopItemId), OnlyAward_RecvData::Fields(f), f("boxBdCount", boxBdCount),
            f("minBdCount", minBdCount), f("adInfo", adInfo);
    }
};

struct saveWishEquip_SenData : Account_SendData {
    std::vector<int> wishEquipIds;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("wishEquipIds", wishEquipIds); }
};

struct wishPet_SenData : Account_SendData {
    int configId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("configId", configId); }
};

struct BuyTrialShop_SenData : Account_SendData {
    int trialShopItemId = 0;
    int trialShopCount = 0;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("trialShopItemId", trialShopItemId), f("trialShopCount", trialShopCount);
    }
};

struct BuyTrialShop_RecvData : OnlyAward_RecvData {
    int trialShopItemId = 0;
    // With 5 left and 2 bought the reply says 3, which replaces the stored number.
    int buyCount = 0; ///< purchases left
    template <class F> void Fields(F&& f) {
        f("trialShopItemId", trialShopItemId), f("buyCount", buyCount), OnlyAward_RecvData::Fields(f);
    }
};

struct HandleRefresh_RecvData : OnlyAward_RecvData {
    std::vector<PagodaShopMeg> trialShopList;
    template <class F> void Fields(F&& f) { f("trialShopList", trialShopList), OnlyAward_RecvData::Fields(f); }
};

} // namespace Morvell::ServerHelper
