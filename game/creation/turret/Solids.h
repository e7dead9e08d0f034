#pragma once
// The components of the turret game's models; their attributes stand in docs/ASSETS.md.

#include "engine/draw/SceneRenderer.h"
#include "engine/physics/Physics3D.h"
#include "game/Engine.h"

namespace Morvell {

void RegisterSolidKinds();

/// Moves its object as a body of the turret game's world, from Enter until the object is switched off.
class RigidBody : public SceneComponent {
public:
    explicit RigidBody(BodyShape3D shape) : Shape(shape) {}
    const BodyShape3D Shape;

    /// At its object's place, at rest.
    void Enter();
    Body3D& Body() const;
    /// The object is drawn a little behind this.
    Vec3 Position() const { return _body ? _body->Position() : Object().Position(); }
    /// Freezes it and keeps its velocity, or gives that back.
    void SetSleep(bool isSleep);

    void OnCreate() override;
    void OnFixedStep() override;
    void OnFrame(float delta) override;
    void OnEnabledChanged() override;

private:
    struct Pose {
        Vec3 Place{0};
        glm::quat Turn{1, 0, 0, 0};
    };
    std::unique_ptr<Body3D> _body;
    Pose _before, _now;
    Vec3 _velocity{0};
};

/// A shaded box with an outline, in the colour of its tint.
class SolidRenderer : public SceneRenderer {
public:
    Vec3 Size{1};
    std::shared_ptr<const Engine::Picture> Front;
    void Draw(Canvas& canvas, const SceneView& view) override;
};

/// Nothing is drawn with a depth: what moves takes its place before or behind the carrier, and among its like by its
/// distance from the eye.
class DepthOrder : public SceneComponent {
public:
    void OnCreate() override { ListenToFrames(); }
    void OnFrame(float delta) override;

private:
    std::vector<Ref<SceneRenderer>> _renderers;
};

/// Swings its object from side to side, about the place where it starts.
class Sway : public SceneComponent {
public:
    float Reach = 0, Seconds = 1;
    void Play();
    void OnCreate() override { ListenToFixedSteps(); }
    void OnFixedStep() override;

private:
    std::optional<Vec3> _middle;
    float _time = 0;
};

enum class CubeType { FangKuai, SanJiaoZhui, YuanZhu, YuanZhui };

/// Marks the root of a group of cubes.
class CubeGroupMono : public SceneComponent {};

/// The looks of a loose cube, whose object has its SolidRenderer already.
class CubeMono : public SceneComponent {
public:
    static constexpr float FallenHeight = -5;
    CubeType MyCubeType = CubeType::FangKuai;
    std::shared_ptr<const Picture> MyMaterial; ///< its face
    Engine::Color Color;

    void Birth();
    void SetColor(Engine::Color color);
    void ChangeColor() { meshRenderer->Paint.Tint = Color; }
    void OnCreate() override;
    void OnFrame(float delta) override;

private:
    Ref<SolidRenderer> meshRenderer;
};

} // namespace Morvell
