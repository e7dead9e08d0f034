// The month's sign-in with its energy gifts.

#include "game/config/DayTexts.h"
#include "game/config/rows/TaskRows.h"
#include "game/net/records/DailyRecords.h"
#include "game/net/records/LoginRecords.h"
#include "server/requests/AllRequests.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// Sign-in days and energy windows are claimed here against the row that ThisMonth picks for the
// player's month. What was taken is held in two records of the visit, one for the month and one
// for the day. A handler checks the claim, gives the goods, notes the claim in its record and
// answers with the new state. SignIn reads the same records for the snapshot, so a claim and a
// later snapshot agree.
constexpr int ForToday = 0;    ///< the type of a claim that the player takes to be free
constexpr int WholeMonth = -1; ///< the award for enough days, among the days that were claimed

struct SignInMonth {
    static constexpr Kept As{"signIn", Kept::ThisMonth};
    std::vector<int> Days; ///< that were claimed, from 0
    template <class F> void Fields(F&& f) { f("days", Days); }
};

struct EnergyGiftsToday {
    static constexpr Kept As{"energyGifts", Kept::Today};
    std::vector<int> Fetched; ///< by window of the day: how often
    template <class F> void Fields(F&& f) { f("fetched", Fetched); }
};

/// Each month has its row, in turn.
const SignInConfig& ThisMonth(const Visit& visit) {
    // The rows repeat when the months outnumber them: with 12 rows, month 14 reads row 2, counted
    // from 0. An empty table has to be refused first, since the remainder by zero is undefined.
    const auto& rows = ConfigService::GetAll<SignInConfig>();
    Require(!rows.empty(), "there is no sign-in");
    return *rows[static_cast<std::size_t>(visit.Me.Month) % rows.size()];
}

GetSignInAward_RecvData GetSignInAward(Visit& visit, const GetSignInAward_SendData& send) {
    std::vector<int>& claimed = visit.Mine<SignInMonth>().Days;
    const SignInConfig& month = ThisMonth(visit);
    // Days count from 0 here, so on the 5th of the month today is 4.
    const int today = visit.Clock.DayOfMonth(visit.Today()) - 1;
    Require(send.day >= WholeMonth && send.day <= today, "this day has not come yet");
    Require(!Has(claimed, send.day), "this day was claimed");
    GetSignInAward_RecvData reply;
    if (send.day == WholeMonth) {
        // The list cannot hold WholeMonth yet, because the check above refused a repeat, so its
        // size is the number of days claimed.
        Require(std::ssize(claimed) >= month.MiniDays, "there are days missing");
        const auto read = [](const std::string& cell) { return ReadMonthsEndAward(cell).value(); };
        visit.GiveAward(read(Draw(month.FinallyAwardID, [&](const auto& cell) { return read(cell).Weight; })).AwardId);
    } else {
        Require(send.day == today || send.type != ForToday, "this day is over"); // he was not asked for the price
        Require(!month.AwardIDs.empty(), "the month has no awards");
        // Days past the end of a list use its last cell: with 28 cells, day 30 reads cell 27. An
        // empty list would wrap size - 1, so both uses check for that first.
        const auto place = [&](std::size_t size) { return std::min<std::size_t>(send.day, size - 1); };
        if (send.day < today && !month.RepairExpends.empty()) {
            visit.Pay(Price(month.RepairExpends[place(month.RepairExpends.size())], '_'));
            // Taken between payment and award, so that it shows the resources with the price gone
            // and the award not yet added.
            reply.changeResources1 = visit.Resources();
        }
        visit.GiveAward(month.AwardIDs[place(month.AwardIDs.size())], send.ad ? std::max(1, month.AdAwardScale) : 1);
    }
    claimed.push_back(send.day);
    OnlyAward_RecvData totals = visit.Totals();
    reply.signInAwardList = claimed;
    reply.changeResources2 = std::move(totals.changeResources);
    reply.changeItems = std::move(totals.changeItems);
    reply.changeEquips = std::move(totals.changeEquips);
    return reply;
}

/// Energy that can be fetched at some hours of the day.
GetSignInEnergy_RecvData GetSignInEnergy(Visit& visit, const GetSignInEnergy_SendData&) {
    const SignInConfig& month = ThisMonth(visit);
    std::vector<int>& fetched = visit.Mine<EnergyGiftsToday>().Fetched;
    // A day's record starts empty; the windows added here hold 0, which means not fetched.
    fetched.resize(month.EnergyRecover.size());
    const std::int64_t time = visit.Now - visit.Clock.DayBegin(visit.Now);
    for (std::size_t i = 0; i < fetched.size(); ++i) {
        const std::optional<EnergyGift> gift = ReadEnergyGift(month.EnergyRecover[i]);
        // Both ends of a window count as inside. The first open, unfetched window is given and
        // ends the request, so an overlapping one takes another request.
        if (!gift || time < gift->Begin || time > gift->End || fetched[i]) continue;
        fetched[i] = 1;
        visit.Give({static_cast<int>(GoodsId::Energy), gift->Energy});
        return {fetched, visit.Resources()};
    }
    throw Refusal(Code::NotAllowed, "there is no energy to fetch now");
}

SignInMeg SignIn(Visit& visit) {
    const SignInConfig& month = ThisMonth(visit);
    SignInMeg state{month.Id, visit.Mine<EnergyGiftsToday>().Fetched, visit.Mine<SignInMonth>().Days};
    // This fills up the reply's copy; the stored record keeps its length.
    state.energy.resize(month.EnergyRecover.size());
    return state;
}
} // namespace

void AddSignInRequests(Requests& requests) {
    requests.Add("getSignInAward", GetSignInAward);
    requests.Add("getSignInEnergy", GetSignInEnergy);
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.signInItemP = SignIn(visit); });
}

} // namespace Morvell::Server
