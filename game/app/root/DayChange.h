#pragma once
// The game day ends when the server says so: once a second the clock is compared with the time of the next refresh.
// Then the daily counters start again and the server is told, whose reply brings the new day's state and the time of
// the next refresh. GameController has these functions too.

namespace Morvell {

struct DayChange {
    /// Looks at the clock each second from now on. Called at each login.
    static void Start();
    /// The look at the clock. Does nothing while the server's time is unknown, nobody is logged in, or the server has
    /// not answered to the last change.
    static void UpdateDay();
    /// Starts the daily counters again. At the first login of a day (`isfist`) the server need not be told.
    static void RefreshDayData(bool isfist);
};

} // namespace Morvell
