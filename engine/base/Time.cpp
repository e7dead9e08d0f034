/*
 * Keeps the frame time, which BeginFrame adds up, and answers for the wall clock and the real
 * time. These come from the system until TurnWallClockByHand makes both follow the frame time;
 * Reset goes back to the system clocks and starts counting from zero.
 */
#include "engine/base/Time.h"

#include <algorithm>
#include <ctime>

namespace Engine {

namespace {
using SystemClock = std::chrono::system_clock;

/// Turned by hand: the wall clock when Now was 0. The local server reads it from its own threads.
std::atomic<SystemClock::rep> HandStart{0};
std::atomic<int> HandLocalOffset{0};
std::atomic<bool> IsByHand{false};

SystemClock::duration Ticks(double seconds) {
    return std::chrono::duration_cast<SystemClock::duration>(std::chrono::duration<double>(seconds));
}

std::chrono::steady_clock::time_point SteadyStart = std::chrono::steady_clock::now();
} // namespace

std::chrono::system_clock::time_point Time::UtcNow() {
    return IsByHand ? SystemClock::time_point(SystemClock::duration(HandStart) + Ticks(_now)) : SystemClock::now();
}

std::int64_t Time::UtcSeconds() {
    return std::chrono::duration_cast<std::chrono::seconds>(UtcNow().time_since_epoch()).count();
}

int Time::LocalOffsetSeconds() {
    if (IsByHand) return HandLocalOffset;
    const std::time_t now = SystemClock::to_time_t(SystemClock::now());
    std::tm local{};
    localtime_r(&now, &local);
    // Seconds east of UTC, with daylight saving time included.
    return static_cast<int>(local.tm_gmtoff);
}

double Time::RealNow() {
    if (IsByHand) return _now;
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - SteadyStart).count();
}

void Time::TurnWallClockByHand(SystemClock::time_point start, int localOffsetSeconds) {
    // Takes off the time that has already passed, since UtcNow adds it again: with 10 seconds
    // gone, a start at 12:00:00 is kept as 11:59:50.
    HandStart = (start.time_since_epoch() - Ticks(_now)).count();
    HandLocalOffset = localOffsetSeconds;
    // Set last, so that a thread that sees the switch for the first time also finds the start and
    // the offset.
    IsByHand = true;
}

bool Time::IsTurnedByHand() { return IsByHand; }

void Time::Reset() {
    IsByHand = false;
    SteadyStart = std::chrono::steady_clock::now();
    _delta = 0;
    _now = 0;
    _stepShare = 0;
    _frameCount = 0;
}

void Time::BeginFrame(float delta) {
    _delta = delta;
    _now += delta;
    ++_frameCount;
}

void Time::PassPaused(float delta) {
    // Moves only the wall clock that is turned by hand; frame time and frame count stand still.
    HandStart += Ticks(delta).count();
}

void Time::EndFixedSteps(double secondsLeft) {
    // The part of a fixed step that is left over, kept within 0 and 1.
    _stepShare = std::clamp(static_cast<float>(secondsLeft) / FixedDelta, 0.f, 1.f);
}

} // namespace Engine
