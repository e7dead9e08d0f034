/*
 * Derives the game's time from one answer of the server. GetWebTime asks and, after a bad answer,
 * asks again; SetWebTime then stores the zone, the game day and the lead over the device's clock.
 * The current second is the device's clock plus that lead, while the game day is a stored value
 * that moves only with SetWebTime and AddDay. Day, week and month limits are worked out in the
 * zone's time and shifted back to UTC before they are compared with the current second. The last
 * part turns spans of seconds into texts.
 */
#include "game/app/account/TimeHelper.h"

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "game/app/framework/Singleton.h"
#include "game/app/framework/TimerService.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/app/texts/PlayersDate.h"
#include "game/net/HttpSender.h"
#include "game/net/ReplyBounds.h"

#include <algorithm>
#include <memory>
#include <optional>

namespace Morvell {

using namespace std::chrono;

namespace {

struct TimeInfo {
    std::int64_t currentSeconds = 0;
    double timeZone = 0;
    template <class F> void Fields(F&& f) { f("currentSeconds", currentSeconds), f("timeZone", timeZone); }
};

/// What the game knows of the server's time.
struct WebClock : Singleton<WebClock> {
    std::string GameUrl;
    bool IsKnown = false, IsAsking = false;
    TimeHelper::DateTime Day{}; ///< the game day's date and time
    std::int64_t NextRefresh = 0;
    std::int64_t Ahead = 0; ///< by so many seconds the server's clock is before the device's
    std::optional<int> Zone;
    Signal<> OnAnswer;
    /// Owns the request and the count-down to the next one. Both end with it.
    std::unique_ptr<RefTarget> Asker = std::make_unique<RefTarget>();
};

WebClock& ServerClock() { return WebClock::Instance(); }

// Counts on the zone's wall clock; the callers take off the zone's hours to get a UTC time.
std::int64_t SecondsOf(TimeHelper::DateTime date) { return date.time_since_epoch().count(); }

year_month_day DateOf(TimeHelper::DateTime date) { return year_month_day(floor<days>(date)); }

} // namespace

void TimeHelper::SetGameUrl(std::string gameUrl) { ServerClock().GameUrl = std::move(gameUrl); }
bool TimeHelper::IsGetWebTime() { return ServerClock().IsKnown; }
Signal<>& TimeHelper::FirstGetWebTime() { return ServerClock().OnAnswer; }

void TimeHelper::GetWebTime() {
    WebClock& clock = ServerClock();
    // One request at a time, and none before SetGameUrl has given an address.
    if (clock.IsKnown || clock.IsAsking || clock.GameUrl.empty()) return;
    clock.IsAsking = true;
    const auto take = [](const HttpResponse& response) {
        // Cleared before the answer is judged; otherwise the repeated GetWebTime would return at
        // once.
        ServerClock().IsAsking = false;
        TimeInfo info;
        const bool isRead = response.Text() && ReadRecord(*response.Text(), info);
        if (isRead && info.currentSeconds > 0 && info.currentSeconds < ServerHelper::LatestTime)
            SetWebTime(info.currentSeconds, info.timeZone);
        else
            TimerService::Instance().Decrease(ServerClock().Asker.get(), 2, [] { GetWebTime(); });
    };
    constexpr int timeout = 10;
    HttpSender::DefaultInstance().HttpGet(clock.Asker.get(), clock.GameUrl + "/gettime", {}, take, timeout);
}

void TimeHelper::ForgetWebTime() {
    ServerClock().IsKnown = ServerClock().IsAsking = false;
    // Ends a running request or count-down, so an old answer cannot make the time known again.
    // Zone, Day and Ahead stay, and the clock runs on with them until the next answer.
    ServerClock().Asker = std::make_unique<RefTarget>();
}

void TimeHelper::SetWebTime(std::int64_t currentSeconds, double timeZone) {
    WebClock& clock = ServerClock();
    // Must come before ToDateTime, which reads the zone through ZoneTime. Only whole hours are
    // kept.
    clock.Zone = static_cast<int>(std::clamp(timeZone, -24.0, 24.0));
    clock.Day = ToDateTime(currentSeconds);
    // With the server at 1000 and the device at 940 this is 60, which ClientNowSeconds adds again.
    // It is negative when the device is ahead.
    clock.Ahead = currentSeconds - Time::UtcSeconds();
    clock.IsKnown = true;
    // Runs whenever a time is taken, and after all fields are set, so that listeners can already
    // use the clock.
    clock.OnAnswer();
    LogWarning("获取时间{0}", PlainDate(clock.Day));
}

// Before the first answer Ahead is 0, and this is the device's own time.
std::int64_t TimeHelper::ClientNowSeconds() { return ServerClock().Ahead + Time::UtcSeconds(); }

std::int64_t TimeHelper::ClientNowMillisecond() {
    return ServerClock().Ahead * 1000 + floor<milliseconds>(Time::UtcNow().time_since_epoch()).count();
}

// Counts ten-millionths of a second, so one second adds 10,000,000. Ahead is left out: this is the
// device's clock, not the server's.
std::int64_t TimeHelper::ClientNowmMicroseconds() {
    return floor<duration<std::int64_t, std::ratio<1, 10'000'000>>>(Time::UtcNow().time_since_epoch()).count();
}

// Until the server has named a zone the device's offset serves, cut to whole hours.
int TimeHelper::ZoneTime() { return ServerClock().Zone.value_or(Time::LocalOffsetSeconds() / 3600); }

std::string TimeHelper::ZoneTimeText() {
    return ZoneTime() < 0 ? std::to_string(ZoneTime()) : fmt::format("+{}", ZoneTime());
}

// The result is shifted into the zone: with zone 8, second 0 becomes 08:00 on the first day of
// 1970.
TimeHelper::DateTime TimeHelper::ToDateTime(std::int64_t unixSeconds) {
    return DateTime(seconds(unixSeconds + ZoneTime() * 3600));
}

std::int64_t TimeHelper::GetLeftSeconds(std::int64_t endTime) {
    return std::max<std::int64_t>(0, endTime - ClientNowSeconds());
}

// True while the interval still runs: for 100 and 60 up to second 159, and false from 160 on.
bool TimeHelper::OldTimeInterval(std::int64_t oldTime, std::int64_t interval) {
    return ClientNowSeconds() < oldTime + interval;
}

// A time below 1 stands for none and is never in the future.
bool TimeHelper::FutureTimeInterval(std::int64_t futureTime) {
    return futureTime >= 1 && ClientNowSeconds() < futureTime;
}

std::int64_t TimeHelper::NextRefreshTime() { return ServerClock().NextRefresh; }

void TimeHelper::SetNextRefreshTime(std::int64_t nextRefresh) {
    ServerClock().NextRefresh = nextRefresh;
    LogWarning("设置下次重置时间{0}", nextRefresh);
}

// Takes the day anew from the running clock and does not add 24 hours, so calling it twice does no
// harm to the date.
void TimeHelper::AddDay() { ServerClock().Day = ToDateTime(ClientNowSeconds()); }

TimeHelper::DateTime TimeHelper::NetTime() {
    // The default value marks a day that was never set; then the device's UTC time stands in.
    const bool isKnown = ServerClock().Day != DateTime(); // also while the time is asked for again
    return isKnown ? ServerClock().Day : DateTime(seconds(Time::UtcSeconds()));
}

int TimeHelper::Year() { return int(DateOf(NetTime()).year()); }

int TimeHelper::Month() { return static_cast<int>(unsigned(DateOf(NetTime()).month())); }

int TimeHelper::Day() { return static_cast<int>(unsigned(DateOf(NetTime()).day())); }

// The date as one number: 5 March 2024 becomes 20240305, the form that DaysOfInterval reads.
int TimeHelper::ClintNow() { return Year() * 10000 + Month() * 100 + Day(); }

// Monday is 1 and Sunday 7; the week calculations below rely on that.
int TimeHelper::GetWeek() { return static_cast<int>(weekday(floor<days>(NetTime())).iso_encoding()); }

// Midnight of the game day as a UTC second. With zone 8, a day that starts at 86400 on the wall
// clock starts at 86400 - 28800 = 57600.
std::int64_t TimeHelper::TodayTime() { return SecondsOf(floor<days>(NetTime())) - ZoneTime() * 3600; }

std::int64_t TimeHelper::TomorrowTime() { return TodayTime() + OneDayMax; }

// The limit is the start of a game day. Today's is returned only while it is not yet past, which
// can happen when the stored day is ahead of the clock.
std::int64_t TimeHelper::GetFiveClock() { return TodayTime() < ClientNowSeconds() ? TomorrowTime() : TodayTime(); }

std::int64_t TimeHelper::WednesdayFiveClock() {
    constexpr int wednesday = 3;
    // On a Wednesday that has already begun this does not hold, and the line below gives the
    // Wednesday a week later.
    if (GetWeek() == wednesday && TodayTime() >= ClientNowSeconds()) return TodayTime();
    return ClientNowSeconds() + GetNextWeekNeedSecond(wednesday, 0);
}

std::int64_t TimeHelper::ToTomorrowNeedSecond(std::int64_t amendSecond) {
    return TomorrowTime() + amendSecond - ClientNowSeconds();
}

std::int64_t TimeHelper::GetNextWeekNeedSecond(int targetWeek, std::int64_t amendSecond) {
    const int week = GetWeek();
    // From Friday (5) to Wednesday (3) this is 3 - 5 + 7 = 5 days. The same weekday gives 7, not
    // 0.
    const int daysAhead = targetWeek - week + (week >= targetWeek ? 7 : 0);
    // One day less, because ToTomorrowNeedSecond already covers the rest of today.
    return (daysAhead - 1) * std::int64_t(OneDayMax) + ToTomorrowNeedSecond(amendSecond);
}

// On a Sunday this goes back 7 days to the one before; GetSundayStr is the one that accepts today.
TimeHelper::DateTime TimeHelper::GetLastSunday() { return NetTime() - days(GetWeek()); }

std::string TimeHelper::GetLastSundayStr() { return PlainDate(GetLastSunday()); }

std::string TimeHelper::GetSundayStr() { return GetWeek() == 7 ? PlainDate(NetTime()) : GetLastSundayStr(); }

// Goes through calendar days, since the plain numbers jump at the end of a month: from 20240228 to
// 20240301 it is 2 days, not 73. A start of 0 means no date and gives 0.
int TimeHelper::DaysOfInterval(int now, int start) {
    const auto dayOf = [](int date) { return local_days(year(date / 10000) / (date / 100 % 100) / (date % 100)); };
    return start == 0 ? 0 : static_cast<int>((dayOf(now) - dayOf(start)).count());
}

int TimeHelper::GetCurMonth(bool isUseWebTime) {
    if (isUseWebTime && IsGetWebTime()) return Month();
    const DateTime localNow(seconds(Time::UtcSeconds() + Time::LocalOffsetSeconds()));
    return static_cast<int>(unsigned(DateOf(localNow).month()));
}

int TimeHelper::GetMaxDay() { return static_cast<int>(unsigned(DateOf(GetMonthLastDayDateTime(NetTime())).day())); }

// The month's last second plus one is the first second of the next month.
std::int64_t TimeHelper::GetNextMonthNeedSecond() { return GetMonthLastDayUtc() + 1 - ClientNowSeconds(); }

TimeHelper::DateTime TimeHelper::GetMonthLastDayDateTime(DateTime date) {
    const year_month_day day = DateOf(date);
    // The last second of the month: any date in February 2024 gives the 29th, 23:59:59.
    return local_days(day.year() / day.month() / last) + days(1) - seconds(1);
}

std::int64_t TimeHelper::GetMonthLastDayUtc(DateTime date) {
    return SecondsOf(GetMonthLastDayDateTime(date)) - ZoneTime() * 3600;
}

// --- texts ---

namespace {

/// Texts "{0}d ", "{0}h ", "{0}m " and "{0}s" of the player's language. A space at the end parts them from the next.
enum UnitText { DayText = 1000, HourText, MinuteText, SecondText };

std::string Two(std::int64_t value) { return fmt::format("{:02}", value); }

std::string WithUnit(UnitText unit, const std::string& value) {
    return LanguageHelper::GetLanguageFormat(unit, {value});
}

struct Parts {
    std::int64_t Days, Hours, Minutes, Seconds;

