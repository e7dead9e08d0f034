/*
 * Steps the physics world of a battle and translates its ids into the game's colliders and ball
 * bodies. Colliders follow their scene objects before each step and each ray, so both see current
 * positions.
 */
#include "game/battle/board/BattlePhysics.h"

#include "engine/base/Time.h"
#include "game/battle/balls/BallBody.h"
#include "game/battle/board/Collider2D.h"

namespace Morvell {

void BattlePhysics::StepUpdate() {
    ++_stepCount;
    FollowObjects();
    _world.Step(Time::FixedDelta);
    _world.DeliverTouches([this](const Touch& touch) { Deliver(touch); });
}

void BattlePhysics::FollowObjects() {
    for (std::size_t i = 0; i < _running.size();) {
        Collider2D& collider = *_running[i];
        // A destroyed object says so only at the end of its frame.
        if (collider.Object().IsDestroyed()) {
            // The index stays, because Leave is to take this collider out of _running and the next
            // one moves into its slot.
            collider.Leave();
            continue;
        }
        collider.Follow();
        ++i;
    }
}

void BattlePhysics::Deliver(const Touch& touch) {
    // Both ids must still be registered, as at() throws on an unknown one.
    _bodies.at(touch.Body.Value)->Tell(touch, *_byId.at(touch.Other.Value));
}

std::optional<CastHit> BattlePhysics::RayCast(Vec2 origin, Vec2 direction, float length, LayerMask layers) {
    FollowObjects();
    const std::optional<RayHit> hit = _world.RayCast(origin, direction, length, layers);
    if (!hit) return {};
    return CastHit{_byId.at(hit->Collider.Value), hit->Point, hit->Normal, hit->Distance};
}

} // namespace Morvell
