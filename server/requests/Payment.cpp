// What costs real money. An order is asked for, the publisher reports its payment, and the request for the goods uses
// it up. Orders that were paid and not used are listed until they are.

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/PayRecords.h"
#include "game/net/records/SlotRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// The sums over all time. `PaidInMonth` has the same name and fields but a span of a month, so
// each is kept apart and both must be counted.
struct PaidInAll {
    static constexpr Kept As{"paid"};
    float Us = 0, Cn = 0;
    template <class F> void Fields(F&& f) { f("us", Us), f("cn", Cn); }
};

struct PaidInMonth {
    static constexpr Kept As{"paid", Kept::ThisMonth};
    float Us = 0, Cn = 0;
    template <class F> void Fields(F&& f) { f("us", Us), f("cn", Cn); }
};

// Each product raises both sums by its price in that currency, whichever was really used: prices
// of 4.99 and 30 add 4.99 to `Us` and 30 to `Cn`. The sums are therefore two measures of the same
// payments and must not be added together.
template <class Sum> void CountPayment(Visit& visit, const ShopId& product) {
    Sum& paid = visit.Mine<Sum>();
    paid.Us += product.GPPrice;
    paid.Cn += static_cast<float>(product.CNPrice);
}

readyToPay_RecvData ReadyToPay(Visit& visit, const readyToPay_SendData& send) {
    const auto& products = ConfigService::GetAll<ShopId>();
    // `payId` is the product's `CNID` written as text, not the id of its row. `Deliver` makes the
    // same comparison later.
    Require(std::ranges::any_of(products, [&](const ShopId* row) { return std::to_string(row->CNID) == send.payId; }),
            "there is no such product");
    constexpr int mostUnpaid = 1000;
    visit.Store.LimitAskedOrders(visit.RoleId, mostUnpaid);
    // The new code goes back to the game, and later requests name the order by it as their
    // `buyToken`.
    const Order order{.Code = Engine::Random::Guid(), .PayId = send.payId};
    visit.Store.AddOrder(order, visit.RoleId);
    return {order.Code};
}

// False for an order that is unknown, not yet paid or already delivered.
queryToken_RecvData QueryOrder(Visit& visit, const queryToken_SendData& send) {
    const std::optional<Order> order = visit.Store.FindOrder(send.buyToken, visit.RoleId);
    return {.flag = order && order->State == OrderState::Paid};
}

lostOrderQuery_RecvData QueryLostOrders(Visit& visit, const RoleFirst_SendData&) {
    lostOrderQuery_RecvData reply;
    for (const Order& order : visit.Store.FindOrders(visit.RoleId, OrderState::Paid))
        reply.lostOrders.push_back({order.Code, order.PayId});
    return reply;
}

/// No advert network reports to this server: an advert that has a name counts as watched.
verify_RecvData VerifyAdvert(Visit&, const verify_SendData& send) { return {!send.vid.empty()}; }

// A product without goods of its own is sold by a feature that gives them itself, as the month
// cards do after `Deliver`.
bool HoldsGoods(const ShopId& product) { return !product.AwardId.empty() || !product.AwardValue.empty(); }

void GiveGoodsOf(Visit& visit, const ShopId& product) {
    for (const int award : product.AwardId) visit.GiveAward(award);
    for (const ItemData_Web& thing : ResolveAwardLst(product.AwardValue))
        visit.Give({thing.configId, thing.count, thing.quality});
}

/// What the price would have bought in gems: the largest packs that fit.
void GiveGemsFor(Visit& visit, int price) {
    std::vector<const ShopId*> packs;
    // The price must be above zero, or the loop that subtracts it below would not end. Products
    // without goods would give nothing for the money.
    for (const ShopId* product : ConfigService::GetAll<ShopId>())
        if (HoldsGoods(*product) && product->CNPrice > 0) packs.push_back(product);
    std::ranges::sort(packs, std::greater(), &ShopId::CNPrice);
    // Each pack is given as often as it fits, from the dearest down. With packs of 98, 30 and 6, a
    // price of 68 gives the pack of 30 twice and that of 6 once; the 2 left over are dropped.
    for (const ShopId* pack : packs)
        for (; price >= pack->CNPrice; price -= pack->CNPrice) GiveGoodsOf(visit, *pack);
}

