#pragma once
// The paid offers at the right of the town: chapter tiers, level fund, pay plan, saving pot, optional and operation
// gifts.

#include "game/net/records/OfferRecords.h"

#include <cmath>

namespace Morvell {

/// The tracks of the pay plan: all that was ever paid, and two for what was paid this month.
enum class PayAwardType { Total, Month, AdTicket };

/// A price as the server sends it.
inline float Hundredths(float price) { return std::round(price * 100); }
/// To the cent: a sum of prices is not exact.
inline bool HasPaid(float paid, float price) { return Hundredths(paid) >= Hundredths(price); }

} // namespace Morvell

namespace Morvell::ServerHelper {

struct GetSavingPot_RecvData : OnlyAward_RecvData {
    SavingPotWebData savingPotInfo;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("savingPotInfo", savingPotInfo); }
};

struct BuyGradeChapter_RecvData : OnlyAward_RecvData {
    int buyLevel = 0;
    template <class F> void Fields(F&& f) { f("buyLevel", buyLevel), OnlyAward_RecvData::Fields(f); }
};

struct GetFundAward_SendData : Account_SendData {
    static constexpr int Claim = 0, Purchase = 1; ///< `buyType`
    int configId = 0;
    std::string buyToken;
    int targetLevel = 0;
    int buyType = 0;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("configId", configId), f("buyToken", buyToken), f("targetLevel", targetLevel),
            f("buyType", buyType);
    }
};

struct GetFundAward_RecvData : OnlyAward_RecvData {
    int configId = 0;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("configId", configId); }
};

struct ReceivePayAdAward__SendData : Account_SendData {
    std::vector<int> awardConfigIds;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("awardConfigIds", awardConfigIds); }
};

struct ReceivePayAward__SendData : Account_SendData {
    std::vector<int> awardConfigIds;
    std::vector<SlotSelectMeg_Web> selects;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("awardConfigIds", awardConfigIds), f("selects", selects);
    }
};

/// `buyType` is a BuyShopType; the three numbers are the choices in the slots, from 1.
struct BuyOptionalShopItem_SendData : Account_SendData {
    int configId = 0;
    int buyType = 0;
    bool useAdVolume = false;
    std::string buyToken;
    int optionalShop1Number = 0;
    int optionalShop2Number = 0;
    int optionalShop3Number = 0;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("configId", configId), f("buyType", buyType), f("useAdVolume", useAdVolume),
            f("buyToken", buyToken), f("optionalShop1Number", optionalShop1Number),
            f("optionalShop2Number", optionalShop2Number), f("optionalShop3Number", optionalShop3Number);
    }
};

/// `buyCount`: how often the gift can still be bought.
struct BuyOptionalShopItem_RecvData : OnlyAward_RecvData {
    int configId = 0;
    int buyCount = 0;
    template <class F> void Fields(F&& f) {
        OnlyAward_RecvData::Fields(f), f("configId", configId), f("buyCount", buyCount);
    }
};

struct GetTimeLimitGift_SendData : Account_SendData {
    int giftId = 0;
    std::string buyToken;
    std::vector<SlotSelectMeg_Web> gifts;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("giftId", giftId), f("buyToken", buyToken), f("gifts", gifts);
    }
};

using GetTimeLimitGift_RecvData = BuyOptionalShopItem_RecvData;

} // namespace Morvell::ServerHelper
