#pragma once
// A clip of a monster on which rules depend. Exactly one of its two ends is told, unless the monster is recycled first.

#include "game/battle/BattleTypes.h"

#include <functional>
#include <string>

namespace Morvell {

struct ClipSteps {
    std::function<void()> OnMoment = {}; ///< at the event of that name; before OnEnd when the clip has none
    std::function<void()> OnEnd = {};
    std::function<void()> OnCut = {}; ///< soon after another clip has taken its place
};

/// A monster that can't play the clip (it lacks it, stands still or is dying) goes through moment and end at once.
void PlayWatchedClip(Monster* monster, const std::string& clip, const char* moment, ClipSteps steps);

} // namespace Morvell
