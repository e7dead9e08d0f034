/*
 * Keeps a box in BattlePhysics in step with a scene object. Switching the component on only lists
 * it in _running; the box itself is made by the first Follow, which later moves, resizes or
 * replaces it. Switching off or destroying goes through Leave, which removes the box and both
 * registrations.
 */
#include "game/battle/board/Collider2D.h"

#include "engine/draw/SceneTemplate.h"
#include "game/battle/board/BattlePhysics.h"

#include <glm/common.hpp>

namespace Morvell {

void Collider2D::RegisterKind() {
    SceneTemplate::RegisterKind("Collider", [](SceneObject& object, const TemplateValues& values) {
        const bool isTrigger = values.Text("trigger") == "true";
        const Ref<Collider2D> collider = object.Add<Collider2D>(values.Point("size", Vec2(1)), isTrigger);
        collider->Offset = values.Point("offset");
        collider->SetEnabled(values.Text("enabled") != "false");
    });
}

Vec2 Collider2D::Centre() const { return Vec2(Object().Position()) + Offset; }

Vec2 Collider2D::ClosestPoint(Vec2 point) const {
    return glm::clamp(point, Centre() - Size / 2.f, Centre() + Size / 2.f);
}

void Collider2D::OnCreate() { OnEnabledChanged(); }

void Collider2D::OnEnabledChanged() {
    if (!IsRunning()) return Leave();
    // Already listed; a second entry in _running would make it follow twice.
    if (_physics) return;
    _physics = &BattlePhysics::Instance();
    _physics->_running.push_back(this);
}

void Collider2D::OnDestroy() { Leave(); }

// Must run only while _physics is set. A changed layer needs a new box, since the layer is given
// when the box is added; IsTrigger is likewise read only then. Place and size are updated in the
// existing box.
void Collider2D::Follow() {
    Physics2D& world = _physics->_world;
    const Vec2 centre = Centre();
    if (!_id || _layer != Object().Layer()) {
        world.Remove(_id);
        _physics->_byId.erase(_id.Value);
        _layer = Object().Layer();
        _id = world.AddBox(centre, Size, {.Object = Object().HashCode(), .Layer = _layer, .IsTrigger = IsTrigger});
        _physics->_byId[_id.Value] = this;
    } else if (centre != _centre || Size != _size) {
        world.MoveTo(_id, centre);
        world.SetSize(_id, Size);
    }
    _centre = centre, _size = Size;
}

// May be called repeatedly: without _physics it only resets the empty id.
void Collider2D::Leave() {
    if (_physics) {
        _physics->_world.Remove(_id);
        _physics->_byId.erase(_id.Value);
        std::erase(_physics->_running, this);
    }
    _physics = nullptr;
    _id = {};
}

} // namespace Morvell
