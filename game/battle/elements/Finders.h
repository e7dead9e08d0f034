#pragma once
// The shapes of element effects: whom each reaches, and where its visual stands.

#include "engine/base/Math.h"
#include "game/battle/BattleTypes.h"

#include <vector>

namespace Morvell {

struct FindTargetData {
    std::vector<CellBase*> Targets;
    Vec3 EffectPos{0};
};

/// `origin` is the monster that set the effect off. Without one, the shapes that lie round it find nothing.
FindTargetData FindTargets(EffectFindType type, Monster* origin);

} // namespace Morvell