getVerifyAward_RecvData BuyProduct(Visit& visit, const getVerifyAward_SendData& send) {
    const ShopId& product = RowOf<ShopId>(send.configId);
    // Asked before `Deliver`, so a refusal leaves the order paid and still to be used.
    Require(HoldsGoods(product), "the product is sold only by its offer");
    Deliver(visit, send.buyToken, product.Id);
    GiveGoodsOf(visit, product);
    return visit.Totals();
}

/// For a paid order whose offer is gone: the product's own goods, or its worth in gems.
GetSupplementGift_RecvData MakeUpForOrder(Visit& visit, const GetSupplementGift_SendData& send) {
    const std::optional<Order> order = visit.Store.FindOrder(send.buyToken, visit.RoleId);
    // An order that cannot be made up for gets an empty reply, not a refusal. This also stops a
    // second call with the same token, since the first one has set the order to delivered.
    if (!order || order->State != OrderState::Paid) return {};
    for (const ShopId* product : ConfigService::GetAll<ShopId>()) {
        if (std::to_string(product->CNID) != order->PayId) continue;
        // Uses the order up and counts the payment, as for an ordinary purchase, before anything
        // is given.
        Deliver(visit, send.buyToken, product->Id);
        if (HoldsGoods(*product))
            GiveGoodsOf(visit, *product);
        else
            GiveGemsFor(visit, product->CNPrice);
        return {visit.Totals(), true};
    }
    return {};
}

GetPayInfo__RecvData GetPayInfo(Visit& visit, const OnlyRole_SendData&) {
    const auto [us, cn] = visit.Mine<PaidInAll>();
    const PaidSum month = PaidThisMonth(visit);
    // The values go in by position. The sums over all time appear twice, the second time with `cn`
    // before `us`, so the order must match the fields of the record.
    return {us, cn, month.Us, month.Cn, cn, us, RechargeDays(visit)};
}
} // namespace

PaidSum PaidEver(Visit& visit) { return {visit.Mine<PaidInAll>().Us, visit.Mine<PaidInAll>().Cn}; }
PaidSum PaidThisMonth(Visit& visit) { return {visit.Mine<PaidInMonth>().Us, visit.Mine<PaidInMonth>().Cn}; }

// Every request here that gives paid goods passes through this check: the order must belong to the
// player, be paid and be for this very product. It is set to delivered before the handlers run, so
// the same order cannot pass again. Callers give the goods themselves.
void Deliver(Visit& visit, const std::string& order, int shopId) {
    const ShopId& product = RowOf<ShopId>(shopId);
    const std::optional<Order> found = visit.Store.FindOrder(order, visit.RoleId);
    Require(found && found->State == OrderState::Paid && found->PayId == std::to_string(product.CNID),
            "there is no such order to deliver");
    visit.Store.SetOrder(order, OrderState::Delivered);
    visit.On.Paid(visit, product);
}

void AddPaymentRequests(Requests& requests) {
    requests.Add("readyToPay", ReadyToPay);
    requests.Add("queryToken", QueryOrder);
    requests.Add("lostOrderQuery", QueryLostOrders);
    requests.Add("verify", VerifyAdvert);
    requests.Add("getVerifyAward", BuyProduct);
    requests.Add("getSupplementGift", MakeUpForOrder);
    requests.Add("getPayInfo", GetPayInfo);
    // The sums hang on the event and not on one request, so purchases from all features that call
    // `Deliver` are counted. An order thus counts when it is delivered, not when its payment is
    // reported.
    requests.On.Paid.Add(CountPayment<PaidInAll>);
    requests.On.Paid.Add(CountPayment<PaidInMonth>);
    // Orders lie in the store under the role's id, apart from the records of the visit, so they
    // are deleted separately.
    requests.On.Deleted.Add([](Visit& visit) { visit.Store.DeleteOrders(visit.RoleId); });
    requests.On.Login.Add([](Visit& visit, Login_RecvData& reply) {
        const auto [us, cn] = visit.Mine<PaidInAll>();
        reply.totalPayUs = us, reply.totalPayCn = cn;
    });
}

} // namespace Morvell::Server
