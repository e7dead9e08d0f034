#pragma once
// Components that need no words: a thing that spins, a thing that faces the camera.

#include "engine/draw/SceneTemplate.h"
#include "engine/scene/SceneObject.h"
#include "game/Engine.h"

namespace Morvell {

/// Spins its object about one of its own axes: coins and health bags that drop.
class Rotate : public SceneComponent {
public:
    enum class RotateAxis { X, Y, Z };
    RotateAxis Axis = RotateAxis::Z;
    float Speed = 100; ///< degrees per second
    void SetPause(bool isPaused) { _isPaused = isPaused; }

    /// In a template: <Rotate axis="Y" speed="180"/>.
    static void Make(SceneObject& object, const TemplateValues& values);

    void OnCreate() override { ListenToFrames(); }
    void OnFrame(float delta) override;

private:
    bool _isPaused = false;
};

/// Turns its object like the main camera.
class Billboard : public SceneComponent {
public:
    void OnCreate() override { ListenToFrames(); }
    void OnFrame(float delta) override;
};

} // namespace Morvell
