/*
 * Shifts UTC seconds by the zone's hours to find local days and months, and returns day beginnings
 * as UTC again. The zone is fixed when the clock is made.
 */
#include "server/core/Clock.h"

#include "engine/base/Time.h"

#include <chrono>

namespace Morvell::Server {

namespace {
std::chrono::year_month_day Date(std::int64_t localTime) {
    using namespace std::chrono;
    return year_month_day(floor<days>(local_seconds(seconds(localTime))));
}
} // namespace

Clock::Clock(std::int64_t offset, std::optional<int> zoneHours)
    : _offset(offset), _zoneHours(zoneHours.value_or(static_cast<int>(Engine::Time::LocalOffsetSeconds() / Hour))) {}

std::int64_t Clock::Now() const { return Engine::Time::UtcSeconds() + _offset; }

std::int64_t Clock::DayBegin(std::int64_t time) const {
    const std::int64_t local = time + _zoneHours * Hour;
    // The second remainder keeps the result from being negative. In zone -5, time 3600 is local
    // -14400, so 72000 seconds of the day have passed and it began at -68400.
    return time - (local % Day + Day) % Day;
}

int Clock::Month(std::int64_t time) const {
    const auto date = Date(time + _zoneHours * Hour);
    return static_cast<int>(date.year()) * 100 + static_cast<int>(static_cast<unsigned>(date.month()));
}

int Clock::DayOfMonth(std::int64_t time) const {
    return static_cast<int>(static_cast<unsigned>(Date(time + _zoneHours * Hour).day()));
}

} // namespace Morvell::Server
