#pragma once
// The longest frame of logic while something is done.

#include "engine/run/Runtime.h"
#include "game/Engine.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <ctime>
#include <functional>

namespace Morvell {

inline double Milliseconds(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

/// `act` runs in each frame, with its number.
inline void ExpectQuickFrames(Runtime& engine, const char* what, int count, const std::function<void(int)>& act) {
    constexpr double mostAFrame = 16; // milliseconds of CPU
    double longest = 0;
    for (int frame = 0; frame < count; ++frame) {
        const double start = Milliseconds(CLOCK_THREAD_CPUTIME_ID);
        act(frame);
        engine.Frame(1 / 60.f);
        longest = std::max(longest, Milliseconds(CLOCK_THREAD_CPUTIME_ID) - start);
    }
    fmt::print("{:<20} longest frame {:.2f} ms\n", what, longest);
    EXPECT_LT(longest, mostAFrame) << what;
}

} // namespace Morvell
