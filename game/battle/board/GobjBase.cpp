/*
 * Passes the common operations of a battle object on to its scene object. GObj must be set before
 * they are called, except for Destroy, which accepts an empty one.
 */
#include "game/battle/board/GobjBase.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include <cmath>

namespace Morvell {

void GobjBase::SetActive(bool show) { GObj->SetActive(show); }

GobjBase& GobjBase::SetPos(Vec3 pos) {
    GObj->SetPosition(pos);
    return *this;
}

// Needs no unit length, because both angles come from ratios; roll stays 0. For example {1, 0, 0}
// gives yaw 90, and {0, 1, 0} gives pitch -90.
GobjBase& GobjBase::SetDir(Vec3 dir) {
    const float pitch = std::atan2(-dir.y, glm::length(Vec2(dir.x, dir.z))), yaw = std::atan2(dir.x, dir.z);
    GObj->SetLocalRotation(glm::degrees(Vec3(pitch, yaw, 0)));
    return *this;
}

GobjBase& GobjBase::SetLocalPos(Vec3 pos) {
    GObj->SetLocalPosition(pos);
    return *this;
}

GobjBase& GobjBase::SetParent(const Ref<SceneObject>& parent, bool localPosClear) {
    GObj->SetParent(parent);
    if (localPosClear) GObj->SetLocalPosition(Vec3(0));
    return *this;
}

void GobjBase::ForceRecycle() { SetActive(false); }

void GobjBase::Destroy() {
    if (GObj) GObj->Destroy();
}

void GobjBase::SetLayer(int layer, bool recursively) { GObj->SetLayer(layer, recursively); }

void GobjBase::ChangeAngel(Vec3 angle) {
    if (RotatePoint) RotatePoint->SetLocalRotation(angle);
}

} // namespace Morvell
