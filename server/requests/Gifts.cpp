// Gift packs: each can be bought, or had for an advert, a few times a day, a week or a month.

#include "game/config/rows/GiftRows.h"
#include "game/net/records/GiftRecords.h"
#include "game/net/records/LoginRecords.h"
#include "server/core/Calendar.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Purchases.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// One pack's uses within its day, week or month. Purchases and adverts are counted apart because
// each has its own limit.
struct PackCounts {
    int Bought = 0, Ads = 0;
    template <class F> void Fields(F&& f) { f("bought", Bought), f("ads", Ads); }
};

/// For the day or for the month.
template <Kept::Span For> struct GiftPacks {
    static constexpr Kept As{"giftPacks", For};
    std::map<int, PackCounts> Counts;
    template <class F> void Fields(F&& f) { f("counts", Counts); }
};

// The week has no Kept span here, so the record carries a Period and is reached through MineIn
// with the current week.
struct WeeksGiftPacks {
    static constexpr Kept As{"giftPacks"};
    int Period = 0;
    std::map<int, PackCounts> Counts;
    template <class F> void Fields(F&& f) { f("period", Period), f("counts", Counts); }
};

// Picks the record by the pack's type: 1 is the day, 2 the week, and anything else the month. The
// index adds a zero entry for a pack that has none yet, and the result refers to the kept entry
// itself, not to a copy.
PackCounts& CountsOfPack(Visit& visit, const GiftConfig& pack) {
    constexpr int daily = 1, weekly = 2;
    return (pack.Type == daily    ? visit.Mine<GiftPacks<Kept::Today>>().Counts
            : pack.Type == weekly ? MineIn<WeeksGiftPacks>(visit, PeriodOf(visit, CalendarEvent::Week)).Counts
                                  : visit.Mine<GiftPacks<Kept::ThisMonth>>().Counts)[pack.Id];
}

// A pack without a PayID has no price to pay, so its limit is 0, whatever PayTime says.
int MostPackBuys(const GiftConfig& pack) { return pack.PayID == 0 ? 0 : pack.PayTime; }
// The limit is the first of the numbers between colons: "3:60" would give 3. An empty text is
// tested first, as there may be no first number to take.
int MostPackAds(const GiftConfig& pack) { return pack.ADMaxCount.empty() ? 0 : Numbers(pack.ADMaxCount, ':').front(); }

std::vector<GiftData> ListPacks(Visit& visit) {
    std::vector<GiftData> packs;
    for (const GiftConfig* pack : ConfigService::GetAll<GiftConfig>()) {
        const PackCounts& counts = CountsOfPack(visit, *pack);
        packs.push_back({pack->Id, counts.Bought, counts.Ads, MostPackBuys(*pack), MostPackAds(*pack)});
    }
    return packs;
}

BuyGift_RecvData BuyPack(Visit& visit, const BuyGift_SendData& send) {
    const GiftConfig& pack = RowOf<GiftConfig>(send.giftItemId);
    PackCounts& counts = CountsOfPack(visit, pack);
    const bool isAd = send.buyType == static_cast<int>(BuyShopType::IsAD);
    // Limit and count must be chosen by the same isAd. Otherwise adverts would be measured against
    // the purchases, or the reverse.
    const Terms terms{.ShopId = pack.PayID, .IsForAdvert = true, .Most = isAd ? MostPackAds(pack) : MostPackBuys(pack)};
    Purchase(visit, send.buyType, terms, isAd ? counts.Ads : counts.Bought, send.buyToken, send.giftCount);
    // The award follows Purchase, so the totals in the reply are taken after it was given.
    visit.GiveAward(pack.AwardID);
    return {visit.Totals(), pack.Id, counts.Bought, counts.Ads};
}
} // namespace

void AddGiftRequests(Requests& requests) {
    requests.Add("buyGift", BuyPack);
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.giftList = ListPacks(visit); });
}

} // namespace Morvell::Server
