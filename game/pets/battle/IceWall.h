#pragma once
// A block of ice at the foot of a cell. Balls fly through it from below and bounce off its top, until it breaks.

#include "engine/scene/SceneObject.h"
#include "game/Engine.h"
#include "game/battle/GridPoint.h"

#include <functional>

namespace Morvell {

class CustomEffect;
struct Contact;

/// Lies beside the block's collider. That is a trigger: the ball asks, and turns by itself.
class PetIceWall : public SceneComponent {
public:
    int CollisionCount = 0; ///< hits that it will still stand

    void SetCollisionAction(int count, std::function<void()> checkData);
    /// Whether the ball comes down on its top; that counts as a hit.
    bool Stops(const Contact& contact);

private:
    std::function<void()> _checkData;
};

class IceWall {
public:
    /// Shows it unless it stands. `complete` runs at the hit after `maxCount`.
    void SetData(int maxCount, std::function<void()> complete);
    void SetPos(GridPoint mapPos);
    /// It bursts.
    void Recycle();
    /// It is gone without a trace.
    void ForceRecycle();

private:
    Ref<CustomEffect> _effect;
};

} // namespace Morvell
