/*
 * Keeps standing obstacles and moving bodies in one World and works out bounces, trigger touches
 * and ray hits among them. Changes to standing colliders only raise a flag; the next step or ray
 * gathers the switched-on ones into a flat row that the searches walk. A step takes the bodies one
 * after another, cuts each way at its bounces, and reports touches that are sorted by time at the
 * end. Inside a step, impact times are shares of the remaining way, while reported times are
 * seconds since the step began.
 */
#include "engine/physics/Physics2D.h"

#include "engine/physics/Shapes.h"
#include "engine/physics/Slots.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include <algorithm>
#include <cmath>
#include <vector>

namespace Engine {

using Physics::Impact;
using Physics::Point;
using Physics::Shape;

namespace {
constexpr double SmallestRadius = 1e-4; // keeps centres out of the colliders whatever the rounding
// Used when leaving is tested, so that rounding at the very edge does not drop a trigger and
// report it a second time.
constexpr double TriggerSlack = 1e-9;
constexpr int BouncesInAStep = 32;
constexpr int BouncesAtOnce = 4; // more than this at one instant: squeezed between colliders
// Compared both with shares of a way and with seconds.
constexpr double SameInstant = 1e-12;

// Serves standing colliders and circles of bodies alike; `Body` tells them apart, and `Inside` is
// filled for circles of bodies.
struct Collider {
    ColliderSettings Settings;
    Shape Place; ///< of a body's circle only the radius counts
    bool IsEnabled = true;
    BodyId Body; ///< none: it stands
    LayerMask Solid = 0, Triggers = 0;
    std::vector<ColliderId> Inside; ///< triggers that this circle is in: they are noticed once
};

struct Body {
    Point Position{0}, Velocity{0};
    // The length of the velocity as it was last set; slanted bounces are scaled back to it, so
    // that rounding does not add up.
    double Speed = 0;
    bool IsKinematic = false, IsAwake = true;
    std::vector<ColliderId> Circles;

    struct Bend {
        double Time;
        Point Place;
    };
    std::vector<Bend> Way; ///< of the last step: its start and its bounces
};

/// A switched-on standing collider, in one row with all others.
struct Obstacle {
    // The corners of the upright box around the shape, for a cheap test before the exact one.
    Point Least, Most;
    Shape Place;
    LayerMask Layer = 0;
    bool IsTrigger = false;
    ColliderId Id;
};

// True when the normal lies along an axis, as on the side of a box; a corner gives a slanted one
// as a rule.
bool IsSide(Point normal) { return normal.x == 0 || normal.y == 0; }
Vec2 ToFloat(Point point) { return {static_cast<float>(point.x), static_cast<float>(point.y)}; }
} // namespace

struct Physics2D::World {
    Physics::Slots<Collider, ColliderId> Colliders;
    Physics::Slots<Body, BodyId> Bodies;
    std::vector<Obstacle> Obstacles;
    bool IsChanged = true; ///< Obstacles must be gathered again

    struct Found {
        double Time;
        // The place in the order of reporting. It settles equal times, because the sort by itself
        // does not keep their order.
        std::size_t Order;
        Touch Value;
    };
    std::vector<Found> Begun;
    std::vector<Touch> Touches;
    double StepSeconds = 0; ///< of the last step

