#pragma once
// The one physics world of battles: the colliders of the scene and the bodies of the balls. It moves last in each fixed
// step and then tells the bodies what they have touched.

#include "engine/physics/Physics2D.h"
#include "game/app/framework/Singleton.h"

#include <unordered_map>
#include <vector>

namespace Morvell {

class BallBody;
class Collider2D;

constexpr LayerMask MaskOf(int layer) { return LayerMask{1} << layer; }

/// Where a ray has met a collider.
struct CastHit {
    Collider2D* Collider = nullptr;
    Vec2 Point{0}, Normal{0};
    float Distance = 0;
};

class BattlePhysics : public Singleton<BattlePhysics> {
public:
    void StepUpdate();

    std::optional<CastHit> RayCast(Vec2 origin, Vec2 direction, float length, LayerMask layers);

private:
    friend class BallBody;
    friend class Collider2D;
    void FollowObjects();
    void Deliver(const Touch& touch);

    Physics2D _world;
    std::int64_t _stepCount = 0;
    std::vector<Collider2D*> _running;                     ///< in the order in which they were switched on
    std::unordered_map<std::uint32_t, Collider2D*> _byId;  ///< by ColliderId
    std::unordered_map<std::uint32_t, BallBody*> _bodies;  ///< by BodyId
};

} // namespace Morvell
