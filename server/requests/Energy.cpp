// Energy comes back with time and can be bought a few times a day.

#include "game/config/SharedSettings.h"
#include "game/config/rows/ChapterRows.h"
#include "game/net/records/DailyRecords.h"
#include "game/net/records/LoginRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
struct EnergyClock {
    static constexpr Kept As{"energy"};
    std::int64_t NextPoint = 0; ///< when it comes, if some are missing
    template <class F> void Fields(F&& f) { f("nextPoint", NextPoint); }
};

struct EnergyToday {
    static constexpr Kept As{"energy", Kept::Today};
    int Bought = 0, Ads = 0;
    template <class F> void Fields(F&& f) { f("bought", Bought), f("ads", Ads); }
};

// Energy is not counted by a timer: each visit works out how many points have come due since the
// last one. A new player's NextPoint of 0 lies so far back that he is filled up at once.
void RecoverEnergy(Visit& visit) {
    const std::int64_t interval = SharedSettings::EnergyInterval.Number();
    const int most = SharedSettings::MostEnergy.Number() + EnergyOfMonthCards(visit) + BonusOfPass(visit).MaxEnergy;
    // Negative when he holds more than the most, after a purchase or a lost bonus. Nothing is then
    // added, and the surplus is not taken away.
    const int missing = most - visit.Count(GoodsId::Energy);
    std::int64_t& next = visit.Mine<EnergyClock>().NextPoint;
    next = std::min(next, visit.Now + interval); // the clock was put back
    // The point due at `next` itself is the + 1. With an interval of 600, `next` at 1000 and now
    // at 2300, it is 1300 / 600 + 1 = 3 points, and if more are missing the next comes at 2800, so
    // the time already waited is kept.
    const std::int64_t points = visit.Now < next ? 0 : (visit.Now - next) / interval + 1;
    if (missing > 0) // not among the reply's totals: it is no gain of this request
        visit.Me.Bag[static_cast<int>(GoodsId::Energy)] += static_cast<int>(std::min<std::int64_t>(points, missing));
    next = points >= missing ? visit.Now + interval : next + points * interval; // full: it counts from the next spent
}

const BuyEnergyConfig& Offer(bool isAd) {
    constexpr int withGoods = 1000, throughAd = 1001;
    return RowOf<BuyEnergyConfig>(isAd ? throughAd : withGoods);
}

// Purchases for goods and through ads have separate counts, so one does not use up the other.
int& Purchases(Visit& visit, bool isAd) {
    EnergyToday& today = visit.Mine<EnergyToday>();
    return isAd ? today.Ads : today.Bought;
}

int PurchasesLeft(Visit& visit, bool isAd) { return std::max(0, Offer(isAd).BuyCount - Purchases(visit, isAd)); }

updateEnergy_RecvData UpdateEnergy(Visit& visit, const updateEnergy_SendData&) {
    // The server's time goes along, so that the wait can be reckoned without the device's clock.
    return {visit.Count(GoodsId::Energy), visit.Mine<EnergyClock>().NextPoint, visit.Now};
}

BuyEnergy_RecvData BuyEnergy(Visit& visit, const BuyEnergy_SenData& send) {
    const bool isAd = !send.isBuy;
    const BuyEnergyConfig& offer = Offer(isAd);
    Require(PurchasesLeft(visit, isAd) > 0, "no more energy today");
    int& bought = Purchases(visit, isAd);
    if (!isAd) { // each purchase of the day has its price; the last one repeats
        Require(!offer.Price.empty(), "energy has no price");
        // With three prices, the third and the fourth purchase of a day both cost the third.
        visit.Pay(Price(offer.Price[std::min<std::size_t>(bought, offer.Price.size() - 1)]));
    }
    // Counted before the reply is built, so that the number left already takes in this purchase.
    ++bought;
    visit.Give({static_cast<int>(GoodsId::Energy), offer.GetEnrgy});
    return {visit.Resources(), PurchasesLeft(visit, isAd)};
}
} // namespace

void AddEnergyRequests(Requests& requests) {
    requests.Add("updateEnergy", UpdateEnergy);
    requests.Add("buyEnergy", BuyEnergy);
    // Energy is brought up to date on each visit, not just when the game asks for it.
    requests.On.EachVisit.Add(RecoverEnergy);
    requests.On.Login.Add(
        [](Visit& visit, Login_RecvData& reply) { reply.nextEnergySeconds = visit.Mine<EnergyClock>().NextPoint; });
    requests.On.Snapshot([](Visit& visit, auto& reply) {
        reply.remaintEnergyBuyCount = PurchasesLeft(visit, false);
        reply.remaintEnergyFreeCount = PurchasesLeft(visit, true);
    });
}

} // namespace Morvell::Server
