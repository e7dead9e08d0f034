// The pay plan: rewards for what the player has paid, in all and in this month.

#include "game/config/rows/PayPlanRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/TaskState.h"
#include "game/net/records/TrackRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"
#include "server/requests/Slots.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// The span is a parameter, so the claims for all time and those of the month are separate records
// under one name.
template <Kept::Span For> struct PlanClaims {
    static constexpr Kept As{"payPlan", For};
    std::vector<int> Rows;
    template <class F> void Fields(F&& f) { f("rows", Rows); }
};

PayAwardType TrackOf(const PayPlanConfig& row) { return static_cast<PayAwardType>(row.Track); }

// Every track but `Total` shares the list of the month, the one for advert tickets too. Row ids
// come from a single table, so two tracks cannot claim the same id.
std::vector<int>& ClaimsOfTrack(Visit& visit, PayAwardType track) {
    return track == PayAwardType::Total ? visit.Mine<PlanClaims<Kept::Always>>().Rows
                                        : visit.Mine<PlanClaims<Kept::ThisMonth>>().Rows;
}

// Steps on a day at a time until the month changes, which spares it knowing how long months are.
// From 30 January it passes the 31st and stops at 1 February, whose beginning it returns.
std::int64_t EndOfMonth(Visit& visit) {
    std::int64_t day = visit.Today();
    while (visit.Clock.Month(day) == visit.Clock.Month(visit.Today())) day += Clock::Day;
    return visit.Clock.DayBegin(day);
}

/// The game works out which rewards are reached, in the currency of its language.
PayPlanModel ShownPlan(Visit& visit) {
    const PaidSum month = PaidThisMonth(visit);
    PayPlanModel plan{.resetTime = EndOfMonth(visit), .totalPayUs = month.Us, .totalPayCn = month.Cn};
    for (const PayPlanConfig* row : ConfigService::GetAll<PayPlanConfig>()) {
        const PayAwardType track = TrackOf(*row);
        // Picks the list of the reply that belongs to the row's track; it is a reference, so the
        // row below goes straight into the plan.
        auto& rows = track == PayAwardType::Total   ? plan.totalInfos
                     : track == PayAwardType::Month ? plan.infos
                                                    : plan.totalAdInfos;
        // A reward that is reached but not claimed is still sent as `Doing`.
        const TaskState state = Has(ClaimsOfTrack(visit, track), row->Id) ? TaskState::Received : TaskState::Doing;
        rows.push_back({row->Id,
                        WithChoices(visit, SaveGiftSelectType::PayPlan, row->Id, SlotsOf(row->Award, row->Award_Op)),
                        Hundredths(row->Price_CN), Hundredths(row->Price), row->NameID, static_cast<int>(state)});
    }
    return plan;
}

// The track is fixed by the request's name. `Total` is measured against everything paid, the other
// tracks against this month.
template <PayAwardType Track> OnlyAward_RecvData ClaimPlan(Visit& visit, const ReceivePayAward__SendData& send) {
    const PaidSum paid = Track == PayAwardType::Total ? PaidEver(visit) : PaidThisMonth(visit);
    std::vector<int>& claimed = ClaimsOfTrack(visit, Track);
    for (const int id : send.awardConfigIds) {
        const PayPlanConfig& row = RowOf<PayPlanConfig>(id);
        // Without this, a row of the month could be claimed through the request for the total, and
        // would be noted in the wrong list.
        Require(TrackOf(row) == Track, "this reward belongs to another track");
        // Either currency is enough, each sum being compared with the price in its own currency.
        Require(HasPaid(paid.Us, row.Price) || HasPaid(paid.Cn, row.Price_CN), "so much was not paid");
        Require(!Has(claimed, id), "this reward was claimed");
        // Noted inside the loop, so an id named twice in one request is refused the second time.
        claimed.push_back(id);
        GiveSlots(visit, SlotsOf(row.Award, row.Award_Op), send.selects);
    }
    return visit.Totals();
}
} // namespace

void AddPayPlanRequests(Requests& requests) {
    requests.Add("receiveTotalAward", ClaimPlan<PayAwardType::Total>);
    requests.Add("receivePayAward", ClaimPlan<PayAwardType::Month>);
    requests.Add("receiveTotalAdAward", ClaimPlan<PayAwardType::AdTicket>);
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.totalRechargeInfo = ShownPlan(visit); });
}

} // namespace Morvell::Server
