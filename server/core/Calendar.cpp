/*
 * Works out from a time and a table row which opening of an event applies, without storing any
 * schedule. PeriodOf adds the one thing kept per player, a flag that closes the gap between two
 * openings.
 */
#include "server/core/Calendar.h"

namespace Morvell::Server {

namespace {
struct OpenEvents {
    static constexpr Kept As{"openEvents"};
    bool AreAllOpen = false;
    template <class F> void Fields(F&& f) { f("areAllOpen", AreAllOpen); }
};

/// The Monday on which the first round began, in days from 1 January 1970; it lies before any time of any clock.
constexpr std::int64_t FirstMonday = -59;
} // namespace

Period PeriodAt(const Clock& clock, std::int64_t time, CalendarEvent event) {
    const CalendarConfig& row = RowOf<CalendarConfig>(static_cast<int>(event));
    Require(row.Every > 0, "an event of the calendar has no round");
    const std::int64_t today = clock.DayBegin(time);
    // Whole local days since the event's first opening. With zone 0, `First` 0, `Every` 7 and
    // `Days` 2, 1 January 1970 gives 59: opening 8 began 59 % 7 = 3 days earlier, and as 3 is not
    // below 2 it is closed.
    const std::int64_t days = (today + clock.ZoneHours() * Clock::Hour) / Clock::Day - FirstMonday - row.First;
    const std::int64_t begin = today - days % row.Every * Clock::Day;
    return {.Number = static_cast<int>(days / row.Every),
            .Begin = begin,
            .End = begin + row.Days * Clock::Day,
            .NextBegin = begin + row.Every * Clock::Day,
            .IsOpen = days % row.Every < row.Days};
}

Period PeriodOf(Visit& visit, CalendarEvent event) {
    Period period = PeriodAt(visit.Clock, visit.Today(), event);
    if (AreEventsKeptOpen(visit)) {
        period.End = period.NextBegin;
        period.IsOpen = true;
    }
    return period;
}

// The stored flag counts only while the settings allow test requests.
bool AreEventsKeptOpen(Visit& visit) { return visit.Settings.HasTestRequests && visit.Mine<OpenEvents>().AreAllOpen; }

void KeepEventsOpen(Visit& visit) { visit.Mine<OpenEvents>().AreAllOpen = true; }

} // namespace Morvell::Server