    std::string Units(std::string_view between = "") const {
        return fmt::format("{}{}{}{}{}", WithUnit(HourText, Two(Hours)), between, WithUnit(MinuteText, Two(Minutes)),
                           between, WithUnit(SecondText, Two(Seconds)));
    }

    /// From the largest unit that is not 0 down to the seconds.
    std::string FromLargest(bool hasUnits) const {
        const std::pair<UnitText, std::int64_t> parts[] = {
            {DayText, Days}, {HourText, Hours}, {MinuteText, Minutes}, {SecondText, Seconds}};
        std::string text;
        for (const auto& [unit, value] : parts) {
            // Skips zeros only until the first unit is written; later ones stay, so 3605 seconds
            // become "1:00:05" and not "1:05".
            if (text.empty() && value == 0) continue;
            const std::string number = text.empty() ? std::to_string(value) : Two(value);
            if (hasUnits)
                text += WithUnit(unit, number);
            else
                text += unit == SecondText ? number : number + ":";
        }
        return text;
    }
};

std::string DurationText(std::int64_t second, UITextTimeType state) {
    // 90061 seconds split into 1 day, 1 hour, 1 minute and 1 second.
    const Parts time{second / TimeHelper::OneDayMax, second / 3600 % 24, second / 60 % 60, second % 60};
    switch (state) {
    case UITextTimeType::T0:
        return time.FromLargest(true);
    case UITextTimeType::T1:
        return WithUnit(DayText, Two(time.Days)) + time.Units();
    case UITextTimeType::T2:
        return time.Units();
    case UITextTimeType::T3:
        return WithUnit(MinuteText, Two(time.Minutes)) + ":" + WithUnit(SecondText, Two(time.Seconds));
    case UITextTimeType::T4:
        // Hours are not cut at a day here: 90061 seconds read "25:01:01".
        return fmt::format("{}:{:02}:{:02}", second / 3600, time.Minutes, time.Seconds);
    case UITextTimeType::T5:
        // Minutes within the hour only, so 3725 seconds read "02:05"; T3 does the same with units.
        return fmt::format("{:02}:{:02}", time.Minutes, time.Seconds);
    case UITextTimeType::T6:
        return time.Units(":");
    case UITextTimeType::T7:
        if (time.Days > 0) return fmt::format("{}d", time.Days);
        if (time.Hours > 0) return fmt::format("{}h", time.Hours);
        if (time.Minutes > 0) return fmt::format("{}m", time.Minutes);
        return fmt::format("{}s", time.Seconds);
    case UITextTimeType::T9:
        return time.Days > 0 ? WithUnit(DayText, std::to_string(time.Days)) : time.Units();
    case UITextTimeType::T10:
        // Shows a single unit: more than 30 days read as "30+", and less than an hour still counts
        // as 1 hour.
        if (time.Days > 0) return WithUnit(DayText, time.Days > 30 ? "30+" : std::to_string(time.Days));
        return WithUnit(HourText, std::to_string(std::max<std::int64_t>(1, time.Hours)));
    case UITextTimeType::T11:
        if (time.Days > 0) return WithUnit(DayText, std::to_string(time.Days));
        return fmt::format("{:02}:{:02}:{:02}", time.Hours, time.Minutes, time.Seconds);
    case UITextTimeType::T8:
        break;
    }
    return time.FromLargest(false);
}

} // namespace

std::string TimeHelper::SencondToUI(std::int64_t second, UITextTimeType state) {
    if (second < 1) return "";
    // Unit texts may end with a space, which would stand before the colons of T3 and T6 and at the
    // end of the text; both are removed here.
    return TrimText(ReplaceText(DurationText(second, state), " :", ":"));
}

std::string TimeHelper::GetOldTimeText(std::int64_t oldTimestamp, UITextTimeType state) {
    // A timestamp that is still ahead gives a negative span and so an empty text.
    return SencondToUI(ClientNowSeconds() - oldTimestamp, state);
}

std::string TimeHelper::GetFutureTimeText(std::int64_t futureTimestamp, UITextTimeType state) {
    return futureTimestamp < 1 ? "" : SencondToUI(futureTimestamp - ClientNowSeconds(), state);
}

std::string TimeHelper::GetSecondsFormatText(std::int64_t seconds, std::string_view format) {
    // Hours start again after a day, and whole days are dropped.
    const std::pair<std::string_view, std::int64_t> parts[] = {
        {"hh", seconds / 3600 % 24}, {"mm", seconds / 60 % 60}, {"ss", seconds % 60}};
    std::string text;
    for (std::size_t i = 0; i < format.size();) {
        const auto* part = std::find_if(std::begin(parts), std::end(parts),
                                        [&](const auto& one) { return format.substr(i, 2) == one.first; });
        if (part != std::end(parts)) {
            text += Two(part->second);
            i += 2;
            continue;
        }
        // A backslash makes the next character plain text, so "hh\:mm" gives "01:02" for 3725
        // seconds. One at the very end is copied itself.
        if (format[i] == '\\' && i + 1 < format.size()) ++i;
        text += format[i++];
    }
    return text;
}

} // namespace Morvell
