// Month cards: bought for real money, they bring an award each day and raise the most energy.

#include "game/config/rows/FundRows.h"
#include "game/net/records/DailyRecords.h"
#include "game/net/records/LoginRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
struct BoughtCards {
    static constexpr Kept As{"monthCards"};
    std::vector<MonthCardMeg> Cards;
    template <class F> void Fields(F&& f) { f("cards", Cards); }
};

std::vector<MonthCardMeg>& CardsOf(Visit& visit) { return visit.Mine<BoughtCards>().Cards; }

MonthCardMeg* FindCard(Visit& visit, int configId) {
    const auto card = std::ranges::find(CardsOf(visit), configId, &MonthCardMeg::configId);
    return card == CardsOf(visit).end() ? nullptr : &*card;
}

/// A card that still runs is lengthened, a few times.
OpenMonthCard_RecvData OpenMonthCard(Visit& visit, const OpenMonthCard_SendData& send) {
    const MonthCardConfig& row = RowOf<MonthCardConfig>(send.configId);
    MonthCardMeg* card = FindCard(visit, row.Id);
    if (!card) card = &CardsOf(visit).emplace_back(MonthCardMeg{.configId = row.Id});
    if (visit.Now < card->endTime) {
        Require(card->renewCount > 0, "the card cannot be lengthened any more");
        --card->renewCount;
    } else {
        card->renewCount = row.ContinueMaxCount;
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
    MonthCardMeg* card = FindCard(visit, row.Id);
    Require(card && visit.Now < card->endTime, "the card does not run");
    Require(card->dayAwardId == 0, "today's award was fetched");
    card->dayAwardId = row.GetAwardID;
    visit.GiveAward(row.GetAwardID);
    GetMonthCardAward_RecvData reply;
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    reply.getAwardId = row.GetAwardID;
    return reply;
}

/// The game shows a card that was never bought, too.
std::vector<MonthCardMeg> ShownCards(Visit& visit) {
    std::vector<MonthCardMeg> cards = CardsOf(visit);
    for (const MonthCardConfig* row : ConfigService::GetAll<MonthCardConfig>())
        if (std::ranges::find(cards, row->Id, &MonthCardMeg::configId) == cards.end())
            cards.push_back({.configId = row->Id, .renewCount = row->ContinueMaxCount});
    return cards;
}
} // namespace

int EnergyOfMonthCards(Visit& visit) {
    int energy = 0;
    for (const MonthCardMeg& card : CardsOf(visit))
        if (const auto* row = ConfigService::Get<MonthCardConfig>(card.configId); row && visit.Now < card.endTime)
            energy += row->AddEnergyMax;
    return energy;
}

void AddMonthCardRequests(Requests& requests) {
    requests.Add("openMonthCard", OpenMonthCard);
    requests.Add("getMonthCardAward", GetMonthCardAward);
    requests.On.NewDay.Add([](Visit& visit) {
        for (MonthCardMeg& card : CardsOf(visit)) card.dayAwardId = 0;
    });
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.monthCardItem = ShownCards(visit); });
}

} // namespace Morvell::Server
