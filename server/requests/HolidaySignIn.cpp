// The holiday's sign-in: each of its days opens one more package.

#include "game/config/rows/TaskRows.h"
#include "game/net/records/DailyRecords.h"
#include "game/net/records/LoginRecords.h"
#include "server/core/Calendar.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Slots.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// Days holds the row ids that were claimed. They belong to one holiday, which is why the list is
// reached through MineIn with that holiday's period.
struct HolidayClaims {
    static constexpr Kept As{"holidaySignIn"};
    int Period = 0;
    std::vector<int> Days;
    template <class F> void Fields(F&& f) { f("period", Period), f("days", Days); }
};

/// From 1.
int HolidayDay(const Visit& visit, const Period& holiday) {
    // The first day has a difference of 0 and so gives 1; two whole days after the beginning give
    // 3.
    return static_cast<int>((visit.Today() - holiday.Begin) / Clock::Day) + 1;
}

// Claiming and showing both build their slots here, so the choices that the player sees are those
// that his selects are applied to.
Slots HolidaySlots(const SignSpringConfig& day) { return SlotsOf(day.Awards, day.Awards_Op, day.BGState); }

SpringSign_Receive ClaimHolidayDay(Visit& visit, const SpringSign_Send& send) {
    const SignSpringConfig& day = RowOf<SignSpringConfig>(send.configId);
    const Period holiday = PeriodOf(visit, CalendarEvent::HolidaySignIn);
    // Row ids serve as day numbers, so they must count from 1. On day 3 the rows 1 to 3 pass and
    // row 4 is refused; a missed day can still be claimed while the holiday is open.
    Require(holiday.IsOpen && day.Id <= HolidayDay(visit, holiday), "this day has not come yet");
    std::vector<int>& claimed = MineIn<HolidayClaims>(visit, holiday).Days;
    Require(!Has(claimed, day.Id), "this day was claimed");
    // The list is a reference into the kept record, so this is what makes a second claim fail.
    claimed.push_back(day.Id);
    GiveSlots(visit, HolidaySlots(day), send.selects);
    return visit.Totals();
}

SpringSignInData ShownHoliday(Visit& visit) {
    const Period holiday = PeriodOf(visit, CalendarEvent::HolidaySignIn);
    // Outside the holiday the reply stays empty, and the claims are not touched.
    if (!holiday.IsOpen) return {};
    SpringSignInData shown{holiday.Begin, holiday.End, HolidayDay(visit, holiday)};
    const std::vector<int>& claimed = MineIn<HolidayClaims>(visit, holiday).Days;
    // Days that are still to come are listed too; the game gets the current day's number beside
    // them.
    for (const SignSpringConfig* day : ConfigService::GetAll<SignSpringConfig>())
        shown.springSignItem.push_back(
            {day->Id, Has(claimed, day->Id),
             WithChoices(visit, SaveGiftSelectType::SpringSign, day->Id, HolidaySlots(*day))});
    return shown;
}
} // namespace

void AddHolidaySignInRequests(Requests& requests) {
    requests.Add("getSpringSignIn", ClaimHolidayDay);
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.springSignInItemP = ShownHoliday(visit); });
}

} // namespace Morvell::Server
