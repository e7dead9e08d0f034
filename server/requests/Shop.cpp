// The shop of the recycling window.

#include "game/config/rows/RecycleRows.h"
#include "game/net/records/RecyclingRecords.h"
#include "server/requests/AllRequests.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
constexpr int WithoutLimit = 3, MostAtOnce = 999;

int Left(const Player& me, const RecyclingExchangeConfig& good) {
    const auto bought = me.Today.RecyclingShop.find(good.Id);
    return std::max(0, good.limitedNum - (bought == me.Today.RecyclingShop.end() ? 0 : bought->second));
}

RecycleShop_Recv GetRecyclingShop(Visit& visit, const OnlyRole_SendData&) {
    RecycleShop_Recv reply;
    for (const RecyclingExchangeConfig* good : ConfigService::GetAll<RecyclingExchangeConfig>()) {
        const Amount price = Price(good->Price);
        reply.shops.push_back({.configId = good->Id,
                               .sort = good->Sort,
                               .count = Left(visit.Me, *good),
                               .awardId = good->AwardId,
                               .name = good->Name,
                               .limitedType = good->limitedType,
                               .price = {price.Id, price.Quality, static_cast<int>(price.Count)}});
    }
    return reply;
}

RecycleExchange_Recv ExchangeRecyclingShop(Visit& visit, const RecycleExchange_Send& send) {
    const RecyclingExchangeConfig& good = RowOf<RecyclingExchangeConfig>(send.configId);
    const bool hasLimit = good.limitedType != WithoutLimit;
    Require(send.count > 0 && send.count <= (hasLimit ? Left(visit.Me, good) : MostAtOnce), "so many are not for sale");
    Amount price = Price(good.Price);
    price.Count *= send.count;
    visit.Pay(price);
    visit.Me.Today.RecyclingShop[good.Id] += send.count;
    visit.GiveAward(good.AwardId, send.count);
    return {visit.Totals(), Left(visit.Me, good)};
}
} // namespace

void AddShopRequests(Requests& requests) {
    requests.Add("getRecyclingShop", GetRecyclingShop);
    requests.Add("exchangeRecyclingShop", ExchangeRecyclingShop);
}

} // namespace Morvell::Server
