/*
 * Turns fixed steps into slower ticks for the waiting actions, and starts a routine that repeats
 * the controller's preload.
 */
#include "game/net/ads/AdSceneObject.h"

#include "engine/base/Time.h"
#include "game/net/ads/AdGroupController.h"

#include <cmath>

namespace Morvell {

void AdSceneObject::OnStart() { StartRoutine(this, PreLoadForEver()); }

void AdSceneObject::OnFixedStep() {
    if (_steps == 0) Actions();
    // With a fixed step of 0.02 s the quotient rounds to 5, so the actions run on steps 0, 5 and
    // 10.
    _steps = (_steps + 1) % static_cast<int>(std::lround(TickSeconds / Time::FixedDelta));
}

Routine AdSceneObject::PreLoadForEver() {
    constexpr float firstWait = 5, interval = 30;
    co_await Seconds(firstWait);
    for (;;) {
        MorvellAd::AdGroupController::Instance().PreLoad();
        co_await Seconds(interval);
    }
}

} // namespace Morvell
