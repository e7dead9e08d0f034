/*
 * Wraps an action in a small routine that waits once and then calls it. The DelayToDo forms choose
 * the wait and give the routine to StartRoutine with its host.
 */
#include "game/app/RoutineHelper.h"

namespace Morvell {

namespace {
// Wait and action are taken by value, since the routine goes on after its caller has returned.
Routine RunAfter(RoutineWait wait, std::function<void()> action) {
    co_await std::move(wait);
    action();
}

RoutineWait WaitFor(DELAY delay) {
    switch (delay) {
    case DELAY::WaitForFixedUpdate: return FixedStep();
    case DELAY::WaitForEndOfFrame: return EndOfFrame();
    default: return NextFrame();
    }
}
} // namespace

RoutineRunner* RoutineRunner::Instance() {
    static auto* runner = new RoutineRunner;
    return runner;
}

RoutineHandle RoutineHelper::DelayToDo(Ref<RefTarget> host, float delayTime, std::function<void()> action,
                                       bool ignoreTimeScale) {
    // The action runs before DelayToDo returns, so the handle is empty; in engine time even 0 goes
    // through a routine.
    if (ignoreTimeScale && delayTime <= 0) {
        Guarded(action);
        return {};
    }
    return StartRoutine(std::move(host),
                        RunAfter(ignoreTimeScale ? RealSeconds(delayTime) : Seconds(delayTime), std::move(action)));
}

RoutineHandle RoutineHelper::DelayToDo(Ref<RefTarget> host, DELAY delay, std::function<void()> action) {
    return StartRoutine(std::move(host), RunAfter(WaitFor(delay), std::move(action)));
}

} // namespace Morvell
