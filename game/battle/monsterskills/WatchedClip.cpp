/*
 * Plays a monster's clip and runs the caller's steps from three sources that share one ClipSteps:
 * the clip's events, its end, and a timer that notices when the clip was replaced. Each step is
 * taken out before it runs, so none runs twice.
 */
#include "game/battle/monsterskills/WatchedClip.h"

#include "game/app/framework/TimerService.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/battle/monsters/Monster.h"

namespace Morvell {

void PlayWatchedClip(Monster* monster, const std::string& clip, const char* moment, ClipSteps steps) {
    const auto left = std::make_shared<ClipSteps>(std::move(steps));
    const auto passMoment = [left] {
        if (const auto onMoment = std::exchange(left->OnMoment, {})) Guarded(onMoment);
    };
    // A puppet lets go of the callbacks of a clip that it replaces, and so of this token.
    const auto token = std::make_shared<int>();
    const auto end = [left, passMoment, token] {
        left->OnCut = {};
        passMoment();
        if (const auto onEnd = std::exchange(left->OnEnd, {})) onEnd();
    };
    const auto onEvent = [passMoment, moment](const std::string& event) {
        if (event == moment) passMoment();
    };
    if (monster->State == BattleState::Dead || !monster->SkeletonHandler->PlayAnimation(clip, onEvent, end))
        return end();
    // An expired token means that the puppet has dropped the callbacks. After a normal end OnCut
    // is already empty, so there is nothing left to run.
    TimerService::Instance().Increase(monster, 0, 0, [left, playing = std::weak_ptr(token)] {
        if (!playing.expired()) return !left->OnCut;
        if (const auto onCut = std::exchange(left->OnCut, {})) onCut();
        return true;
    });
}

} // namespace Morvell
