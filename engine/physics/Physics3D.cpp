/*
 * Wraps a Bullet world and its rigid bodies. Each body shares ownership of the world, so it can
 * outlive the Physics3D that it was made with. A body enters the world through Enter, both when it
 * is made and when its freezing changes, because its mass decides how Bullet treats it. The layer
 * is kept as the body's user index, which sphere casts read.
 */
#include "engine/physics/Physics3D.h"

#include <btBulletDynamicsCommon.h>

namespace Engine {

namespace {
btVector3 ToBullet(Vec3 v) { return {v.x, v.y, v.z}; }
Vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
btTransform PlacedAt(Vec3 position) { return btTransform(btQuaternion::getIdentity(), ToBullet(position)); }

struct FirstOfLayers : btCollisionWorld::ClosestConvexResultCallback {
    using ClosestConvexResultCallback::ClosestConvexResultCallback;
    std::uint32_t Layers = 0;
    // Replaces Bullet's own group test. Layer 3 passes if bit 3 is set, as in 8 >> 3 & 1; layers
    // must therefore lie from 0 to 31.
    bool needsCollision(btBroadphaseProxy* proxy) const override {
        return Layers >> static_cast<btCollisionObject*>(proxy->m_clientObject)->getUserIndex() & 1;
    }
};
} // namespace

struct Physics3D::World {
    btDefaultCollisionConfiguration Configuration;
    btCollisionDispatcher Dispatcher{&Configuration};
    btDbvtBroadphase Broadphase;
    btSequentialImpulseConstraintSolver Solver;
    // Declared last, since it uses the four above and must be destroyed before them.
    btDiscreteDynamicsWorld Dynamics{&Dispatcher, &Broadphase, &Solver, &Configuration};
};

Physics3D::Physics3D() : _world(std::make_shared<World>()) {}
Physics3D::~Physics3D() = default;

void Physics3D::Step(float seconds) {
    constexpr int parts = 2; // a fast sphere must not pass through a thin box
    // With 0 substeps Bullet advances by exactly the time given, not in fixed steps of its own:
    // 0.02 s become two steps of 0.01.
    for (int i = 0; i < parts; ++i) _world->Dynamics.stepSimulation(seconds / parts, 0);
}

// The direction is not normalised here, so the distance counts in its lengths. Layers are not
// looked at.
std::optional<Vec3> Physics3D::RayCast(Vec3 from, Vec3 direction, float distance) const {
    const btVector3 start = ToBullet(from), end = ToBullet(from + direction * distance);
    btCollisionWorld::ClosestRayResultCallback first(start, end);
    _world->Dynamics.rayTest(start, end, first);
    return first.hasHit() ? std::optional(FromBullet(first.m_hitPointWorld)) : std::nullopt;
}

bool Physics3D::SphereCast(Vec3 from, float radius, Vec3 direction, float distance, std::uint32_t layers) const {
    const Vec3 to = from + direction * distance;
    const btSphereShape sphere(radius);
    FirstOfLayers first(ToBullet(from), ToBullet(to));
    first.Layers = layers;
    _world->Dynamics.convexSweepTest(&sphere, PlacedAt(from), PlacedAt(to), first);
    return first.hasHit();
}

// Members are destroyed in reverse, so the body goes before its shape, and both before their hold
// on the world.
struct Body3D::Parts {
    std::shared_ptr<Physics3D::World> World;
    std::unique_ptr<btCollisionShape> Shape;
    std::unique_ptr<btRigidBody> Body;
    float Mass = 0;
    bool IsFrozen = false;
    btVector3 Spin{0, 0, 0}; ///< while it is frozen

