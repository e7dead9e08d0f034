/*
 * Runs coroutines that pause for frames, time, conditions or fixed steps. StartRoutine puts a
 * state into Running and runs the code up to its first wait; a wait stores in that state which
 * coroutine to resume and when. The Resume functions then let those go on whose wait is over.
 * Stopping only marks a state; Sweep drops it once no pass walks the list and its code is not
 * running.
 */
#include "engine/base/Routine.h"

#include "engine/base/Time.h"

#include <vector>

namespace Engine {

struct RoutineState {
    // The order of the members matters: Current reads the handle from Whole after the routine has
    // moved in.
    RoutineState(Ref<RefTarget> host, Routine routine, std::source_location where)
        : Host(std::move(host)), Whole(std::move(routine)), Current(Whole._coroutine), Where(where) {}

    Ref<RefTarget> Host;
    Routine Whole; ///< the started routine; those that it waits for lie in its frame
    std::coroutine_handle<> Current;
    std::source_location Where;
    RoutineWait Wait;
    double Due = 0;           ///< of the wait's clock
    std::int64_t SinceFrame = 0;
    bool IsStopped = false;
    bool IsGoing = false; ///< its code runs at this moment, so its frame must not be destroyed

    bool ShouldEnd() const { return IsStopped || !Host; }

    void StartWait(std::coroutine_handle<> waiting, RoutineWait wait) {
        Current = waiting;
        Wait = std::move(wait);
        SinceFrame = Time::FrameCount();
        if (Wait.What == RoutineWait::Kind::Seconds) Due = Time::Now() + Wait.Length;
        if (Wait.What == RoutineWait::Kind::RealSeconds) Due = Time::RealNow() + Wait.Length;
    }

    /// Whether a wait for frames is over.
    bool IsDue() const {
        // Ten frames of 0.1 add up to 0.9999999999999999, which must count as 1.
        constexpr double rounding = 1e-5; // sums of frame times
        // A wait takes at least one frame: zero seconds begun in frame 10 end in frame 11 at the
        // earliest.
        if (Time::FrameCount() <= SinceFrame) return false;
        switch (Wait.What) {
        case RoutineWait::Kind::NextFrame: return true;
        case RoutineWait::Kind::Seconds: return Time::Now() + rounding >= Due;
        case RoutineWait::Kind::RealSeconds: return Time::RealNow() + rounding >= Due;
        case RoutineWait::Kind::Until: return Wait.Condition();
        default: return false;
        }
    }

    /// Runs it up to its next wait. It is over afterwards when it has ended, failed or was stopped.
    void GoOn() {
        IsGoing = true;
        Current.resume();
        IsGoing = false;
        // Only the outermost routine counts here; when an inner one has ended, the outer one may
        // still be waiting.
        if (!Whole._coroutine.done()) return;
        IsStopped = true;
        if (const std::exception_ptr failure = Whole._coroutine.promise().Failure)
            Guarded([&] { std::rethrow_exception(failure); }, Where);
    }
};

namespace {
std::vector<std::shared_ptr<RoutineState>> Running;
int PassDepth = 0;

bool IsWaitingForFrames(const RoutineState& state) {
    return state.Wait.What != RoutineWait::Kind::FixedStep && state.Wait.What != RoutineWait::Kind::EndOfFrame;
}

/// Drops what has ended. Destroying a routine can run code that stops or starts others.
void Sweep() {
    // A pass walks Running by index, so nothing may leave the list until the outermost pass is
    // over.
    if (PassDepth > 0) return;
    // The states move here first and are let go at the end of the function, when Running is whole
    // again, since their destructors may lead back into Sweep.
    std::vector<std::shared_ptr<RoutineState>> ended;
    for (std::size_t i = 0; i < Running.size(); ++i)
        if (!Running[i]->IsGoing && Running[i]->ShouldEnd()) ended.push_back(std::move(Running[i]));
    if (!ended.empty()) std::erase(Running, nullptr);
}

template <class IsOver>
void ResumeWhere(IsOver isOver) {
    ++PassDepth;
    const std::size_t count = Running.size(); // what starts meanwhile has its turn the next time
    for (std::size_t i = 0; i < count; ++i) {
        // A copy, as a routine started by GoOn can make Running reallocate, and the state must
        // outlast its own run.
        const std::shared_ptr<RoutineState> state = Running[i];
        if (state->IsGoing || state->ShouldEnd()) continue;
        bool goesOn = false;
        if (!Guarded([&] { goesOn = isOver(*state); }, state->Where)) state->IsStopped = true;
        if (goesOn) state->GoOn();
    }
    --PassDepth;
    Sweep();
}
} // namespace

void Routine::promise_type::WaitAwaiter::await_suspend(std::coroutine_handle<> self) {
    if (const std::shared_ptr<RoutineState> state = Promise.State.lock()) state->StartWait(self, std::move(Wait));
}

std::coroutine_handle<> Routine::promise_type::RoutineAwaiter::await_suspend(std::coroutine_handle<> self) {
    const std::shared_ptr<RoutineState> state = Outer.State.lock();
    if (!state || state->ShouldEnd()) return std::noop_coroutine(); // stopped from inside: goes no further
    promise_type& inner = Inner._coroutine.promise();
    // Waits inside the inner routine then reach the same state, so that resuming goes straight to
    // the inner one.
    inner.State = Outer.State;
    inner.Waiting = self;
    return Inner._coroutine;
}

bool RoutineHandle::IsRunning() const {
    const std::shared_ptr<RoutineState> state = _state.lock();
    return state && !state->ShouldEnd();
}

void RoutineHandle::Stop() {
    const std::shared_ptr<RoutineState> state = _state.lock();
    if (!state) return;
    state->IsStopped = true;
    Sweep();
}

RoutineHandle StartRoutine(Ref<RefTarget> host, Routine routine, std::source_location where) {
    RoutineHandle handle;
    if (!host || !routine._coroutine) return handle;
    const auto state = std::make_shared<RoutineState>(std::move(host), std::move(routine), where);
    // Must be set before GoOn, or the first wait would find no state to store itself in.
    state->Whole._coroutine.promise().State = state;
    handle._state = state;
    Running.push_back(state);
    state->GoOn();
    Sweep();
    return handle;
}

void StopRoutines(const RefTarget* host) {
    // Marks first and sweeps afterwards, so that destructors do not change Running during the
    // walk.
    for (const auto& state : Running)
        if (state->Host == host) state->IsStopped = true;
    Sweep();
}

void ResumeRoutinesAfterFrame() {
    ResumeWhere([](const RoutineState& state) { return IsWaitingForFrames(state) && state.IsDue(); });
}

// The frame count is not checked, so with several steps in one frame a routine can go on once in
// each.
void ResumeRoutinesAfterFixedStep() {
    ResumeWhere([](const RoutineState& state) { return state.Wait.What == RoutineWait::Kind::FixedStep; });
}

void ResumeRoutinesAtEndOfFrame() {
    ResumeWhere([](const RoutineState& state) { return state.Wait.What == RoutineWait::Kind::EndOfFrame; });
}

void StopAllRoutines() {
    for (const auto& state : Running) state->IsStopped = true;
    Sweep();
}

} // namespace Engine
