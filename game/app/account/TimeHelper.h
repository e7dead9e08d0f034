#pragma once
// The game's clock. The device's clock is not trusted: the game asks its server for the time at each login and after
// each pause and from then on counts with the difference. All rules of the game read ClientNowSeconds(); days, weeks
// and months are those of the server's zone.

#include "engine/base/Signal.h"
#include "game/Engine.h"

#include <chrono>
#include <cstdint>
#include <string>

namespace Morvell {

/// How a duration is written.
enum class UITextTimeType {
    T0,  ///< "1d 02h 03m 04s" from the largest unit that is not 0, in the player's language
    T1,  ///< days, hours, minutes and seconds, always all four
    T2,  ///< hours, minutes, seconds; days are dropped
    T3,  ///< minutes ":" seconds with their unit texts
    T4,  ///< "26:03:04": hours may pass 24
    T5,  ///< "03:04": minutes and seconds only
    T6,  ///< as T2 with ":" between the parts
    T7,  ///< the largest unit only: "3d", "5h", "12m", "59s"
    T8,  ///< "1:02:05" from the largest unit that is not 0
    T9,  ///< under a day as T2, else days only
    T10, ///< hours (at least 1), from one day on days, above thirty "30+"
    T11  ///< "05:03:04" under a day, else days only
};

class TimeHelper {
public:
    /// A date and time as the clocks in the server's zone show it.
    using DateTime = std::chrono::local_seconds;

    static constexpr int OneDayMax = 86400;

    // --- asking the server ---

    /// The address of the game server. Nothing is asked before it is known.
    static void SetGameUrl(std::string gameUrl);
    /// Asks the server for its time, again and again until an answer comes. Does nothing while the time is known.
    static void GetWebTime();
    /// Whether the server's time is known.
    static bool IsGetWebTime();
    /// The time has to be asked for again: the program was paused.
    static void ForgetWebTime();
    /// Runs after each answer. Who needs it once removes his handler.
    static Signal<>& FirstGetWebTime();
    /// What an answer does: the server's Unix time and its zone's offset in hours.
    static void SetWebTime(std::int64_t currentSeconds, double timeZone);

    // --- the clock ---

    static std::int64_t ClientNowSeconds();
    static std::int64_t ClientNowMillisecond();
    /// The device's own clock in units of 100 ns, for unique ids.
    static std::int64_t ClientNowmMicroseconds();
    /// Offset of the server's zone in whole hours.
    static int ZoneTime();
    /// "+8", "-5"
    static std::string ZoneTimeText();
    static DateTime ToDateTime(std::int64_t seconds);
    static std::int64_t GetLeftSeconds(std::int64_t endTime);
    /// True until `interval` seconds after `oldTime`.
    static bool OldTimeInterval(std::int64_t oldTime, std::int64_t interval);
    /// True until `futureTime`; a time of 0 counts as not set.
    static bool FutureTimeInterval(std::int64_t futureTime);

    // --- the game day ---

    /// When the next game day begins, as the server said.
    static std::int64_t NextRefreshTime();
    static void SetNextRefreshTime(std::int64_t nextRefresh);
    /// Moves the game day's date to that of the clock. The date stands still in between, past midnight too.
    static void AddDay();
    /// The game day's date and time; the device's clock until the server has answered for the first time.
    static DateTime NetTime();
    static int Year();
    static int Month();
    static int Day();
    /// The date as yyyymmdd.
    static int ClintNow();
    /// Monday 1 to Sunday 7.
    static int GetWeek();

    /// Unix time at which the game day's date began, and at which the next one begins.
    static std::int64_t TodayTime();
    static std::int64_t TomorrowTime();
    /// Unix time of the next start of a day that is not yet past.
    static std::int64_t GetFiveClock();
    /// Unix time of the next start of a Wednesday that is not yet past.
    static std::int64_t WednesdayFiveClock();
    static std::int64_t ToTomorrowNeedSecond(std::int64_t amendSecond);
    /// Seconds to the start of the next day of that weekday (1 to 7), a full week on the day itself.
    static std::int64_t GetNextWeekNeedSecond(int targetWeek, std::int64_t amendSecond);
    /// The Sunday before the game day, as a date and as "2024-03-03". On Sundays GetSundayStr is the day itself.
    static DateTime GetLastSunday();
    static std::string GetLastSundayStr();
    static std::string GetSundayStr();

    /// Whole days between two dates written as yyyymmdd; a start of 0 means `now`.
    static int DaysOfInterval(int now, int start);
    /// Month of the game day, or of the device's clock while the server's time is unknown or not wanted.
    static int GetCurMonth(bool isUseWebTime);
    static int GetMaxDay();
    static std::int64_t GetNextMonthNeedSecond();
    /// The last second of the date's month, as a date and as Unix time.
    static DateTime GetMonthLastDayDateTime(DateTime date);
    static std::int64_t GetMonthLastDayUtc(DateTime date);
    static std::int64_t GetMonthLastDayUtc() { return GetMonthLastDayUtc(NetTime()); }

    // --- texts ---

    /// Empty below one second, in every style.
    static std::string SencondToUI(std::int64_t second, UITextTimeType state);
    /// The time since `oldTimestamp`, and the time to `futureTimestamp`.
    static std::string GetOldTimeText(std::int64_t oldTimestamp, UITextTimeType state);
    static std::string GetFutureTimeText(std::int64_t futureTimestamp, UITextTimeType state);
    /// By a pattern of "hh" (hours of the day), "mm" and "ss"; a backslash makes the next character stand for itself.
    static std::string GetSecondsFormatText(std::int64_t seconds, std::string_view format);
};

} // namespace Morvell
