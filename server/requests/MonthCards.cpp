// Month cards: bought for real money, they bring an award each day and raise the most energy.

#include "game/config/rows/FundRows.h"
#include "game/net/records/DailyRecords.h"
#include "game/net/records/LoginRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// A card keeps its entry after it has run out, and the next purchase finds and reuses it, so there
// is one entry for each `configId`.
struct BoughtCards {
    static constexpr Kept As{"monthCards"};
    std::vector<MonthCardMeg> Cards;
    template <class F> void Fields(F&& f) { f("cards", Cards); }
};

// Has the same name as `BoughtCards` but another span, so the two are separate records. `Begun`
// may hold an id several times, and `GiveDaysBack` counts the repeats.
struct CardsToday {
    static constexpr Kept As{"monthCards", Kept::Today};
    std::vector<int> Fetched; ///< whose awards were fetched
    std::vector<int> Begun;   ///< an id for each purchase
    template <class F> void Fields(F&& f) { f("fetched", Fetched), f("begun", Begun); }
};

std::vector<MonthCardMeg>& CardsOf(Visit& visit) { return visit.Mine<BoughtCards>().Cards; }

// Gives null for a card that was not bought. The pointer leads into the vector, so adding a card
// makes it invalid.
MonthCardMeg* FindCard(Visit& visit, int configId) {
    const auto card = std::ranges::find(CardsOf(visit), configId, &MonthCardMeg::configId);
    return card == CardsOf(visit).end() ? nullptr : &*card;
}

/// A card that still runs is lengthened, a few times.
OpenMonthCard_RecvData OpenMonthCard(Visit& visit, const OpenMonthCard_SendData& send) {
    const MonthCardConfig& row = RowOf<MonthCardConfig>(send.configId);
    MonthCardMeg* card = FindCard(visit, row.Id);
    if (!card) card = &CardsOf(visit).emplace_back(MonthCardMeg{.configId = row.Id});
    // A purchase while the card runs uses up one renewal. Otherwise the card starts anew with all
    // of them. With a `ContinueMaxCount` of 2, the first purchase leaves 2, two more while it runs
    // leave 1 and 0, and the next is refused before its order is used up.
    if (visit.Now < card->endTime) {
        Require(card->renewCount > 0, "the card cannot be lengthened any more");
        --card->renewCount;
    } else {
        card->renewCount = row.ContinueMaxCount;
        // The time is added to the end below, so a card that had run out must first be moved up to
        // now, or the days since then would be lost.
        card->endTime = visit.Now;
    }
    visit.Mine<CardsToday>().Begun.push_back(row.Id);
    // `card` is used again after this call, so what runs on a payment must not add to the card
    // list.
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
    const MonthCardMeg* card = FindCard(visit, row.Id);
    std::vector<int>& fetched = visit.Mine<CardsToday>().Fetched;
    // The end itself is excluded: at `endTime` the card no longer runs.
    Require(card && visit.Now < card->endTime, "the card does not run");
    Require(!Has(fetched, row.Id), "today's award was fetched");
    fetched.push_back(row.Id);
    visit.GiveAward(row.GetAwardID);
    GetMonthCardAward_RecvData reply;
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    reply.getAwardId = row.GetAwardID;
    return reply;
}

/// A card may have run out long ago that seemed to run.
void GiveDaysBack(Visit& visit, int) {
    // A card bought today gets at least its full time from the corrected clock on. Two purchases
    // today of a card of 30 days make it end no sooner than 60 days from now. The maximum keeps a
    // later end that it already had.
    for (MonthCardMeg& card : CardsOf(visit))
        if (const auto times = std::ranges::count(visit.Mine<CardsToday>().Begun, card.configId); times > 0)
            card.endTime =
                std::max(card.endTime, visit.Now + times * RowOf<MonthCardConfig>(card.configId).ContinueTime);
}

/// The game shows a card that was never bought, too.
std::vector<MonthCardMeg> ShownCards(Visit& visit) {
    std::vector<MonthCardMeg> cards;
    for (const MonthCardConfig* row : ConfigService::GetAll<MonthCardConfig>()) {
        const MonthCardMeg* bought = FindCard(visit, row->Id);
        // A card without an entry is shown with all its renewals, as a first purchase would set
        // them.
        cards.push_back(bought ? *bought : MonthCardMeg{.configId = row->Id, .renewCount = row->ContinueMaxCount});
        if (Has(visit.Mine<CardsToday>().Fetched, row->Id)) cards.back().dayAwardId = row->GetAwardID;
    }
    return cards;
}
} // namespace

// A card whose row is gone from the tables adds nothing here, whereas `RowOf` is used where the
// row is needed.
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
    requests.On.ClockWasBehind.Add(GiveDaysBack);
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.monthCardItem = ShownCards(visit); });
}

} // namespace Morvell::Server
