#pragma once
// Moves scene objects in straight lines, in fixed steps and at the game's speed: in step with the balls, and standing
// still with them. They are drawn between their steps.
//
// The end action runs even when the object is gone or its moves were dropped, because a round may wait for it: what
// concerns a unit in it tests a Ref first.

#include "engine/scene/SceneObject.h"
#include "game/Engine.h"

#include <functional>

namespace Morvell {

class TweenMove {
public:
    using Action = std::function<void()>;

    static void DoMove(const Ref<SceneObject>& target, Vec3 endPos, float duration, Action onEnd = {});
    /// Two legs, over a point three cells above the start.
    static void DoJump(const Ref<SceneObject>& target, Vec3 endPos, float duration, Action onEnd = {});
    /// Two legs, over a point one cell above the start.
    static void DoDrop(const Ref<SceneObject>& target, Vec3 endPos, float duration, Action onEnd = {});
    /// The object goes to its pool: its running moves leave it alone from now on, and end at their time.
    static void Release(const Ref<SceneObject>& target);

    static void StepUpdate();
    /// Each frame: carries the objects on by the time since the last step.
    static void Update();
    /// Stops all moves where they are; no end action runs.
    static void ClearMoveLst();
};

} // namespace Morvell
