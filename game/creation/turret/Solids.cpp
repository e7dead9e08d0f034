/*
 * Builds the turret game's solids from template attributes, moves them with the physics world and
 * paints them as flat polygons. An entered RigidBody records a pose at each fixed step and places
 * its object between the last two at each frame. SolidRenderer projects the sides of a box and
 * fills those that face the eye, while DepthOrder derives layer and order from the object's place.
 * The physics world comes from ShootBallMapTool::Instance, which must therefore exist before a
 * body enters.
 */
#include "game/creation/turret/Solids.h"

#include "engine/base/Error.h"
#include "engine/base/Time.h"
#include "engine/draw/SceneTemplate.h"
#include "game/app/Define.h"
#include "game/app/scene/Layers.h"
#include "game/creation/turret/ShootBallMapTool.h"

#define GLM_ENABLE_EXPERIMENTAL
#include <glm/gtx/euler_angles.hpp>

#include <algorithm>
#include <numbers>

namespace Morvell {

namespace {
/// A side of a box in the world: its middle, and the ways from there to its right and its upper edge.
struct BoxSide {
    Vec3 Middle, Right, Up, Normal;
    // True for the side towards the object's own -z, the one that carries the picture.
    bool IsFront;

    /// Fills it with round corners; `grow` moves its edges outwards.
    void Fill(Canvas& canvas, const SceneView& view, float grow, Color color) const {
        constexpr int cornerPoints = 4;
        constexpr float quarter = std::numbers::pi_v<float> / 2, roundness = 0.09f;
        const Vec2 half = Vec2(glm::length(Right), glm::length(Up)), grown = half + grow;
        // A negative `grow` can use up a narrow side: half a width of 0.05 with a grow of -0.075
        // leaves -0.025, and nothing is filled.
        const float radius = std::min({roundness + grow / 2, grown.x, grown.y});
        if (radius <= 0) return;
        Vec2 points[4 * cornerPoints];
        for (int i = 0; i < 4 * cornerPoints; ++i) {
            const int corner = i / cornerPoints;
            // Four points a corner, 30 degrees apart, both ends included. Point 5 is corner 1 with
            // a share of 1/3, so it lies at 120 degrees, on the upper left corner.
            const float angle = quarter * (static_cast<float>(corner) + (i % cornerPoints) / (cornerPoints - 1.f));
            const Vec2 sign(corner == 0 || corner == 3 ? 1 : -1, corner < 2 ? 1 : -1);
            // Right and Up are as long as half the side, so dividing by `half` turns lengths into
            // shares of them: 1 is the edge itself, and a grown side goes beyond 1.
            const Vec2 at = (sign * (grown - radius) + radius * Vec2(std::cos(angle), std::sin(angle))) / half;
            points[i] = view.ToPixels(Middle + Right * at.x + Up * at.y);
        }
        canvas.FillShape(points, std::size(points), color);
    }
};

/// Lit from the upper left, as all pictures are.
Color ShadeOfSide(Color base, Vec3 normal) {
    constexpr Color shadow{0.2f, 0.13f, 0.42f}, sun{1, 0.98f, 0.9f};
    // The offset makes a side that faces straight along -z come to 0.46 - 0.46 = 0 and keep its
    // base colour. A top side gets 0.85 - 0.46 = 0.39 of sun, and one facing +z gets -0.92, whose
    // 0.644 of shadow is capped at 0.6.
    const float light = glm::dot(normal, Vec3(-0.25f, 0.85f, -0.46f)) - 0.46f;
    return light > 0 ? Color::Mix(base, sun, light) : Color::Mix(base, shadow, std::min(0.6f, -light * 0.7f));
}

Vec3 SizeOfSolid(const TemplateValues& values) { return {values.Point("size", Vec2(1)), values.Number("depth", 1)}; }

Ref<SolidRenderer> MakeSolid(SceneObject& object, const TemplateValues& values) {
    const Ref<SolidRenderer> solid = object.Add<SolidRenderer>();
    solid->Size = SizeOfSolid(values);
    solid->SortingLayer = Constant::SortLayer::Monster;
    solid->Order = static_cast<int>(values.Number("order"));
    solid->Paint.Tint = values.Tone("color");
    if (values.Has("picture")) solid->Front = Pictures::FindNear(values.Source(), values.Text("picture"));
    // Without a mass the solid is only a picture. The body's shape is const and takes the size and
    // layer as they stand here, so both must be set before.
    if (values.Has("mass"))
        object.Add<RigidBody>(BodyShape3D{.Size = solid->Size,
                                          .Mass = values.Number("mass"),
                                          .Friction = values.Number("friction", BodyShape3D().Friction),
                                          .Layer = object.Layer()});
    return solid;
}
} // namespace

void RegisterSolidKinds() {
    SceneTemplate::RegisterKind("Solid", MakeSolid);
    SceneTemplate::RegisterKind("Cube", [](SceneObject& object, const TemplateValues& values) {
        // The solid has to come first: CubeMono looks up the SolidRenderer in OnCreate, and
        // SetColor writes through it.
        const Ref<SolidRenderer> solid = MakeSolid(object, values);
        const Ref<CubeMono> cube = object.Add<CubeMono>();
        cube->MyMaterial = solid->Front;
        cube->SetColor(solid->Paint.Tint);
        object.Add<DepthOrder>();
    });
    SceneTemplate::RegisterKind("CubeGroup",
                                [](SceneObject& object, const TemplateValues&) { object.Add<CubeGroupMono>(); });
    SceneTemplate::RegisterKind("Sway", [](SceneObject& object, const TemplateValues& values) {
        const Ref<Sway> sway = object.Add<Sway>();
        sway->Reach = values.Number("reach");
        sway->Seconds = values.Number("seconds", 1);
        object.Add<DepthOrder>();
    });
    SceneTemplate::RegisterKind("FacesCamera", [](SceneObject& object, const TemplateValues&) {
        // Taken once, while the object is built, so a camera that turns later is not followed.
        // Without a camera the rotation stays as it was.
        if (const Ref<Camera> camera = Camera::Main()) object.SetLocalRotation(camera->Object().LocalRotation());
    });
}

void RigidBody::Enter() {
    // Both poses start alike, so that no frame blends from a place of an earlier entry. The turn
    // starts as identity, whatever rotation the object has.
    _before = _now = {Object().Position()};
    _body = std::make_unique<Body3D>(ShootBall::ShootBallMapTool::Instance->Physics, Shape, _now.Place);
}

// Throws before Enter and after the object has been switched off; Position falls back to the
// object's place instead.
Body3D& RigidBody::Body() const {
    if (!_body) throw Error(Object().Name() + " is not in the world");
    return *_body;
}

void RigidBody::SetSleep(bool isSleep) {
    // Read before the freeze and given back after the thaw, so the calls belong in pairs. Waking a
    // body that has never slept sets it to the initial velocity of zero.
    if (isSleep) _velocity = Body().Velocity();
    Body().SetFrozen(isSleep);
    if (!isSleep) Body().SetVelocity(_velocity);
}

void RigidBody::OnCreate() {
    ListenToFixedSteps();
    ListenToFrames();
}

void RigidBody::OnFixedStep() {
    // The newest pose moves to `_before` as the body's present one takes its place, so the two
    // stay exactly one step apart.
    if (_body) _before = std::exchange(_now, {_body->Position(), _body->Rotation()});
}

void RigidBody::OnFrame(float /*delta*/) {
    if (!_body) return;
    // Frames fall between steps, so the place is blended: from 1 to 2 with a share of 0.25 it is
    // 1.25.
    Object().SetPosition(glm::mix(_before.Place, _now.Place, Time::StepShare()));
    if (Shape.IsSphere) return; // its picture keeps facing the eye
    // Turns are blended as quaternions, which take the short way round, and only then split into
    // angles. These come out in radians, hence the change to degrees.
    Vec3 angles{0};
    glm::extractEulerAngleYXZ(glm::mat4_cast(glm::slerp(_before.Turn, _now.Turn, Time::StepShare())), angles.y,
                              angles.x, angles.z);
    Object().SetLocalRotation(glm::degrees(angles));
}

void RigidBody::OnEnabledChanged() {
    // Switching the object on again does not bring the body back; that takes another Enter.
    if (!IsRunning()) _body.reset();
}

void SolidRenderer::Draw(Canvas& canvas, const SceneView& view) {
    constexpr Color ink{0x1A / 255.f, 0x14 / 255.f, 0x33 / 255.f};
    constexpr float outline = 0.035f, seam = 0.012f, rim = 0.075f;
    const glm::mat4& place = Object().WorldMatrix();
    // The matrix columns carry rotation and scale, so x, y and z reach from the centre to the
    // middles of the sides in the world.
    const Vec3 centre = place[3], x = place[0] * Size.x / 2.f, y = place[1] * Size.y / 2.f, z = place[2] * Size.z / 2.f;
    // A box shrunk to almost nothing is skipped, which also keeps a scale of zero from reaching
    // normalize.
    if (glm::length(x) < seam) return;
    // Each row holds the way out, to the right and up. The order and signs give all six sides the
    // same winding, on which the test below relies.
    const Vec3 ways[6][3] = {{-z, x, y}, {z, -x, y}, {x, z, y}, {-x, -z, y}, {y, x, z}, {-y, x, -z}};
    BoxSide seen[6];
    int count = 0;
    for (const auto& [out, right, up] : ways) {
        const Vec2 middle = view.ToPixels(centre + out);
        const Vec2 a = view.ToPixels(centre + out + right) - middle, b = view.ToPixels(centre + out + up) - middle;
        // The sign of the cross product in pixels tells which sides face the eye: a = (10, 0) with
        // b = (0, -10) gives -100 and is kept. Comparing `out` with -z exactly works because the
        // front row holds that very value.
        if (a.x * b.y - a.y * b.x < 0) seen[count++] = {centre + out, right, up, glm::normalize(out), out == -z};
    }
    const std::span sides(seen, static_cast<std::size_t>(count));
    // All outlines go down before any colour; otherwise the ink of one side, which reaches past
    // its edge, would cover its neighbour.
    for (const BoxSide& side : sides) side.Fill(canvas, view, outline, ink);
    for (const BoxSide& side : sides) {
        const Color shade = ShadeOfSide(Paint.Tint, side.Normal);
        // A slightly inked fill first, then the plain shade further in, which leaves a darker band
        // along the edge.
        side.Fill(canvas, view, -seam, Color::Mix(shade, ink, 0.16f));
        side.Fill(canvas, view, -rim, shade);
        // The picture's width follows from its height: 200 by 100 on a side with half a height of
        // 0.5 reaches 1 to the left and right, even past the side's edges.
        if (!side.IsFront || !Front) continue;
        // As high as the side, and in its own shape.
        const Vec3 right = glm::normalize(side.Right) * glm::length(side.Up) * Front->Size.x / Front->Size.y;
        const auto corner = [&](float a, float b) { return view.ToPixels(side.Middle + right * a + side.Up * b); };
        canvas.Draw(*Front, {corner(-1, 1), corner(1, 1), corner(1, -1), corner(-1, -1)});
    }
}

void DepthOrder::OnFrame(float /*delta*/) {
    constexpr float ordersPerUnit = 1000;
    const Ref<Camera> camera = Camera::Main();
    const Ref<ShootBall::ShootBallMapTool> map = ShootBall::ShootBallMapTool::Instance;
    if (!camera || !map) return;
    // Collected once and then kept, so a renderer added to the object later is not ordered.
    if (_renderers.empty()) Object().CollectInChildren(_renderers);
    const Vec3 place = Object().Position();
    // Both must hold: lower than the map's place and further along z. An object above that height
    // stays in front, however far away it is.
    const bool isBehind = place.y < map->MapPos.y && place.z > map->MapPos.z;
    for (const Ref<SceneRenderer>& renderer : _renderers) {
        renderer->SortingLayer = isBehind ? Constant::SortLayer::Default : Constant::SortLayer::DropItem;
        // Nearer means higher: at 12 units the order is -12000, at 12.5 it is -12500. This
        // replaces the layer and order that MakeSolid set.
        renderer->Order = -static_cast<int>(glm::distance(place, camera->Object().Position()) * ordersPerUnit);
    }
}

void Sway::Play() {
    // The middle is taken anew at each Play; until the first one it is empty and the steps do
    // nothing.
    _middle = Object().Position();
    _time = 0;
    SetEnabled(true);
}

void Sway::OnFixedStep() {
    if (!_middle || Define::GamePause()) return;
    _time += Time::FixedDelta;
    // With a Reach of 2 and 4 Seconds it stands at +2 after one second and at -2 after three. Time
    // does not advance during a pause, so the swing goes on from where it stopped.
    const float aside = Reach * std::sin(2 * std::numbers::pi_v<float> * _time / Seconds);
    // Moved through the body, since the RigidBody would overwrite a place set on the object. The
    // body must have entered, or Body throws.
    Object().Get<RigidBody>()->Body().SetPosition(*_middle + Vec3(aside, 0, 0));
}

void CubeMono::OnCreate() {
    meshRenderer = Object().Get<SolidRenderer>();
    ListenToFrames();
}

void CubeMono::Birth() {
    // Puts back the cube's own face and colour, whatever the renderer was given in the meantime.
    meshRenderer->Front = MyMaterial;
    ChangeColor();
}

void CubeMono::SetColor(Engine::Color color) {
    // The alpha is always 1, whatever the given colour has.
    Color = {color.R, color.G, color.B, 1};
    ChangeColor();
}

void CubeMono::OnFrame(float /*delta*/) {
    constexpr float dwindling = 3; // over the last of its fall, so that it does not vanish at a stroke
    // Full size down to a height of -2, half at -3.5 and nothing from -5 on. It is set at every
    // frame, so another scale given to the object does not last.
    Object().SetLocalScale(std::clamp((Object().Position().y - FallenHeight) / dwindling, 0.f, 1.f));
}

} // namespace Morvell
