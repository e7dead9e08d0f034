/*
 * Keeps track of the living cameras and converts between world points and screen pixels. Both
 * directions share one scale, PixelsAtDepth, so a point sent to the screen and back at its own
 * depth returns to its place. Cameras enter the shared list on creation and must leave it on
 * destruction, since it holds plain pointers.
 */
#include "engine/scene/Camera.h"

#include "engine/scene/Device.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {
constexpr float NearestDepth = 0.01f; // what lies behind a camera with perspective is shown as if just before it
std::vector<Camera*> Created;
} // namespace

void Camera::OnCreate() { Created.push_back(this); }
void Camera::OnDestroy() { std::erase(Created, this); }

const std::vector<Camera*>& Camera::All() {
    // One list serves all calls: the next call refills it, so the returned reference must not be
    // kept.
    static std::vector<Camera*> running;
    running.clear();
    for (const bool hasTarget : {true, false})
        for (Camera* camera : Created)
            if (camera->IsRunning() && (camera->_target != nullptr) == hasTarget) running.push_back(camera);
    return running;
}

Ref<Camera> Camera::Main() {
    for (Camera* camera : Created)
        if (!camera->_target && camera->IsRunning()) return camera;
    return nullptr;
}

Vec2 Camera::ViewSize() const { return _target ? _targetSize : Device::ScreenSize(); }

Vec3 Camera::ToView(Vec3 point) const {
    const Vec3 way = point - Object().Position(), up = Object().Up(), forward = Object().Forward();
    // The cross product points right: up along y and forward along z give x.
    return {glm::dot(way, glm::cross(up, forward)), glm::dot(way, up), glm::dot(way, forward)};
}

float Camera::PixelsAtDepth(float depth) const {
    // With a height of 1624, an orthographic size of 7 gives 812 / 7 = 116 pixels a unit at any
    // depth; a field of view of 60 degrees gives about 141 at depth 10.
    const float halfHeight =
        IsOrthographic ? OrthographicSize : std::tan(glm::radians(FieldOfView) / 2) * std::max(depth, NearestDepth);
    return ViewSize().y / 2 / std::max(halfHeight, 1e-6f);
}

float Camera::PixelsPerUnit(Vec3 point) const { return PixelsAtDepth(ToView(point).z); }

Vec2 Camera::WorldToScreen(Vec3 point) const {
    const Vec3 view = ToView(point);
    return ViewSize() / 2.f + Vec2(view.x, -view.y) * PixelsAtDepth(view.z);
}

Vec3 Camera::ScreenToWorld(Vec2 point, float depth) const {
    const Vec2 fromCentre = (point - ViewSize() / 2.f) / PixelsAtDepth(depth);
    const Vec3 up = Object().Up(), forward = Object().Forward();
    return Object().Position() + glm::cross(up, forward) * fromCentre.x - up * fromCentre.y + forward * depth;
}

} // namespace Engine
