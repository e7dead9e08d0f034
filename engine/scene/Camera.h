#pragma once
// A view of the scene. Screen points are pixels with the origin at the top left and y down, like UI and touches.

#include "engine/scene/SceneObject.h"

namespace Engine {

class RenderTarget;

class Camera : public SceneComponent {
public:
    /// The camera that draws to the screen; none before a scene has one.
    static Ref<Camera> Main();
    /// All running cameras, those with a target first.
    static const std::vector<Camera*>& All();

    bool IsOrthographic = true;
    float OrthographicSize = 7; ///< half of the visible height in world units
    float FieldOfView = 60;     ///< degrees, vertical
    std::uint32_t Layers = ~0u; ///< the object layers that it shows
    Color Background{0, 0, 0, 0};

    /// Draws into a picture instead of the screen.
    template <class Target>
    void SetTarget(std::shared_ptr<Target> target) {
        _targetSize = target ? target->Size() : Vec2(0);
        _target = std::move(target);
    }
    void SetTarget(std::nullptr_t) { _target = nullptr; }
    const std::shared_ptr<RenderTarget>& Target() const { return _target; }

    Vec2 WorldToScreen(Vec3 point) const;
    /// The world point at `depth` world units in front of the camera.
    Vec3 ScreenToWorld(Vec2 point, float depth) const;
    /// Pixels of one world unit at the depth of `point`.
    float PixelsPerUnit(Vec3 point) const;
    Vec2 ViewSize() const; ///< the target's or the screen's size in pixels

    void OnCreate() override;
    void OnDestroy() override;

private:
    /// A world point as steps to the right, up and away from the camera.
    Vec3 ToView(Vec3 point) const;
    float PixelsAtDepth(float depth) const;

    std::shared_ptr<RenderTarget> _target;
    Vec2 _targetSize{0};
};

} // namespace Engine
