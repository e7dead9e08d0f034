// The tower's shop: a stock for each day, which gems renew.

#include "game/config/SharedSettings.h"
#include "game/config/rows/TowerRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/ShopRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"
#include "server/requests/Purchases.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// What was bought today. The stock itself is not kept: it is worked out from the table's limit and
// these counts, so clearing the map renews the whole shop.
struct TrialShopToday {
    static constexpr Kept As{"trialShop", Kept::Today};
    std::map<int, int> Bought; ///< by good
    template <class F> void Fields(F&& f) { f("bought", Bought); }
};

int LeftInTrialShop(Visit& visit, const TrialShopConfig& good) {
    // Looking up through contains and at adds no entry for goods that were merely shown.
    const std::map<int, int>& bought = visit.Mine<TrialShopToday>().Bought;
    // A limit of 5 with 2 bought leaves 3. If the count is above the limit, 0 is shown and not a
    // negative number.
    return std::max(0, good.limitedNum - (bought.contains(good.Id) ? bought.at(good.Id) : 0));
}

std::vector<PagodaShopMeg> TrialStock(Visit& visit) {
    std::vector<PagodaShopMeg> stock;
    for (const TrialShopConfig* good : ConfigService::GetAll<TrialShopConfig>())
        stock.push_back({good->Id, LeftInTrialShop(visit, *good)});
    return stock;
}

BuyTrialShop_RecvData BuyTrialShop(Visit& visit, const BuyTrialShop_SenData& send) {
    const auto& good = RowOf<TrialShopConfig>(send.trialShopItemId);
    Require(HighestTowerFloor(visit) >= good.Unlock, "its floor has not been passed");
    // A good that was not bought today starts at a count of 0 here.
    Purchase(visit, BuyShopType::UseResource, {.Price = Price(good.Price, '_'), .Most = good.limitedNum},
             visit.Mine<TrialShopToday>().Bought[good.Id], "", send.trialShopCount);
    visit.GiveAward(good.AwardId, send.trialShopCount);
    // The rest is worked out after the purchase, so the reply shows the new stock.
    return {visit.Totals(), good.Id, LeftInTrialShop(visit, good)};
}

HandleRefresh_RecvData RenewTrialStock(Visit& visit, const Account_SendData&) {
    // Paid before the counts are cleared. The price is the same however much of the stock was
    // bought.
    visit.Pay({static_cast<int>(GoodsId::Gem), SharedSettings::NewTowerGoodsPrice.Number()});
    visit.Mine<TrialShopToday>() = {};
    return {visit.Totals(), TrialStock(visit)};
}
} // namespace

void AddTrialShopRequests(Requests& requests) {
    requests.Add("buyTrialShop", BuyTrialShop);
    requests.Add("handleRefresh", RenewTrialStock);
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.trialShopList = TrialStock(visit); });
}

} // namespace Morvell::Server