    void Gather();
    Collider* Standing(ColliderId id);
    void MoveBody(BodyId id, Body& body, double seconds);
    bool MoveToNextBounce(BodyId id, Body& body, double start, double& left);
    void ForgetLeftTriggers(Collider& circle, Point centre);
    void NoticeTriggers(BodyId id, const Body& body, ColliderId circleId, Collider& circle, Point way, double start,
                        double left, double until);
    template <class Visit>
    void ForEachNear(Point from, Point way, double radius, LayerMask layers, Visit visit) const;
    void Report(double time, const Touch& touch) { Begun.push_back({time, Begun.size(), touch}); }
};

// Rebuilds the row only if something has changed since the last call. Circles of bodies are left
// out, which is why bodies never meet each other.
void Physics2D::World::Gather() {
    if (!std::exchange(IsChanged, false)) return;
    Obstacles.clear();
    Colliders.ForEach([this](ColliderId id, const Collider& collider) {
        if (!collider.IsEnabled || collider.Body) return;
        const Shape& place = collider.Place;
        Obstacles.push_back({place.Centre - place.Half, place.Centre + place.Half, place,
                             LayerMask{1} << (collider.Settings.Layer & 31), collider.Settings.IsTrigger, id});
    });
}

// Visits the obstacles whose bounding box meets that of the whole way, widened by the radius: a
// way from x = 0 to 10 with radius 1 covers -1 to 11. This is a rough choice, so the visitor must
// still test the shape itself.
template <class Visit>
void Physics2D::World::ForEachNear(Point from, Point way, double radius, LayerMask layers, Visit visit) const {
    const Point least = glm::min(from, from + way) - radius, most = glm::max(from, from + way) + radius;
    for (const Obstacle& obstacle : Obstacles) {
        if (!(obstacle.Layer & layers)) continue;
        if (obstacle.Least.x > most.x || obstacle.Most.x < least.x || obstacle.Least.y > most.y || obstacle.Most.y < least.y)
            continue;
        visit(obstacle);
    }
}

// Goes from bounce to bounce until the time is used up. After 32 bounces the rest of the step is
// dropped and the body waits at the last one.
void Physics2D::World::MoveBody(BodyId id, Body& body, double seconds) {
    // Leaving is checked only here, at the start of a step, so a trigger that is left and entered
    // again within one step is reported once.
    for (const ColliderId circleId : body.Circles)
        if (Collider& circle = *Colliders.Find(circleId); !circle.Inside.empty()) ForgetLeftTriggers(circle, body.Position);
    const Point arrival = body.Velocity;
    // The -1 lies more than any SameInstant before the start, so a first bounce at time 0 does not
    // count as a repeated one.
    double left = seconds, lastBounce = -1;
    body.Way.assign(1, {0, body.Position});
    int atOnce = 0;
    for (int bounce = 0; bounce < BouncesInAStep; ++bounce) {
        if (!MoveToNextBounce(id, body, seconds - left, left)) return;
        // Counts the repeats at one instant. The first bounce gives 0 and the fifth gives 4, which
        // ends the step.
        atOnce = seconds - left - lastBounce < SameInstant ? atOnce + 1 : 0;
        lastBounce = seconds - left;
        body.Way.push_back({lastBounce, body.Position});
        if (atOnce < BouncesAtOnce) continue;
        body.Velocity = -arrival; // the way that it came is free
        return;
    }
}

/// Moves the body up to its next bounce, or to the end of the step: false.
bool Physics2D::World::MoveToNextBounce(BodyId id, Body& body, double start, double& left) {
    // With the whole remaining way as the unit, an impact at 1 lies at the end of the step.
    const Point way = body.Velocity * left;
    double until = 1;
    Point normal{0};
    ColliderId hitBy, hit;
    for (const ColliderId circleId : body.Circles) {
        const Collider& circle = *Colliders.Find(circleId);
        // A kinematic body skips the solid test here, but its triggers are still looked for below.
        if (!circle.IsEnabled || circle.Settings.IsTrigger || body.IsKinematic || !circle.Solid) continue;
        ForEachNear(body.Position, way, circle.Place.Half.x, circle.Solid, [&](const Obstacle& obstacle) {
            if (obstacle.IsTrigger) return;
            const std::optional<Impact> impact = FindImpact(obstacle.Place, body.Position, way, circle.Place.Half.x);
            if (!impact || impact->Time > until + SameInstant) return;
            // At the seam of two boxes the side of one wins over the corner of the other.
            const bool isTie = hit && impact->Time > until - SameInstant;
            // On a tie the first hit stays, unless it was a corner and the new one is a side.
            if (isTie && (IsSide(normal) || !IsSide(impact->Normal))) return;
            until = impact->Time;
            normal = impact->Normal;
            hitBy = circleId;
            hit = obstacle.Id;
        });
    }
    // Triggers come after the search for solids, because only then is it known where the way ends;
    // one behind the wall must not be noticed. They also come before the body moves, since they
    // are tested from its old place.
    for (const ColliderId circleId : body.Circles) {
        Collider& circle = *Colliders.Find(circleId);
        if (circle.IsEnabled) NoticeTriggers(id, body, circleId, circle, way, start, left, until);
    }
    body.Position += way * until;
    // Must be taken before `left` shrinks. With start 0, 0.02 s left and a hit at 0.25, the time
    // is 0.005 and 0.015 s remain.
    const double time = start + left * until;
    left -= left * until;
    if (!hit) return false;

    // Mirrors the velocity at the surface: (3, -4) on a floor with normal (0, 1) has the product
    // -4 and becomes (3, 4).
    body.Velocity -= 2 * glm::dot(body.Velocity, normal) * normal;
    // Along an axis only a sign flips and the speed stays exact; a slanted normal brings rounding,
    // which is taken out here.
    if (!IsSide(normal)) body.Velocity *= body.Speed / glm::length(body.Velocity);
    // From the centre back by the radius, against the normal, lies the point on the obstacle.
    const Point point = body.Position - normal * Colliders.Find(hitBy)->Place.Half.x;
    Report(time, {hitBy, hit, id, ToFloat(point), ToFloat(normal), ToFloat(body.Velocity), false});
    return true;
}

// Also drops triggers that were removed or switched off, so they can be noticed anew if they come
// back.
void Physics2D::World::ForgetLeftTriggers(Collider& circle, Point centre) {
    std::erase_if(circle.Inside, [&](ColliderId id) {
        const Collider* trigger = Colliders.Find(id);
        return !trigger || !trigger->IsEnabled || !trigger->Place.IsTouchedBy(centre, circle.Place.Half.x, TriggerSlack);
    });
}

/// Triggers that the circle enters on the first part, `until`, of its way.
void Physics2D::World::NoticeTriggers(BodyId id, const Body& body, ColliderId circleId, Collider& circle, Point way,
                                      double start, double left, double until) {
    const double radius = circle.Place.Half.x;
    // The solid layers are searched too, because a trigger may stand in a layer that the circle
    // otherwise bounces off.
    ForEachNear(body.Position, way * until, radius, circle.Solid | circle.Triggers, [&](const Obstacle& obstacle) {
        // One of three is enough: the obstacle is a trigger, the circle is one, or the circle only
        // wants to notice that layer.
        const bool isNoticed = obstacle.IsTrigger || circle.Settings.IsTrigger || (circle.Triggers & obstacle.Layer);
        if (!isNoticed || std::ranges::find(circle.Inside, obstacle.Id) != circle.Inside.end()) return;
        // A circle that already touches at the start is reported at once, with time 0.
        double time = 0;
        if (!obstacle.Place.IsTouchedBy(body.Position, radius)) {
            // Tested against the whole way, not the shortened one, so that the time can be
            // compared with `until`.
            const std::optional<Impact> impact = FindImpact(obstacle.Place, body.Position, way, radius);
            if (!impact || impact->Time > until) return;
            time = impact->Time;
        }
        circle.Inside.push_back(obstacle.Id);
        const Point centre = body.Position + way * time;
        // There is no normal, and the velocity is the one before the bounce that may end this part
        // of the way.
        Report(start + left * time, {circleId, obstacle.Id, id, ToFloat(obstacle.Place.ClosestTo(centre)), Vec2(0),
                                     ToFloat(body.Velocity), true});
    });
}

// Finds a standing collider in order to change it, and therefore marks the row as outdated.
// Circles of bodies are refused, as their place comes from the body.
Collider* Physics2D::World::Standing(ColliderId id) {
    Collider* collider = Colliders.Find(id);
    if (!collider || collider->Body) return nullptr;
    IsChanged = true;
    return collider;
}

Physics2D::Physics2D() : _world(std::make_shared<World>()) {}
Physics2D::~Physics2D() = default;

// ---- Standing colliders

ColliderId Physics2D::AddBox(Vec2 centre, Vec2 size, const ColliderSettings& settings) {
    _world->IsChanged = true;
    // The shape holds half the size, and the sign does not matter: (4, -2) becomes (2, 1).
    return _world->Colliders.Add({settings, {centre, glm::abs(size) / 2.f, false}});
}

ColliderId Physics2D::AddCircle(Vec2 centre, float radius, const ColliderSettings& settings) {
    _world->IsChanged = true;
    // A circle carries its radius in both halves; the searches read the x.
    return _world->Colliders.Add({settings, {centre, Point(std::abs(radius)), true}});
}

void Physics2D::Remove(ColliderId id) {
    Collider* collider = _world->Colliders.Find(id);
    if (!collider) return;
    // The body must forget the circle, because a step looks up each of its circles without
    // checking for null.
    if (Body* body = _world->Bodies.Find(collider->Body)) std::erase(body->Circles, id);
    _world->IsChanged = true;
    _world->Colliders.Remove(id);
}

void Physics2D::SetEnabled(ColliderId id, bool isEnabled) {
    Collider* collider = _world->Colliders.Find(id);
    if (!collider || collider->IsEnabled == isEnabled) return;
    collider->IsEnabled = isEnabled;
    // A circle that is switched on again inside a trigger reports it afresh.
    collider->Inside.clear();
    _world->IsChanged = true;
}

bool Physics2D::IsEnabled(ColliderId id) const {
    const Collider* collider = _world->Colliders.Find(id);
    return collider && collider->IsEnabled;
}

void Physics2D::MoveTo(ColliderId id, Vec2 centre) {
    if (Collider* collider = _world->Standing(id)) collider->Place.Centre = centre;
}

void Physics2D::SetSize(ColliderId id, Vec2 size) {
    Collider* collider = _world->Standing(id);
    if (collider && !collider->Place.IsCircle) collider->Place.Half = glm::abs(size) / 2.f;
}

const ColliderSettings* Physics2D::Settings(ColliderId id) const {
    const Collider* collider = _world->Colliders.Find(id);
    return collider ? &collider->Settings : nullptr;
}

// ---- Bodies

BodyId Physics2D::AddBody(Vec2 position) {
    Body body;
    body.Position = position;
    return _world->Bodies.Add(std::move(body));
}

// The circle sits at the body's position, so its own centre stays 0. The row of obstacles need not
// be gathered again, since it does not hold such circles. A radius of 0 becomes 0.0001.
ColliderId Physics2D::AddBodyCircle(BodyId id, float radius, const ColliderSettings& settings, LayerMask solid,
                                    LayerMask triggers) {
    Body* body = _world->Bodies.Find(id);
    if (!body) throw Error("a circle needs a living body");
    const Point half(std::max<double>(std::abs(radius), SmallestRadius));
    body->Circles.push_back(_world->Colliders.Add({settings, {Point(0), half, true}, true, id, solid, triggers, {}}));
    return body->Circles.back();
}

void Physics2D::Remove(BodyId id) {
    Body* body = _world->Bodies.Find(id);
    if (!body) return;
    // The circles go with their body, since ClosestPoint relies on finding the body of any circle
    // that still exists.
    for (const ColliderId circle : body->Circles) _world->Colliders.Remove(circle);
    _world->Bodies.Remove(id);
}

void Physics2D::SetVelocity(BodyId id, Vec2 velocity) {
    Body* body = _world->Bodies.Find(id);
    // An infinite or undefined velocity is ignored and the old one stays.
    if (!body || !std::isfinite(velocity.x) || !std::isfinite(velocity.y)) return;
    body->Velocity = velocity;
    body->Speed = glm::length(body->Velocity);
}

Vec2 Physics2D::Velocity(BodyId id) const {
    const Body* body = _world->Bodies.Find(id);
    return body ? ToFloat(body->Velocity) : Vec2(0);
}

Vec2 Physics2D::Position(BodyId id) const {
    const Body* body = _world->Bodies.Find(id);
    return body ? ToFloat(body->Position) : Vec2(0);
}

// Looks backwards for the stretch that holds the asked time and interpolates on it. In a step of
// 0.02 s with a bounce at 0.005, share 0.5 means 0.01, a third of the way from the bounce to the
// end. Stretches without length are skipped, as they would divide by zero. With an empty way the
// answer is the present position.
Vec2 Physics2D::PositionInStep(BodyId id, float share) const {
    const Body* body = _world->Bodies.Find(id);
    if (!body) return Vec2(0);
    Body::Bend to{_world->StepSeconds, body->Position};
    const double time = to.Time * static_cast<double>(share);
    for (auto from = body->Way.rbegin(); from != body->Way.rend(); to = *from++)
        if (from->Time <= time && to.Time > from->Time)
            return ToFloat(from->Place + (to.Place - from->Place) * ((time - from->Time) / (to.Time - from->Time)));
    return ToFloat(to.Place);
}

void Physics2D::Teleport(BodyId id, Vec2 position) {
    Body* body = _world->Bodies.Find(id);
    if (!body) return;
    body->Position = position;
    // Without the old way, drawing does not slide the body across the jump.
    body->Way.clear();
}

void Physics2D::SetKinematic(BodyId id, bool isKinematic) {
    if (Body* body = _world->Bodies.Find(id)) body->IsKinematic = isKinematic;
}

void Physics2D::SetAwake(BodyId id, bool isAwake) {
    Body* body = _world->Bodies.Find(id);
    if (!body || body->IsAwake == isAwake) return;
    body->IsAwake = isAwake;
    body->Way.clear();
    // After waking, triggers that the circles are still in are reported again.
    for (const ColliderId circle : body->Circles) _world->Colliders.Find(circle)->Inside.clear();
}

// ---- Steps

void Physics2D::Step(float seconds) {
    World& world = *_world;
    // Must come before the bodies move, or they would meet the obstacles as they stood before the
    // latest changes.
    world.Gather();
    world.Begun.clear();
    world.Touches.clear();
    world.StepSeconds = seconds;
    world.Bodies.ForEach([&](BodyId id, Body& body) {
        if (body.IsAwake) world.MoveBody(id, body, seconds);
    });
    // Each body has reported its whole step in turn, so the touches of several bodies must be
    // merged by time.
    std::ranges::sort(world.Begun, [](const World::Found& a, const World::Found& b) {
        return a.Time != b.Time ? a.Time < b.Time : a.Order < b.Order;
    });
    for (const World::Found& found : world.Begun) world.Touches.push_back(found.Value);
}

std::span<const Touch> Physics2D::Touches() const { return _world->Touches; }

// The local pointer keeps the World alive if a handler destroys the Physics2D; the count then
// falls to 1 and the loop ends before `this` is used again.
void Physics2D::DeliverTouches(const std::function<void(const Touch&)>& handler) {
    const std::shared_ptr<World> world = _world;
    for (std::size_t i = 0; i < world->Touches.size() && world.use_count() > 1; ++i) {
        // A copy, reached by index, stays valid even if a handler runs another step and refills
        // the list.
        const Touch touch = world->Touches[i];
        const Body* body = world->Bodies.Find(touch.Body);
        // A handler may have removed the body, put it to sleep or made it kinematic; the last
        // drops only its solid touches.
        if (!body || !body->IsAwake || (body->IsKinematic && !touch.IsTrigger)) continue;
        if (IsEnabled(touch.Self) && IsEnabled(touch.Other)) Guarded([&] { handler(touch); });
    }
}

// ---- Questions

std::size_t Physics2D::RayCastAll(Vec2 origin, Vec2 direction, float length, LayerMask layers,
                                  std::span<RayHit> hits) const {
    const double scale = glm::length(Point(direction));
    // Written as a negation so that an undefined length is refused too.
    if (scale == 0 || !(length > 0) || hits.empty()) return 0;
    _world->Gather();
    const Point from = origin, way = Point(direction) / scale * static_cast<double>(length);
    std::size_t count = 0;
    _world->ForEachNear(from, way, 0, layers, [&](const Obstacle& obstacle) {
        // For a ray that starts within a shape the distance is 0 and the normal points back along
        // the ray.
        Impact impact{0, -way / static_cast<double>(length)}; // begins inside
        if (!obstacle.Place.IsTouchedBy(from, 0)) {
            const std::optional<Impact> found = FindImpact(obstacle.Place, from, way, 0);
            if (!found) return;
            impact = *found;
        }
        const RayHit hit{obstacle.Id, ToFloat(from + way * impact.Time), ToFloat(impact.Normal),
                         static_cast<float>(impact.Time * length)};
        const auto nearer = [&](const RayHit& other) { return other.Distance <= hit.Distance; };
        const auto place = std::find_if_not(hits.begin(), hits.begin() + static_cast<std::ptrdiff_t>(count), nearer);
        // The list is full and nothing in it is farther than this hit.
        if (place == hits.end()) return;
        count = std::min(count + 1, hits.size());
        // Makes room by moving the farther hits back; from a full list the last falls out. With
        // room for three, 1, 4, 6 and a new 5 become 1, 4, 5.
        std::move_backward(place, hits.begin() + static_cast<std::ptrdiff_t>(count - 1),
                           hits.begin() + static_cast<std::ptrdiff_t>(count));
        *place = hit;
    });
    return count;
}

std::optional<RayHit> Physics2D::RayCast(Vec2 origin, Vec2 direction, float length, LayerMask layers) const {
    RayHit hit;
    // With room for one hit, the list keeps just the nearest.
    if (RayCastAll(origin, direction, length, layers, {&hit, 1}) == 0) return {};
    return hit;
}

Vec2 Physics2D::ClosestPoint(ColliderId id, Vec2 point) const {
    const Collider* collider = _world->Colliders.Find(id);
    if (!collider) return point;
    Shape shape = collider->Place;
    // The centre of a body's circle is stored as 0, so the body's position takes its place. An
    // unknown collider gives the asked point back.
    if (collider->Body) shape.Centre = _world->Bodies.Find(collider->Body)->Position;
    return ToFloat(shape.ClosestTo(point));
}

} // namespace Engine
