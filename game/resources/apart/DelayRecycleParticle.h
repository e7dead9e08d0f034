#pragma once
// An object that goes back to its pool a while later; whoever keeps it counts the time.

#include "game/app/scene/SceneObjectPoolHelper.h"

#include <utility>

namespace Morvell {

struct DelayRecycleParticle {
    float Time = 0; ///< in seconds
    Ref<SceneObject> GO;

    void Recycle() { SceneObjectPoolHelper::Instance().Push(std::exchange(GO, nullptr)); }
};

} // namespace Morvell