    /// The world sorts a body by its mass when it is added.
    void Enter() {
        const float mass = IsFrozen ? 0 : Mass;
        btVector3 inertia(0, 0, 0);
        if (mass > 0) Shape->calculateLocalInertia(mass, inertia);
        Body->setMassProps(mass, inertia);
        Body->updateInertiaTensor();
        World->Dynamics.addRigidBody(Body.get());
        // Bullet lays a body without mass to sleep when it is added; after thawing it would
        // otherwise stay asleep.
        if (mass > 0) Body->forceActivationState(ACTIVE_TAG), Body->setDeactivationTime(0);
    }
};

Body3D::Body3D(Physics3D& world, const BodyShape3D& shape, Vec3 position) : _parts(std::make_unique<Parts>()) {
    _parts->World = world._world;
    _parts->Mass = shape.Mass;
    // A sphere takes its diameter from Size.x; a box of (2, 4, 6) gets the half extents (1, 2, 3).
    if (shape.IsSphere)
        _parts->Shape = std::make_unique<btSphereShape>(shape.Size.x / 2);
    else
        _parts->Shape = std::make_unique<btBoxShape>(ToBullet(shape.Size / 2.f));
    // The mass is 0 only for now; Enter sets the real one together with its inertia.
    btRigidBody::btRigidBodyConstructionInfo info(0, nullptr, _parts->Shape.get());
    info.m_startWorldTransform = PlacedAt(position);
    info.m_friction = shape.Friction;
    info.m_linearSleepingThreshold = info.m_angularSleepingThreshold = 0.1f; // what tips over an edge starts slowly
    _parts->Body = std::make_unique<btRigidBody>(info);
    _parts->Body->setUserIndex(shape.Layer);
    _parts->Enter();
}

Body3D::~Body3D() {
    btDiscreteDynamicsWorld& world = _parts->World->Dynamics;
    // The world holds a plain pointer, so the body must leave it before it is freed.
    world.removeRigidBody(_parts->Body.get());
    // What has come to rest on it would stay in the air.
    for (int i = 0; i < world.getNumCollisionObjects(); ++i) world.getCollisionObjectArray()[i]->activate();
}

Vec3 Body3D::Position() const { return FromBullet(_parts->Body->getWorldTransform().getOrigin()); }

void Body3D::SetPosition(Vec3 position) {
    btRigidBody& body = *_parts->Body;
    body.getWorldTransform().setOrigin(ToBullet(position));
    // A body without mass becomes kinematic once it is moved, and is kept from falling asleep.
    if (_parts->Mass == 0) {
        body.setCollisionFlags(body.getCollisionFlags() | btCollisionObject::CF_KINEMATIC_OBJECT);
        body.forceActivationState(DISABLE_DEACTIVATION);
    }
    // Casts made before the next step already find it at the new place.
    _parts->World->Dynamics.updateSingleAabb(&body);
}

glm::quat Body3D::Rotation() const {
    const btQuaternion turn = _parts->Body->getWorldTransform().getRotation();
    // glm takes w first.
    return {turn.w(), turn.x(), turn.y(), turn.z()};
}

Vec3 Body3D::Velocity() const { return FromBullet(_parts->Body->getLinearVelocity()); }

void Body3D::SetVelocity(Vec3 velocity) {
    _parts->Body->setLinearVelocity(ToBullet(velocity));
    // A sleeping body would not move in spite of its new velocity.
    _parts->Body->activate();
}

bool Body3D::IsFrozen() const { return _parts->IsFrozen; }

void Body3D::SetFrozen(bool isFrozen) {
    // Freezing twice would overwrite the kept spin with zero.
    if (_parts->IsFrozen == isFrozen) return;
    _parts->IsFrozen = isFrozen;
    btRigidBody& body = *_parts->Body;
    // Taken out and entered again, because the change of mass must be seen on adding. Thawing
    // brings the spin back, but the linear velocity starts at zero.
    _parts->World->Dynamics.removeRigidBody(&body);
    if (isFrozen) _parts->Spin = body.getAngularVelocity();
    body.setLinearVelocity({0, 0, 0});
    body.setAngularVelocity(isFrozen ? btVector3(0, 0, 0) : _parts->Spin);
    _parts->Enter();
}

} // namespace Engine
