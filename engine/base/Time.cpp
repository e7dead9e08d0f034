#include "engine/base/Time.h"

#include <ctime>
#include <optional>

namespace Engine {

namespace {
using SystemClock = std::chrono::system_clock;

struct HandClock {
    SystemClock::time_point Start;
    double NowAtStart = 0;
    int LocalOffset = 0;
};
std::optional<HandClock> Hand;
std::chrono::steady_clock::time_point SteadyStart = std::chrono::steady_clock::now();
} // namespace

std::chrono::system_clock::time_point Time::UtcNow() {
    if (!Hand) return SystemClock::now();
    const std::chrono::duration<double> passed(_now - Hand->NowAtStart);
    return Hand->Start + std::chrono::duration_cast<SystemClock::duration>(passed);
}

std::int64_t Time::UtcSeconds() {
    return std::chrono::duration_cast<std::chrono::seconds>(UtcNow().time_since_epoch()).count();
}

int Time::LocalOffsetSeconds() {
    if (Hand) return Hand->LocalOffset;
    const std::time_t now = SystemClock::to_time_t(SystemClock::now());
    std::tm local{};
    localtime_r(&now, &local);
    return static_cast<int>(local.tm_gmtoff);
}

double Time::RealNow() {
    if (Hand) return _now;
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - SteadyStart).count();
}

void Time::TurnWallClockByHand(SystemClock::time_point start, int localOffsetSeconds) {
    Hand = HandClock{start, _now, localOffsetSeconds};
}

bool Time::IsTurnedByHand() { return Hand.has_value(); }

void Time::Reset() {
    Hand.reset();
    SteadyStart = std::chrono::steady_clock::now();
    _delta = 0;
    _now = _fixedNow = 0;
    _frameCount = 0;
}

void Time::BeginFrame(float delta) {
    _delta = delta;
    _now += delta;
    ++_frameCount;
}

void Time::PassPaused(float delta) {
    if (Hand) Hand->Start += std::chrono::duration_cast<SystemClock::duration>(std::chrono::duration<float>(delta));
}

void Time::BeginFixedStep() { _fixedNow += FixedDelta; }

} // namespace Engine
