// The shop of the recycling window.

#include "game/config/rows/RecycleRows.h"
#include "game/net/records/RecyclingRecords.h"
#include "server/requests/AllRequests.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
constexpr int WithoutLimit = 3, MostAtOnce = 999;

struct RecyclingToday {
    static constexpr Kept As{"recyclingShop", Kept::Today};
    std::map<int, int> Bought; ///< of each good
    template <class F> void Fields(F&& f) { f("bought", Bought); }
};

int Left(Visit& visit, const RecyclingExchangeConfig& good) {
    return std::max(0, good.limitedNum - visit.Mine<RecyclingToday>().Bought[good.Id]);
}

RecycleShop_Recv GetRecyclingShop(Visit& visit, const OnlyRole_SendData&) {
    RecycleShop_Recv reply;
    for (const RecyclingExchangeConfig* good : ConfigService::GetAll<RecyclingExchangeConfig>()) {
        const Amount price = Price(good->Price);
        reply.shops.push_back({.configId = good->Id,
                               .sort = good->Sort,
                               .count = Left(visit, *good),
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
    Require(send.count > 0 && send.count <= (hasLimit ? Left(visit, good) : MostAtOnce), "so many are not for sale");
    Amount price = Price(good.Price);
    price.Count *= send.count;
    visit.Pay(price);
    visit.Mine<RecyclingToday>().Bought[good.Id] += send.count;
    visit.GiveAward(good.AwardId, send.count);
    return {visit.Totals(), Left(visit, good)};
}
} // namespace

void AddShopRequests(Requests& requests) {
    requests.Add("getRecyclingShop", GetRecyclingShop);
    requests.Add("exchangeRecyclingShop", ExchangeRecyclingShop);
}

} // namespace Morvell::Server
