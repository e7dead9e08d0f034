/*
 * Counts clocks up or down in fixed steps and runs their callbacks. Update walks the up-counting
 * list, then the down-counting one; Advance steps each clock that is not paused and drops those
 * that have ended or lost their owner. The constructor makes the first clock, _tick, which drives
 * OneSecondIncrease.
 */
#include "game/app/framework/TimerService.h"

#include "engine/base/Error.h"
#include "engine/base/Time.h"

namespace Morvell {

bool Clock::CountInterval() {
    _sum += Time::FixedDelta;
    // With steps of 0.5 and an interval of 1 the sums are 0.5, 1 and 1.5: the third step calls and
    // leaves 0.5. There is at most one call a step, and with an interval of 0 there is one in
    // each.
    if (!(_sum > _interval)) return false;
    _sum -= _interval;
    bool hasEnded = false;
    // A callback that throws leaves hasEnded false, so its clock goes on.
    if (_onTimer) Guarded([&] { hasEnded = _onTimer(); });
    return hasEnded;
}

bool Clock::Increase() {
    time += Time::FixedDelta;
    return CountInterval();
}

bool Clock::Decrease() {
    time -= Time::FixedDelta;
    const bool isEnough = CountInterval();
    if (isTerminate || !_owner) return true; // the callback may have ended the clock or its owner
    if (time > 0) return isEnough;
    isTerminate = true; // first: a completion that fails must not run again in the next step
    if (_onComplete) Guarded(_onComplete);
    return true;
}

TimerService::TimerService() {
    _tick = Increase(this, 0, 1, [this] {
        OneSecondIncrease();
        return false;
    });
}

std::shared_ptr<Clock> TimerService::Increase(Ref<RefTarget> owner, float time, float interval,
                                              std::function<bool()> onTimer) {
    auto clock = std::make_shared<Clock>();
    clock->time = time;
    clock->_interval = interval;
    clock->_owner = std::move(owner);
    clock->_onTimer = std::move(onTimer);
    return _increase.emplace_back(std::move(clock));
}

std::shared_ptr<Clock> TimerService::Decrease(Ref<RefTarget> owner, float time, std::function<void()> onComplete,
                                              float interval, std::function<bool()> onTimer) {
    auto clock = std::make_shared<Clock>();
    clock->time = time;
    clock->_interval = interval;
    clock->_owner = std::move(owner);
    clock->_onTimer = std::move(onTimer);
    clock->_onComplete = std::move(onComplete);
    return _decrease.emplace_back(std::move(clock));
}

void TimerService::Update() {
    Advance(_increase, &Clock::Increase);
    Advance(_decrease, &Clock::Decrease);
}

void TimerService::Advance(Clocks& clocks, bool (Clock::*step)()) {
    // Callbacks append clocks while this runs, so only the index is kept across them. Nothing else shortens the list.
    std::size_t kept = 0;
    for (std::size_t i = 0; i < clocks.size(); ++i) {
        const std::shared_ptr<Clock> clock = clocks[i];
        bool hasEnded = clock->isTerminate || !clock->_owner;
        if (!hasEnded && !clock->isPause) hasEnded = (*clock.*step)();
        // Survivors move up in their order: of A, B, C with B ended, C swaps with B and kept
        // becomes 2, so the resize drops B.
        if (!hasEnded) std::swap(clocks[kept++], clocks[i]);
    }
    clocks.resize(kept);
}

void TimerService::ClearData() {
    // Clocks are only marked here, as a callback may call this while Advance walks the list; the
    // next Advance drops them.
    for (Clocks* clocks : {&_increase, &_decrease})
        for (const std::shared_ptr<Clock>& clock : *clocks) clock->isTerminate = clock != _tick;
}

} // namespace Morvell
