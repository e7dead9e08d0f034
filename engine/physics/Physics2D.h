#pragma once
// The balls' physics: circles that move at their own speed among standing boxes and circles and bounce off them without
// loss. Moving bodies never meet each other. The test along the way is exact, so nothing is skipped at any speed.
//
// A step moves all bodies and collects what they touched, in the order of time. The owner delivers the touches after
// the step, because handlers switch colliders off, move and re-use them; DeliverTouches drops what has gone meanwhile.

#include "engine/base/Math.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <span>

namespace Engine {

/// An index with a generation: the id of a removed collider never means a later one.
struct ColliderId {
    std::uint32_t Value = 0;
    explicit operator bool() const { return Value != 0; }
    bool operator==(const ColliderId&) const = default;
};
struct BodyId {
    std::uint32_t Value = 0;
    explicit operator bool() const { return Value != 0; }
    bool operator==(const BodyId&) const = default;
};

using LayerMask = std::uint32_t;

/// What a collider is and whom it meets. `Object` is the number by which the game finds the collider's owner.
struct ColliderSettings {
    std::int64_t Object = 0;
    int Layer = 0;
    int Tag = 0;
    bool IsTrigger = false; ///< is noticed, does not bounce
};

/// One begun touch. For a solid collider the body's velocity is already the one after the bounce.
struct Touch {
    ColliderId Self, Other;
    BodyId Body;
    Vec2 Point{0};
    Vec2 Normal{0};
    Vec2 Velocity{0}; ///< after the bounce
    bool IsTrigger = false;
};

struct RayHit {
    ColliderId Collider;
    Vec2 Point{0};
    Vec2 Normal{0};
    float Distance = 0;
};

class Physics2D {
public:
    Physics2D();
    ~Physics2D();
    Physics2D(const Physics2D&) = delete;

    // Standing colliders; `centre` is in world units and may be moved at any time.
    ColliderId AddBox(Vec2 centre, Vec2 size, const ColliderSettings& settings);
    ColliderId AddCircle(Vec2 centre, float radius, const ColliderSettings& settings);
    void Remove(ColliderId collider);
    void SetEnabled(ColliderId collider, bool isEnabled);
    bool IsEnabled(ColliderId collider) const;
    void MoveTo(ColliderId collider, Vec2 centre);
    void SetSize(ColliderId collider, Vec2 size);
    const ColliderSettings* Settings(ColliderId collider) const;

    // Moving bodies. A body carries one or more circles that test against the layers they name.
    BodyId AddBody(Vec2 position);
    ColliderId AddBodyCircle(BodyId body, float radius, const ColliderSettings& settings, LayerMask solid,
                             LayerMask triggers);
    void Remove(BodyId body);
    void SetVelocity(BodyId body, Vec2 velocity);
    Vec2 Velocity(BodyId body) const;
    Vec2 Position(BodyId body) const;
    /// Where it was on its way through the last step, from 0 to 1, bounces included: for drawing between two steps, with
    /// Time::StepShare.
    Vec2 PositionInStep(BodyId body, float share) const;
    /// Puts the body elsewhere without a test along the jump.
    void Teleport(BodyId body, Vec2 position);
    /// A kinematic body moves by its velocity, bounces off nothing and still meets triggers.
    void SetKinematic(BodyId body, bool isKinematic);
    /// A sleeping body stays where it is and touches nothing.
    void SetAwake(BodyId body, bool isAwake);

    /// Moves all bodies by `seconds` and fills Touches.
    void Step(float seconds);
    std::span<const Touch> Touches() const;
    /// Hands over the touches of the last step one by one, leaving out those whose colliders were switched off,
    /// removed or re-used by an earlier handler. A handler may also destroy all of this: then it was the last.
    void DeliverTouches(const std::function<void(const Touch&)>& handler);

    // Questions. Directions need not be normalised; triggers are reported too, each collider once.
    std::optional<RayHit> RayCast(Vec2 origin, Vec2 direction, float length, LayerMask layers) const;
    /// Fills `hits` nearest first and answers how many there are, at most its size.
    std::size_t RayCastAll(Vec2 origin, Vec2 direction, float length, LayerMask layers, std::span<RayHit> hits) const;
    Vec2 ClosestPoint(ColliderId collider, Vec2 point) const;

private:
    struct World;
    std::shared_ptr<World> _world; ///< shared only while touches are delivered
};

} // namespace Engine
