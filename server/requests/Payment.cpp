// What costs real money. An order is asked for, the publisher reports its payment, and the request for the goods uses
// it up. Orders that were paid and not used are listed until they are.

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/config/rows/FundRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/records/DailyRecords.h"
#include "game/net/records/PayRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
readyToPay_RecvData ReadyToPay(Visit& visit, const readyToPay_SendData& send) {
    const auto& products = ConfigService::GetAll<ShopId>();
    Require(std::ranges::any_of(products, [&](const ShopId* row) { return std::to_string(row->CNID) == send.payId; }),
            "there is no such product");
    const Order order{.Code = Engine::Random::Guid(), .PayId = send.payId};
    visit.Store.AddOrder(order, visit.RoleId);
    return {order.Code};
}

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

GetPayInfo__RecvData GetPayInfo(Visit& visit, const OnlyRole_SendData&) {
    const float us = visit.Me.PaidUs, cn = visit.Me.PaidCn;
    return {us, cn, us, cn, cn, us, {}};
}

getWarInfo_RecvData GetBattlePass(Visit& visit, const RoleFirst_SendData&) { return BattlePass(visit); }

// --- month cards ---

MonthCardMeg* FindCard(Player& me, int configId) {
    const auto card = std::ranges::find(me.MonthCards, configId, &MonthCardMeg::configId);
    return card == me.MonthCards.end() ? nullptr : &*card;
}

/// A card that still runs is lengthened, a few times.
OpenMonthCard_RecvData OpenMonthCard(Visit& visit, const OpenMonthCard_SendData& send) {
    const MonthCardConfig& row = RowOf<MonthCardConfig>(send.configId);
    MonthCardMeg* card = FindCard(visit.Me, row.Id);
    if (!card) card = &visit.Me.MonthCards.emplace_back(MonthCardMeg{.configId = row.Id});
    if (visit.Now < card->endTime) {
        Require(card->renewCount > 0, "the card cannot be lengthened any more");
        --card->renewCount;
    } else {
        card->renewCount = row.ContinueMaxCount;
        card->dayAwardId = 0;
        card->endTime = visit.Now;
    }
    Deliver(visit, send.buyToken, row.PayID);
    card->endTime += row.ContinueTime;
    visit.GiveAward(row.BuyAwardID);
    OpenMonthCard_RecvData reply;
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    reply.endTime = card->endTime;
    reply.count = card->renewCount;
    return reply;
}

GetMonthCardAward_RecvData GetMonthCardAward(Visit& visit, const GetMonthCardAward_SendData& send) {
    const MonthCardConfig& row = RowOf<MonthCardConfig>(send.configId);
    MonthCardMeg* card = FindCard(visit.Me, row.Id);
    Require(card && visit.Now < card->endTime, "the card does not run");
    Require(card->dayAwardId == 0, "today's award was fetched");
    card->dayAwardId = row.GetAwardID;
    visit.GiveAward(row.GetAwardID);
    GetMonthCardAward_RecvData reply;
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    reply.getAwardId = row.GetAwardID;
    return reply;
}
} // namespace

void Deliver(Visit& visit, const std::string& order, int shopId) {
    const ShopId& product = RowOf<ShopId>(shopId);
    const std::optional<Order> found = visit.Store.FindOrder(order, visit.RoleId);
    Require(found && found->State == OrderState::Paid && found->PayId == std::to_string(product.CNID),
            "there is no such order to deliver");
    visit.Store.SetOrder(order, OrderState::Delivered);
    visit.Me.PaidUs += product.GPPrice;
    visit.Me.PaidCn += static_cast<float>(product.CNPrice);
}

/// The game shows a card that was never bought, too.
std::vector<MonthCardMeg> MonthCards(const Player& me) {
    std::vector<MonthCardMeg> cards = me.MonthCards;
    for (const MonthCardConfig* row : ConfigService::GetAll<MonthCardConfig>())
        if (std::ranges::find(cards, row->Id, &MonthCardMeg::configId) == cards.end())
            cards.push_back({.configId = row->Id, .renewCount = row->ContinueMaxCount});
    return cards;
}

/// Nobody can earn anything in it yet: its first level, without experience.
getWarInfo_RecvData BattlePass(const Visit& visit) {
    return {.warLevel = 1, .month = visit.Clock.Month(visit.Now) % 100};
}

void AddPaymentRequests(Requests& requests) {
    requests.Add("readyToPay", ReadyToPay);
    requests.Add("queryToken", QueryOrder);
    requests.Add("lostOrderQuery", QueryLostOrders);
    requests.Add("getPayInfo", GetPayInfo);
    requests.Add("getWarInfo", GetBattlePass);
    requests.Add("openMonthCard", OpenMonthCard);
    requests.Add("getMonthCardAward", GetMonthCardAward);
}

} // namespace Morvell::Server
