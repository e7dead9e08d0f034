#pragma once
// What is chosen in the slots of offers, and how tables write their things.

#include "game/config/ThingTexts.h"
#include "game/net/records/OfferRecords.h"

#include <string>
#include <string_view>
#include <vector>

namespace Morvell {

/// The kind of offer that a choice belongs to.
enum class SaveGiftSelectType {
    OptionalGift = 0,
    TimeOperateGift = 1,
    OperationGift = 2,
    WishGift = 4,
    LimitSaleGift = 5,
    LimitExchange = 6,
    PayPlan = 7,
    SpringSign = 8
};

/// "thing:quality:count"; a part that is missing or no number is 0.
inline ItemData_Web ResolveAward(std::string_view award) {
    const ThingText thing = ReadThing(award);
    return {thing.Id, thing.Quality, thing.Count};
}

inline std::vector<ItemData_Web> ResolveAwardLst(const std::vector<std::string>& awardLst) {
    std::vector<ItemData_Web> things;
    for (const std::string& award : awardLst) things.push_back(ResolveAward(award));
    return things;
}

} // namespace Morvell

namespace Morvell::ServerHelper {

/// `type` is a SaveGiftSelectType, `index` the slot, `awardIndex` the option from 1.
struct SaveGiftSelect_SendData : Account_SendData {
    int type = 0;
    int configId = 0;
    int index = 0;
    int awardIndex = 0;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("type", type), f("configId", configId), f("index", index),
            f("awardIndex", awardIndex);
    }
};

} // namespace Morvell::ServerHelper
