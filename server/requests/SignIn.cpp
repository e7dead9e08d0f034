// The month's sign-in with its energy gifts, and the festival's.

#include "game/config/rows/TaskRows.h"
#include "game/net/records/DailyRecords.h"
#include "game/net/records/LoginRecords.h"
#include "server/requests/AllRequests.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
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
    const auto& rows = ConfigService::GetAll<SignInConfig>();
    Require(!rows.empty(), "there is no sign-in");
    return *rows[static_cast<std::size_t>(visit.Me.Month) % rows.size()];
}

GetSignInAward_RecvData GetSignInAward(Visit& visit, const GetSignInAward_SendData& send) {
    std::vector<int>& claimed = visit.Mine<SignInMonth>().Days;
    const SignInConfig& month = ThisMonth(visit);
    const int today = visit.Clock.DayOfMonth(visit.Today()) - 1;
    Require(send.day >= WholeMonth && send.day <= today, "this day has not come yet");
    Require(!Has(claimed, send.day), "this day was claimed");
    GetSignInAward_RecvData reply;
    if (send.day == WholeMonth) {
        Require(std::ssize(claimed) >= month.MiniDays, "there are days missing");
        visit.GiveAward(DrawNumbers(month.FinallyAwardID, 2).at(1)); // "0:award:weight"
    } else {
        Require(!month.AwardIDs.empty(), "the month has no awards");
        const auto place = [&](std::size_t size) { return std::min<std::size_t>(send.day, size - 1); };
        if (send.day < today && !month.RepairExpends.empty()) {
            visit.Pay(Price(month.RepairExpends[place(month.RepairExpends.size())], '_'));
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

/// Energy that can be fetched at some hours of the day: "begin_end_energy" in seconds of the day.
GetSignInEnergy_RecvData GetSignInEnergy(Visit& visit, const GetSignInEnergy_SendData&) {
    const SignInConfig& month = ThisMonth(visit);
    std::vector<int>& fetched = visit.Mine<EnergyGiftsToday>().Fetched;
    fetched.resize(month.EnergyRecover.size());
    const std::int64_t time = visit.Now - visit.Clock.DayBegin(visit.Now);
    for (std::size_t i = 0; i < fetched.size(); ++i) {
        const std::vector<int> gift = Numbers(month.EnergyRecover[i], '_');
        if (gift.size() != 3 || time < gift[0] || time > gift[1] || fetched[i]) continue;
        fetched[i] = 1;
        visit.Give({static_cast<int>(GoodsId::Energy), gift[2]});
        return {fetched, visit.Resources()};
    }
    throw Refusal(Code::NotAllowed, "there is no energy to fetch now");
}

// --- the festival ---

struct FestivalClaims {
    static constexpr Kept As{"festival"};
    std::int64_t Start = 0; ///< of the festival that the days belong to
    std::vector<int> Days;
    template <class F> void Fields(F&& f) { f("start", Start), f("days", Days); }
};

/// The festival lasts as many days as its table has rows. Day from 1; 0 while it is closed.
int FestivalDay(const Visit& visit) {
    const std::int64_t start = visit.Settings.FestivalStart;
    if (start == 0 || visit.Now < start) return 0;
    const std::int64_t day = (visit.Clock.DayBegin(visit.Now) - visit.Clock.DayBegin(start)) / Clock::Day + 1;
    return day <= std::ssize(ConfigService::GetAll<SignSpringConfig>()) ? static_cast<int>(day) : 0;
}

bool WasFestivalClaimed(Visit& visit, int day) {
    const FestivalClaims& claims = visit.Mine<FestivalClaims>();
    return claims.Start == visit.Settings.FestivalStart && Has(claims.Days, day);
}

/// Things of "thing:quality:count" texts.
GiftSelectSlotMeg FestivalSlot(const std::vector<std::string>& things, int index, int look) {
    GiftSelectSlotMeg slot{.index = index, .bgState = look};
    for (const std::string& text : things)
        if (const std::vector<int> parts = Numbers(text, ':'); parts.size() == 3)
            slot.itemInfo.push_back({parts[0], parts[1], parts[2]});
    return slot;
}

/// One slot for each award, and one to choose from if there is a choice.
std::vector<GiftSelectSlotMeg> FestivalSlots(const SignSpringConfig& day) {
    std::vector<GiftSelectSlotMeg> slots;
    const auto look = [&] { return slots.size() < day.BGState.size() ? day.BGState[slots.size()] : 0; };
    for (const std::string& award : day.Awards)
        slots.push_back(FestivalSlot({award}, static_cast<int>(slots.size()), look()));
    if (!day.Awards_Op.empty()) slots.push_back(FestivalSlot(day.Awards_Op, static_cast<int>(slots.size()), look()));
    return slots;
}

SpringSign_Receive GetFestivalAward(Visit& visit, const SpringSign_Send& send) {
    const SignSpringConfig& day = RowOf<SignSpringConfig>(send.configId);
    Require(day.Id <= FestivalDay(visit), "this day has not come yet");
    Require(!WasFestivalClaimed(visit, day.Id), "this day was claimed");
    for (const GiftSelectSlotMeg& slot : FestivalSlots(day)) {
        const auto choice = std::ranges::find(send.selects, slot.index, &SlotSelectMeg_Web::index);
        const int chosen = slot.itemInfo.size() == 1 ? 1 : choice == send.selects.end() ? 0 : choice->awardIndex;
        Require(chosen >= 1 && chosen <= std::ssize(slot.itemInfo), "nothing was chosen");
        const ItemData_Web& thing = slot.itemInfo[chosen - 1];
        visit.Give({thing.configId, thing.count, thing.quality});
    }
    FestivalClaims& claims = visit.Mine<FestivalClaims>();
    if (claims.Start != visit.Settings.FestivalStart) claims.Days.clear();
    claims.Start = visit.Settings.FestivalStart;
    claims.Days.push_back(day.Id);
    return visit.Totals();
}

SignInMeg SignIn(Visit& visit) {
    const SignInConfig& month = ThisMonth(visit);
    SignInMeg state{month.Id, visit.Mine<EnergyGiftsToday>().Fetched, visit.Mine<SignInMonth>().Days};
    state.energy.resize(month.EnergyRecover.size());
    return state;
}

SpringSignInData Festival(Visit& visit) {
    SpringSignInData festival;
    festival.signInDay = FestivalDay(visit);
    if (festival.signInDay == 0) return festival;
    const auto& days = ConfigService::GetAll<SignSpringConfig>();
    festival.startTime = visit.Settings.FestivalStart;
    festival.endTime = visit.Clock.DayBegin(festival.startTime) + std::ssize(days) * Clock::Day;
    for (const SignSpringConfig* day : days)
        festival.springSignItem.push_back({day->Id, WasFestivalClaimed(visit, day->Id), FestivalSlots(*day)});
    return festival;
}
} // namespace

void AddSignInRequests(Requests& requests) {
    requests.Add("getSignInAward", GetSignInAward);
    requests.Add("getSignInEnergy", GetSignInEnergy);
    requests.Add("getSpringSignIn", GetFestivalAward);
    requests.On.Snapshot([](Visit& visit, auto& reply) {
        reply.signInItemP = SignIn(visit);
        reply.springSignInItemP = Festival(visit);
    });
}

} // namespace Morvell::Server
