/*
 * Holds the gift packs by id, each joined with its config row, and picks those of one period for
 * display. InitGift must come first, because the other updates only change packs already held.
 */
#include "game/shop/offers/GiftServices.h"

#include "engine/base/Log.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/GiftRows.h"

#include <algorithm>

namespace Morvell {

void GiftServices::InitGift(const std::vector<GiftData>& giftList) {
    Gifts.clear();
    for (const GiftData& data : giftList) {
        // Packs without a row are left out, so GiftsOf can read Config unchecked.
        if (const GiftConfig* config = ConfigService::Get<GiftConfig>(data.configId))
            Gifts[data.configId] = {data, config};
        else
            LogError("GiftConfig has no row {}", data.configId);
    }
}

void GiftServices::RefreshGift(const std::vector<GiftData>& giftList) {
    for (const GiftData& data : giftList)
        if (const auto held = Gifts.find(data.configId); held != Gifts.end())
            held->second = {data, held->second.Config};
}

void GiftServices::SetCounts(int giftId, int buyCount, int adCount) {
    const auto held = Gifts.find(giftId);
    if (held == Gifts.end()) return;
    held->second.buyCount = buyCount;
    held->second.adCount = adCount;
}

std::vector<GameGift> GiftServices::GiftsOf(GiftPeriod period) const {
    std::vector<GameGift> gifts;
    // Config types start at 1 and periods at 0: Week is 1 and matches Type 2.
    for (const auto& [id, gift] : Gifts)
        if (gift.Config->Type == static_cast<int>(period) + 1) gifts.push_back(gift);
    std::ranges::stable_sort(gifts, {}, [](const GameGift& gift) { return gift.Config->Sort; });
    return gifts;
}

bool GiftServices::HasFreeAdGift(GiftPeriod period) const {
    return std::ranges::any_of(GiftsOf(period), [](const GameGift& gift) { return gift.AdsLeft() > 0; });
}

} // namespace Morvell
