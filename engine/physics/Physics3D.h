#pragma once
// Rigid bodies in three dimensions, with y up. A world costs nothing until somebody makes one and steps it.

#include "engine/base/Math.h"

#include <glm/gtc/quaternion.hpp>

#include <cstdint>
#include <memory>
#include <optional>

namespace Engine {

class Physics3D {
public:
    Physics3D();
    ~Physics3D();

    void Step(float seconds);
    /// Where the ray first meets a body. `direction` has the length 1.
    std::optional<Vec3> RayCast(Vec3 from, Vec3 direction, float distance) const;
    /// Whether a sphere on this way meets a body of one of the layers, a bit each.
    bool SphereCast(Vec3 from, float radius, Vec3 direction, float distance, std::uint32_t layers) const;

private:
    friend class Body3D;
    struct World;
    std::shared_ptr<World> _world;
};

struct BodyShape3D {
    Vec3 Size{1}; ///< of a box; x is the diameter of a sphere
    bool IsSphere = false;
    float Mass = 0; ///< 0: nothing moves it but SetPosition, and then it pushes the others
    float Friction = 0.5f;
    int Layer = 0;
};

/// It is in its world as long as it lives, and may outlive it.
class Body3D {
public:
    Body3D(Physics3D& world, const BodyShape3D& shape, Vec3 position);
    ~Body3D();

    Vec3 Position() const;
    void SetPosition(Vec3 position);
    glm::quat Rotation() const;
    Vec3 Velocity() const;
    void SetVelocity(Vec3 velocity);
    bool IsFrozen() const;
    /// A frozen body stands still, whatever hits it. When it is freed it spins on, but has lost its velocity.
    void SetFrozen(bool isFrozen);

private:
    struct Parts;
    std::unique_ptr<Parts> _parts;
};

} // namespace Engine
