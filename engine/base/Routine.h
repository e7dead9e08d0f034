#pragma once
// Code that goes on later: a routine is a coroutine that waits for time, frames or other routines.
//
//     Routine UIHomeController::ShowNotices(std::string text) {
//         co_await Seconds(0.5f);
//         co_await Until([] { return IsQuiet(); });
//         co_await MoveLine(text);               // another routine, to its end
//     }
//     RoutineHandle running = StartRoutine(this, ShowNotices("..."));
//
// A routine belongs to a host (any RefTarget) and ends silently with it. Its first part runs inside StartRoutine.
// What it throws is logged and ends it alone. Write routines as functions that take their values as parameters: the
// captures of a lambda do not live as long as its coroutine.

#include "engine/base/Ref.h"

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>

namespace Engine {

struct RoutineState;

/// What a waiting routine waits for.
struct RoutineWait {
    enum class Kind { NextFrame, Seconds, RealSeconds, FixedStep, EndOfFrame, Until };
    Kind What = Kind::NextFrame;
    float Length = 0;
    std::function<bool()> Condition;
};

inline RoutineWait NextFrame() { return {}; }
/// Engine seconds, counted in frames.
inline RoutineWait Seconds(float seconds) { return {RoutineWait::Kind::Seconds, seconds, {}}; }
/// Seconds of the steady clock of the device; the same as Seconds while a test turns the clocks.
inline RoutineWait RealSeconds(float seconds) { return {RoutineWait::Kind::RealSeconds, seconds, {}}; }
inline RoutineWait FixedStep() { return {RoutineWait::Kind::FixedStep, 0, {}}; }
inline RoutineWait EndOfFrame() { return {RoutineWait::Kind::EndOfFrame, 0, {}}; }
/// Asked once a frame until it is true.
inline RoutineWait Until(std::function<bool()> condition) {
    return {RoutineWait::Kind::Until, 0, std::move(condition)};
}

/// Stops or asks after a started routine; may outlive it.
class RoutineHandle {
public:
    RoutineHandle() = default;
    bool IsRunning() const;
    void Stop();

private:
    friend class Routine;
    friend RoutineHandle StartRoutine(Ref<RefTarget> host, class Routine routine, std::source_location where);
    std::weak_ptr<RoutineState> _state;
};

class [[nodiscard]] Routine {
public:
    struct promise_type {
        std::weak_ptr<RoutineState> State;
        std::coroutine_handle<> Waiting; ///< the routine that waits for this one's end
        std::exception_ptr Failure;

        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        struct Final {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> ended) noexcept {
                const std::coroutine_handle<> next = ended.promise().Waiting;
                return next ? next : std::noop_coroutine();
            }
            void await_resume() noexcept {}
        };
        Final final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { Failure = std::current_exception(); }

        struct WaitAwaiter {
            promise_type& Promise;
            RoutineWait Wait;
            bool await_ready() { return false; }
            void await_suspend(std::coroutine_handle<> self);
            void await_resume() {}
        };
        WaitAwaiter await_transform(RoutineWait wait) { return {*this, std::move(wait)}; }

        struct RoutineAwaiter;
        RoutineAwaiter await_transform(Routine other);
        WaitAwaiter await_transform(const RoutineHandle& other) {
            return {*this, Until([other] { return !other.IsRunning(); })};
        }
    };

    Routine(Routine&& other) noexcept : _coroutine(std::exchange(other._coroutine, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(_coroutine, other._coroutine);
        return *this;
    }
    ~Routine() {
        if (_coroutine) _coroutine.destroy();
    }

private:
    friend struct RoutineState;
    friend RoutineHandle StartRoutine(Ref<RefTarget> host, Routine routine, std::source_location where);
    explicit Routine(std::coroutine_handle<promise_type> coroutine) : _coroutine(coroutine) {}
    std::coroutine_handle<promise_type> _coroutine;
};

struct Routine::promise_type::RoutineAwaiter {
    promise_type& Outer;
    Routine Inner;
    bool await_ready() { return false; }
    std::coroutine_handle<> await_suspend(std::coroutine_handle<> self);
    void await_resume() {
        if (Inner._coroutine.promise().Failure) std::rethrow_exception(Inner._coroutine.promise().Failure);
    }
};
inline Routine::promise_type::RoutineAwaiter Routine::promise_type::await_transform(Routine other) {
    return {*this, std::move(other)};
}

/// Starts a routine on its host: the part up to its first wait runs now.
RoutineHandle StartRoutine(Ref<RefTarget> host, Routine routine,
                           std::source_location where = std::source_location::current());
/// Ends all routines of a host, silently.
void StopRoutines(const RefTarget* host);

/// Called by the frame loop: goes on with the routines whose wait is over. StopAllRoutines ends the engine.
void ResumeRoutinesAfterFrame();
void ResumeRoutinesAfterFixedStep();
void ResumeRoutinesAtEndOfFrame();
void StopAllRoutines();

} // namespace Engine
