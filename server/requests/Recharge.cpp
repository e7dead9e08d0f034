// Thanks for paying: from the day on which the paid total reaches a tier, each day that the player comes brings one of
// its rewards.

#include "game/config/Language.h"
#include "game/config/rows/OfferRows.h"
#include "game/net/records/GiftRecords.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/TrackRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// Turns the paid total into tiers of daily rewards. ReachTiers notes the login day on which a tier
// was reached, StateOfRechargeDay works out from it which days are open, and RechargeDays lists
// the states for the snapshot and for the reply to a claim. A claim is checked against tiers
// already noted, so a payment or a snapshot has to have run ReachTiers before it.
struct ReachedTier {
    int FirstDay = 0; ///< of the player's login days
    std::vector<int> Received;
    template <class F> void Fields(F&& f) { f("firstDay", FirstDay), f("received", Received); }
};

struct ReachedTiers {
    static constexpr Kept As{"recharge"};
    std::map<int, ReachedTier> Tiers;
    template <class F> void Fields(F&& f) { f("tiers", Tiers); }
};

/// In the currency that the player sees.
void ReachTiers(Visit& visit) {
    const PaidSum paid = PaidEver(visit);
    // The language decides which of the two sums is compared with which price. Tiers reached
    // earlier stay when it changes, since nothing here erases them.
    const bool isInYuan = static_cast<Language>(visit.Me.Language) == Language::ChineseSimplified;
    // try_emplace leaves an existing entry alone, so running this again neither moves FirstDay nor
    // clears Received.
    for (const RechargeLoginConfig* tier : ConfigService::GetAll<RechargeLoginConfig>())
        if (isInYuan ? HasPaid(paid.Cn, tier->Price_CN) : HasPaid(paid.Us, tier->Price))
            visit.Mine<ReachedTiers>().Tiers.try_emplace(tier->Id, ReachedTier{visit.Me.LoginDays});
}

RechargeDay StateOfRechargeDay(Visit& visit, int tier, int day) {
    const auto& tiers = visit.Mine<ReachedTiers>().Tiers;
    const auto reached = tiers.find(tier);
    // Days count from 0. Reached on login day 10 and now on day 12, the difference is 2: days 0 to
    // 2 are open and day 3 is ahead. An open day that was not claimed stays claimable.
    if (reached == tiers.end() || day > visit.Me.LoginDays - reached->second.FirstDay) return DayAhead;
    return Has(reached->second.Received, day) ? DayReceived : DayClaimable;
}

receiveRechargeLogin_RecvData ReceiveRechargeDay(Visit& visit, const receiveRechargeLogin_SendData& send) {
    const RechargeLoginConfig& tier = RowOf<RechargeLoginConfig>(send.configId);
    // The range is checked first because the index is used on AwardId below; the state then
    // refuses days ahead and days already received.
    Require(send.index >= 0 && send.index < std::ssize(tier.AwardId) &&
                StateOfRechargeDay(visit, tier.Id, send.index) == DayClaimable,
            "there is nothing to claim for this day");
    // Must come before RechargeDays builds the reply, which would otherwise still show the day as
    // claimable.
    visit.Mine<ReachedTiers>().Tiers[tier.Id].Received.push_back(send.index);
    visit.GiveAward(tier.AwardId[static_cast<std::size_t>(send.index)]);
    return {visit.Totals(), RechargeDays(visit)};
}
} // namespace

std::vector<RechargeInfo> RechargeDays(Visit& visit) {
    ReachTiers(visit);
    std::vector<RechargeInfo> infos;
    for (const RechargeLoginConfig* tier : ConfigService::GetAll<RechargeLoginConfig>()) {
        RechargeInfo& info = infos.emplace_back(RechargeInfo{tier->Id});
        for (int day = 0; day < std::ssize(tier->AwardId); ++day)
            info.awardState.push_back(StateOfRechargeDay(visit, tier->Id, day));
    }
    return infos;
}

void AddRechargeRequests(Requests& requests) {
    requests.Add("receiveRechargeLogin", ReceiveRechargeDay);
    // Noting the tier at the payment makes that login day the first one, even if the next snapshot
    // comes on a later day.
    requests.On.Paid.Add([](Visit& visit, const ShopId&) { ReachTiers(visit); });
    requests.On.Snapshot([](Visit& visit, auto& reply) {
        const PaidSum paid = PaidEver(visit);
        reply.rechargeLogin = {paid.Cn, paid.Us, RechargeDays(visit)};
    });
}

} // namespace Morvell::Server
