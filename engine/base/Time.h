#pragma once
// The engine's clocks. Everything that moves or waits reads them, so a test that turns them by hand turns the game.

#include <atomic>
#include <chrono>
#include <cstdint>

namespace Engine {

class Time {
public:
    /// The length of a physics step in seconds. It never changes.
    static constexpr float FixedDelta = 0.02f;

    /// Seconds between this frame and the last.
    static float Delta() { return _delta; }
    /// Seconds since the start, counted in frames.
    static double Now() { return _now; }
    /// How much of the next fixed step has passed when a frame is drawn, from 0 to 1. What moves in steps is drawn this
    /// far between its last two places, or it would stutter.
    static float StepShare() { return _stepShare; }
    static std::int64_t FrameCount() { return _frameCount; }

    /// Seconds of the device's steady clock since the start; the same as Now while a test turns the clocks.
    static double RealNow();

    /// The device's wall clock, UTC. While a test turns the clocks it moves with Now. Any thread may ask for it: the
    /// local server has the game's time.
    static std::chrono::system_clock::time_point UtcNow();
    static std::int64_t UtcSeconds();
    /// Seconds to add to UTC for the device's own zone.
    static int LocalOffsetSeconds();

    /// From now on the wall clock starts at `start` and moves only with frames.
    static void TurnWallClockByHand(std::chrono::system_clock::time_point start, int localOffsetSeconds = 0);
    static bool IsTurnedByHand();
    /// Back to the device's clock, all counters at zero. Called when the engine starts.
    static void Reset();

    /// Called by the frame loop only.
    static void BeginFrame(float delta);
    static void EndFixedSteps(double secondsLeft);
    /// The game is paused: only the wall clock goes on.
    static void PassPaused(float delta);

private:
    static inline float _delta = 0;
    static inline std::atomic<double> _now{0};
    static inline float _stepShare = 0;
    static inline std::int64_t _frameCount = 0;
};

} // namespace Engine
