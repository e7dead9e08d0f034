// Energy comes back with time and can be bought a few times a day.

#include "game/config/rows/ChapterRows.h"
#include "game/net/records/DailyRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
const BuyEnergyConfig& Offer(bool isAd) {
    constexpr int withGoods = 1000, throughAd = 1001;
    return RowOf<BuyEnergyConfig>(isAd ? throughAd : withGoods);
}

updateEnergy_RecvData UpdateEnergy(Visit& visit, const updateEnergy_SendData&) {
    return {.energy = visit.Count(GoodsId::Energy), .nextEnergySeconds = visit.Me.EnergyTime, .now = visit.Now};
}

BuyEnergy_RecvData BuyEnergy(Visit& visit, const BuyEnergy_SenData& send) {
    const bool isAd = !send.isBuy;
    const BuyEnergyConfig& offer = Offer(isAd);
    Require(EnergyPurchasesLeft(visit.Me, isAd) > 0, "no more energy today");
    int& bought = isAd ? visit.Me.Today.EnergyAds : visit.Me.Today.EnergyBought;
    if (!isAd) { // each purchase of the day has its price; the last one repeats
        Require(!offer.Price.empty(), "energy has no price");
        visit.Pay(Price(offer.Price[std::min<std::size_t>(bought, offer.Price.size() - 1)]));
    }
    ++bought;
    visit.Give({static_cast<int>(GoodsId::Energy), offer.GetEnrgy});
    return {visit.Resources(), EnergyPurchasesLeft(visit.Me, isAd)};
}
} // namespace

int EnergyPurchasesLeft(const Player& me, bool isAd) {
    return std::max(0, Offer(isAd).BuyCount - (isAd ? me.Today.EnergyAds : me.Today.EnergyBought));
}

void AddEnergyRequests(Requests& requests) {
    requests.Add("updateEnergy", UpdateEnergy);
    requests.Add("buyEnergy", BuyEnergy);
}

} // namespace Morvell::Server
