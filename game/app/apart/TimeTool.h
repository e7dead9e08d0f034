#pragma once
// Time stamps of the device's clock, in milliseconds. The game's rules read TimeHelper instead.

#include "engine/base/Time.h"

namespace Morvell::TimeTool {

inline std::int64_t GetTime() {
    return std::chrono::round<std::chrono::milliseconds>(Engine::Time::UtcNow().time_since_epoch()).count();
}

/// When the UTC date `days` from today begins on a clock that is eight hours ahead.
inline std::int64_t DayTime(int days) {
    using namespace std::chrono;
    const auto today = floor<std::chrono::days>(Engine::Time::UtcNow().time_since_epoch());
    return milliseconds(today + std::chrono::days(days) - hours(8)).count();
}
inline std::int64_t GetTodayTime() { return DayTime(0); }
inline std::int64_t GetTomorrowTime() { return DayTime(1); }
inline std::int64_t GetThreeDay() { return DayTime(3); }
inline std::int64_t GetSevenDay() { return DayTime(7); }

} // namespace Morvell::TimeTool
