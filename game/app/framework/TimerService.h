#pragma once
// The game's timers. They advance in the fixed step, so they follow game time and stand still while the game is paused.
//
//     _clock = TimerService::Instance().Increase(this, 0, 1, [this] { ShowTimeLeft(); return false; });
//     TimerService::Instance().Decrease(this, 3, [this] { Close(); });
//     TimerService::Instance().OneSecondIncrease.Add<&TaskService::OnSecond>(this);
//
// A clock belongs to an owner and ends silently with it. Callbacks may start, end and clear clocks; one started inside a
// callback takes part in the same step. What a callback throws is logged.

#include "engine/base/Signal.h"
#include "game/app/framework/Singleton.h"

#include <functional>
#include <memory>
#include <vector>

namespace Morvell {

/// One running timer. Who started it may hold it to pause, re-time or end it.
class Clock {
public:
    float time = 0;           ///< seconds counted so far; of a count-down: seconds left
    bool isPause = false;     ///< a paused clock keeps all its times
    bool isTerminate = false; ///< set it to end the clock: no callback runs any more

    void SetInterval(float seconds) { _interval = seconds; }
    void Pause() { isPause = true; }
    void Resume() { isPause = false; }

private:
    friend class TimerService;
    /// One fixed step; true when the clock has ended.
    bool Increase();
    bool Decrease();
    bool CountInterval();

    float _interval = 0;
    float _sum = 0; ///< since the last interval callback
    Ref<RefTarget> _owner;
    std::function<bool()> _onTimer;
    std::function<void()> _onComplete;
};

class TimerService : public Singleton<TimerService> {
public:
    TimerService();

    /// Runs once per second of fixed-step time, as long as the program lives.
    Signal<> OneSecondIncrease;

    /// Counts up from `time`. `onTimer` runs each `interval` seconds and ends the clock by answering true.
    std::shared_ptr<Clock> Increase(Ref<RefTarget> owner, float time, float interval, std::function<bool()> onTimer);
    /// Counts `time` seconds down, then runs `onComplete`. `onTimer` as above; when it ends the clock before its time,
    /// `onComplete` does not run.
    std::shared_ptr<Clock> Decrease(Ref<RefTarget> owner, float time, std::function<void()> onComplete,
                                    float interval = 0, std::function<bool()> onTimer = {});

    /// Called first in every fixed step.
    void Update();
    /// Ends all clocks but the one-second tick. Their holders see isTerminate.
    void ClearData();

private:
    using Clocks = std::vector<std::shared_ptr<Clock>>;
    void Advance(Clocks& clocks, bool (Clock::*step)());

    Clocks _increase;
    Clocks _decrease;
    std::shared_ptr<Clock> _tick;
};

} // namespace Morvell
