/*
 * Checks coroutines that are spread over frames. The routines of Host append letters to Steps as
 * they get on, and Frames plays the engine's loop by hand, so a test can compare the string after
 * an exact number of frames. StartRoutine ties a routine to its host and runs it up to its first
 * wait before it returns.
 */
#include "engine/base/Log.h"
#include "engine/base/Routine.h"
#include "engine/base/Time.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {
struct Host : RefTarget {
    std::string Steps;
    RoutineHandle Own;

    Routine Inner(char name) {
        Steps += name;
        co_await NextFrame();
        Steps += name;
    }
    Routine Outer() {
        Steps += '(';
        co_await Inner('a');
        co_await Inner('b');
        Steps += ')';
    }
    Routine Waits(float seconds) {
        co_await Seconds(seconds);
        Steps += 's';
        bool isReady = false;
        // Becomes true at the third check. The result is also kept in isReady, a local that must
        // survive the waits between the checks.
        co_await Until([&, left = 3]() mutable { return isReady = --left == 0; });
        Steps += isReady ? 'u' : '?';
        co_await FixedStep();
        Steps += 'f';
        co_await EndOfFrame();
        Steps += 'e';
    }
    Routine FailsInside() {
        Steps += 'x';
        co_await NextFrame();
        throw Error("inner failure");
    }
    // The first failure is caught here; the second leaves the routine, so the last letter is not
    // reached.
    Routine Catches() {
        bool hasFailed = false;
        try {
            co_await FailsInside();
        } catch (const Error&) {
            hasFailed = true;
        }
        Steps += hasFailed ? 'c' : '?';
        co_await FailsInside();
        Steps += '?';
    }
    Routine StopsItself() {
        // Lets StartRoutine return first, so that the test has stored the handle in Own before it
        // is used.
        co_await NextFrame();
        Own.Stop();
        // Still runs after the stop, which takes effect at the next co_await: Inner does not even
        // write its letter.
        Steps += 'z';
        co_await Inner('?');
        Steps += '?';
    }
    // The pointer lives in the coroutine's own frame, so its use count tells whether that frame
    // has been freed.
    Routine Forever(std::shared_ptr<int> held) {
        while (held) co_await NextFrame();
    }
};

// Goes through the phases in the order fixed step, frame, end of frame. A routine that moves on to
// a later phase can therefore continue within the same frame.
void Frames(int count) {
    for (int i = 0; i < count; ++i) {
        Time::BeginFrame(0.1f);
        ResumeRoutinesAfterFixedStep();
        ResumeRoutinesAfterFrame();
        ResumeRoutinesAtEndOfFrame();
    }
}
} // namespace

TEST(Routine, RunsNestedRoutinesInOrder) {
    Host host;
    const RoutineHandle handle = StartRoutine(&host, host.Outer());
    EXPECT_EQ(host.Steps, "(a");
    Frames(1);
    // One frame ends the first Inner and starts the second, without a frame lost between them.
    EXPECT_EQ(host.Steps, "(aab");
    EXPECT_TRUE(handle.IsRunning());
    Frames(1);
    EXPECT_EQ(host.Steps, "(aabb)");
    EXPECT_FALSE(handle.IsRunning());
}

TEST(Routine, WaitsForEachKind) {
    Host host;
    StartRoutine(&host, host.Waits(0.3f));
    Frames(2);
    EXPECT_EQ(host.Steps, "");
    Frames(1);
    EXPECT_EQ(host.Steps, "s");
    Frames(3);
    EXPECT_EQ(host.Steps, "su");
    Frames(1);
    // Both letters come in one frame, since the end of the frame follows the fixed step.
    EXPECT_EQ(host.Steps, "sufe");
}

TEST(Routine, EndsSilentlyWithItsHost) {
    LogCapture log;
    auto held = std::make_shared<int>(1);
    auto host = std::make_unique<Host>();
    const RoutineHandle handle = StartRoutine(host.get(), host->Forever(held));
    Frames(2);
    host.reset();
    EXPECT_FALSE(handle.IsRunning());
    Frames(1);
    EXPECT_EQ(held.use_count(), 1); // its locals are gone too
    EXPECT_EQ(log.Text(), "");
}

TEST(Routine, CanBeStoppedFromInsideAndOutside) {
    Host host;
    host.Own = StartRoutine(&host, host.StopsItself());
    Frames(3);
    EXPECT_EQ(host.Steps, "z");
    auto held = std::make_shared<int>(1);
    RoutineHandle handle = StartRoutine(&host, host.Forever(held));
    StartRoutine(&host, host.Forever(held));
    handle.Stop();
    // One count is the test's own and one the second routine's: Stop has freed the first routine
    // at once, without waiting for a frame.
    EXPECT_EQ(held.use_count(), 2);
    StopRoutines(&host);
    EXPECT_EQ(held.use_count(), 1);
}

TEST(Routine, ErrorsClimbToTheOuterRoutineAndThenToTheLog) {
    LogCapture log;
    Host host;
    const RoutineHandle handle = StartRoutine(&host, host.Catches());
    Frames(3);
    EXPECT_EQ(host.Steps, "xcx");
    EXPECT_FALSE(handle.IsRunning());
    // The caught error leaves no entry; the one that escaped leaves one.
    EXPECT_EQ(log.CountOf(LogLevel::Error), 1);
    EXPECT_TRUE(log.Contains("inner failure"));
}
