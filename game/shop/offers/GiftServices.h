#pragma once
// The gift packs of the day, the week and the month. The server counts what was bought and begins each period anew.

#include "game/app/framework/Singleton.h"
#include "game/net/records/OfferRecords.h"

#include <map>
#include <vector>

namespace Morvell {

struct GiftConfig;

/// GiftConfig::Type less 1, and the tabs of the window.
enum class GiftPeriod { Day, Week, Month };

struct GameGift : GiftData {
    const GiftConfig* Config = nullptr;
    int BuysLeft() const { return maxBuyCount - buyCount; }
    int AdsLeft() const { return maxAdCount - adCount; }
};

class GiftServices : public Singleton<GiftServices> {
public:
    std::map<int, GameGift> Gifts;

    void InitGift(const std::vector<GiftData>& giftList);
    /// Only the counts of the packs that are held.
    void RefreshGift(const std::vector<GiftData>& giftList);
    void SetCounts(int giftId, int buyCount, int adCount);

    /// In the order in which they are shown.
    std::vector<GameGift> GiftsOf(GiftPeriod period) const;
    bool HasFreeAdGift(GiftPeriod period) const;
};

} // namespace Morvell
