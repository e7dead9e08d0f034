#pragma once
// A ball's body in the physics: a small circle that moves by its velocity and tells its ball what it has touched.

#include "engine/base/Ref.h"
#include "engine/physics/Physics2D.h"
#include "game/battle/BattleTypes.h"

namespace Morvell {

class BattlePhysics;
class Collider2D;

/// What a ball has met.
struct Contact {
    Collider2D& Other;
    Vec2 Point;    ///< on the other's edge
    Vec2 Normal;   ///< out of the other; zero for what is flown through
    Vec2 Velocity; ///< after the bounce
};

class BallBody {
public:
    /// It bounces off the layers `solid` and notices the layers `triggers`. Asleep at first.
    BallBody(BallBase& owner, LayerMask solid, LayerMask triggers);
    ~BallBody();
    BallBody(const BallBody&) = delete;

    /// While a contact is being told: where the body was at that moment.
    Vec2 Position() const;
    /// Where to draw it in this frame.
    Vec2 ShownPosition() const;
    /// What it has touched on its old way is not told any more.
    void Teleport(Vec2 position);
    void SetVelocity(Vec2 velocity);
    /// A kinematic body bounces off nothing.
    void SetKinematic(bool isKinematic);
    /// A sleeping body stands still and touches nothing.
    void SetAwake(bool isAwake);

private:
    friend class BattlePhysics;
    void Tell(const Touch& touch, Collider2D& other);

    BallBase& _owner;
    Ref<BattlePhysics> _physics;
    BodyId _id;
    std::optional<Vec2> _contactPosition;
    std::int64_t _teleportStep = -1;
};

} // namespace Morvell
