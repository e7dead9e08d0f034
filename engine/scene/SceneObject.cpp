/*
 * Keeps the tree of scene objects and what follows from it: which components run and where each
 * object is in the world. Place setters only mark a subtree as moved, and WorldMatrix recomputes
 * on the next read, parents first. Switching or moving an object in the tree ends in
 * RunningChanged, which stops routines, queues components that have not started and tells the
 * enabled ones. The queues and the list of roots are shared with SceneWorld, which starts
 * components and deletes objects; Destroy itself only marks and queues.
 */
#include "engine/scene/SceneObject.h"

#include "engine/base/Routine.h"
#include "engine/scene/SceneWorldState.h"

#define GLM_ENABLE_EXPERIMENTAL
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtx/euler_angles.hpp>

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {
/// Turns about z first, then x, then y.
glm::mat4 Placement(Vec3 position, Vec3 degrees, Vec3 scale) {
    const Vec3 angles = glm::radians(degrees);
    glm::mat4 matrix = glm::eulerAngleYXZ(angles.y, angles.x, angles.z);
    // Scaling the columns is the same as multiplying by a scale matrix on the right, so the scale
    // acts along the object's own axes, before the turn.
    for (int i = 0; i < 3; ++i) matrix[i] *= scale[i];
    matrix[3] = glm::vec4(position, 1);
    return matrix;
}

// The determinant of the upper 3x3 part is the volume scale: a uniform scale of 0.001 gives 1e-9
// and passes, while a 0 on one axis gives 0 and does not.
bool HasInverse(const glm::mat4& matrix) { return std::abs(glm::determinant(glm::mat3(matrix))) > 1e-15f; }

/// Things that pop in begin with the scale 0 and have no direction of their own.
Vec3 Direction(Vec3 axis, Vec3 resting) {
    const float length = glm::length(axis);
    return length > 0 ? axis / length : resting;
}
} // namespace

// ---- Components

void SceneComponent::SetEnabled(bool isEnabled) {
    if (_isEnabled == isEnabled) return;
    _isEnabled = isEnabled;
    // On an inactive object only the flag changes; RunningChanged reads it when the object comes
    // on.
    if (!_object || !_object->IsActiveInScene()) return;
    // StartNew drops components that are not running, so one that was off at its turn has to be
    // queued again. Being queued twice does no harm, as StartNew skips what has started.
    if (isEnabled && !_hasStarted) SceneWorld::Get().New.push_back(this);
    Guarded([this] { OnEnabledChanged(); });
}

bool SceneComponent::IsRunning() const { return _isEnabled && _object->IsActiveInScene(); }

void SceneComponent::ListenToFrames() {
    // The flag keeps a component from being listed twice, which would give it two OnFrame calls a
    // frame. It leaves the list only when its object is freed.
    if (!std::exchange(_hearsFrames, true)) SceneWorld::Get().HearFrames.push_back(this);
}

void SceneComponent::ListenToFixedSteps() {
    if (!std::exchange(_hearsSteps, true)) SceneWorld::Get().HearSteps.push_back(this);
}

// ---- Life

SceneObject::SceneObject(std::string name) : _name(std::move(name)), _world(std::make_unique<glm::mat4>(1)) {}
SceneObject::~SceneObject() = default;

Ref<SceneObject> SceneObject::Create(std::string name, Ref<SceneObject> parent) {
    SceneWorld::State& world = SceneWorld::Get();
    auto* object = new SceneObject(std::move(name));
    object->_hashCode = ++world.LastHashCode;
    // Has to come before Siblings(), which picks the parent's children or the roots by this field.
    object->_parent = parent.Get();
    object->Siblings().push_back(object);
    ++world.ObjectCount;
    return object;
}

Ref<SceneObject> SceneObject::FindInScene(std::string_view name) {
    const std::vector<SceneObject*>& roots = SceneWorld::Get().Roots;
    const auto isMeant = [name](const SceneObject* object) { return object->_name == name && object->IsActiveInScene(); };
    // All roots are compared before anything below them. After that each root is searched to the
    // bottom in turn, and at each level the direct children are compared before their own
    // children.
    const auto root = std::ranges::find_if(roots, isMeant);
    if (root != roots.end()) return *root;
    const auto search = [&](const auto& self, const SceneObject& parent) -> SceneObject* {
        // Nothing below an inactive or destroyed object can be active, so the whole branch is left
        // out.
        if (!parent._isActive || parent._isDestroyed) return nullptr;
        const auto child = std::ranges::find_if(parent._children, isMeant);
        if (child != parent._children.end()) return *child;
        for (const SceneObject* next : parent._children)
            if (SceneObject* found = self(self, *next)) return found;
        return nullptr;
    };
    for (const SceneObject* object : roots)
        if (SceneObject* found = search(search, *object)) return found;
    return nullptr;
}

void SceneObject::Destroy() {
    if (_isDestroyed) return;
    // The whole family is marked now, so IsDestroyed is true for children at once, though they are
    // deleted only in FreeDoomed.
    SceneWorld::State::ForEach(*this, [](SceneObject& object) { object._isDestroyed = true; });
    SceneWorld::Get().Doomed.push_back(this);
}

void SceneObject::KeepAcrossScenes() { _isKept = true; }

void SceneObject::Attach(std::unique_ptr<SceneComponent> component) {
    SceneComponent& added = *component;
    // Set before OnCreate, which may already use Object(). OnStart comes later, from the queue,
    // even if OnCreate fails.
    added._object = this;
    _components.push_back(std::move(component));
    SceneWorld::Get().New.push_back(&added);
    Guarded([&] { added.OnCreate(); });
}

// ---- Tree

std::vector<SceneObject*>& SceneObject::Siblings() { return _parent ? _parent->_children : SceneWorld::Get().Roots; }

void SceneObject::SetParent(Ref<SceneObject> parent, bool keepWorldPlace) {
    if (_isDestroyed || parent == _parent) return;
    // Walks from the new parent up to its root. Meeting this object there means the move would
    // close a circle, and every walk up the tree would then run forever.
    for (const SceneObject* above = parent.Get(); above; above = above->_parent)
        if (above == this) throw Error("\"" + _name + "\" cannot be put into itself");
    const bool wasActive = IsActiveInScene();
    // A copy, because WorldMatrix returns a reference to the cached matrix, which is recomputed
    // under the new parent.
    const glm::mat4 place = WorldMatrix();
    // Must run while _parent is still the old one, or the object would be sought in the wrong list
    // and stay in the old one.
    std::erase(Siblings(), this);
    _parent = parent.Get();
    Siblings().push_back(this);
    MarkMoved();
    if (keepWorldPlace) PlaceInWorld(place);
    if (IsActiveInScene() != wasActive) RunningChanged(!wasActive);
}

Ref<SceneObject> SceneObject::Child(int index) const {
    return index >= 0 && index < ChildCount() ? _children[static_cast<std::size_t>(index)] : nullptr;
}

// "HeroRoot/ShotPoint" splits at 8 into "HeroRoot" and the rest from 9 on. If several children
// share the first name, the next one is tried when the rest is not found below the first. Inactive
// objects are found too.
Ref<SceneObject> SceneObject::FindChild(std::string_view path) const {
    const std::size_t end = path.find('/');
    for (SceneObject* child : _children) {
        if (child->_name != path.substr(0, end)) continue;
        if (end == path.npos) return child;
        if (Ref<SceneObject> found = child->FindChild(path.substr(end + 1))) return found;
    }
    return nullptr;
}

Ref<SceneObject> SceneObject::FindDeep(std::string_view name) const {
    for (SceneObject* child : _children) {
        if (child->_name == name) return child;
        if (Ref<SceneObject> found = child->FindDeep(name)) return found;
    }
    return nullptr;
}

bool SceneObject::IsActiveInScene() const {
    for (const SceneObject* object = this; object; object = object->_parent)
        if (!object->_isActive || object->_isDestroyed) return false;
    return true;
}

void SceneObject::SetActive(bool isActive) {
    if (_isActive == isActive) return;
    // The state is compared with all parents in mind: below an inactive parent only the flag
    // changes and no component is told.
    const bool wasActive = IsActiveInScene();
    _isActive = isActive;
    if (IsActiveInScene() != wasActive) RunningChanged(isActive);
}

/// Tells all components that have begun or ceased to run with this object.
void SceneObject::RunningChanged(bool isRunning) {
    // Collected before the first callback, since callbacks may change the tree that is being
    // walked.
    std::vector<Ref<SceneComponent>> components;
    const auto collect = [&](const auto& self, SceneObject& object) -> void {
        if (!isRunning) StopRoutines(&object);
        for (const auto& component : object._components) {
            if (!isRunning) StopRoutines(component.get());
            // Disabled components are queued as well; StartNew drops them, and SetEnabled queues
            // them again.
            if (isRunning && !component->_hasStarted) SceneWorld::Get().New.push_back(component.get());
            if (component->_isEnabled) components.push_back(component.get());
        }
        // A child that is switched off itself was not running before and is not now, so its branch
        // has nothing to hear.
        for (SceneObject* child : object._children)
            if (child->_isActive) self(self, *child);
    };
    collect(collect, *this);
    // An earlier callback may have destroyed a component or switched it back, so its state is
    // checked again just before the call.
    for (const Ref<SceneComponent>& component : components)
        if (component && component->IsRunning() == isRunning) Guarded([&] { component->OnEnabledChanged(); });
}

void SceneObject::SetLayer(int layer, bool withChildren) {
    _layer = layer;
    if (!withChildren) return;
    for (SceneObject* child : _children) child->SetLayer(layer, true);
}

// ---- Place

void SceneObject::MarkMoved() {
    // This holds because a child's matrix is computed only after its parent's, so no unmarked
    // object lies below a marked one. Clearing _isMoved anywhere but in WorldMatrix would break it
    // and leave stale matrices.
    if (_isMoved) return; // then everything below is marked as well
    _isMoved = true;
    for (SceneObject* child : _children) child->MarkMoved();
}

const glm::mat4& SceneObject::WorldMatrix() const {
    if (_isMoved) {
        const glm::mat4 own = Placement(_position, _rotation, _scale);
        *_world = _parent ? _parent->WorldMatrix() * own : own;
        _isMoved = false;
    }
    return *_world;
}

void SceneObject::SetLocalPosition(Vec3 position) {
    _position = position;
    MarkMoved();
}

void SceneObject::SetLocalRotation(Vec3 degrees) {
    _rotation = degrees;
    MarkMoved();
}

void SceneObject::SetLocalScale(Vec3 scale) {
    _scale = scale;
    MarkMoved();
}

Vec3 SceneObject::Position() const { return WorldMatrix()[3]; }

void SceneObject::SetPosition(Vec3 position) {
    if (_parent) {
        const glm::mat4& above = _parent->WorldMatrix();
        // For a parent at (10, 0, 0) with scale 2, the world position (14, 0, 0) becomes the local
        // (2, 0, 0). A parent scaled to 0 has no inverse; then the plain distance to it is used,
        // here (4, 0, 0).
        if (HasInverse(above)) position = glm::inverse(above) * glm::vec4(position, 1);
        else position -= Vec3(above[3]);
    }
    SetLocalPosition(position);
}

/// Finds the local values that put the object at this place in the world.
void SceneObject::PlaceInWorld(const glm::mat4& world) {
    glm::mat4 local = world;
    if (_parent) {
        const glm::mat4& above = _parent->WorldMatrix();
        // Without an inverse no rotation or scale can be worked out, so the local ones stay and
        // only the position is carried over.
        if (!HasInverse(above) || !HasInverse(world)) return SetPosition(world[3]);
        local = glm::inverse(above) * world;
    }
    _position = local[3];
    if (HasInverse(local)) {
        // Each column is an axis of the object, and its length is the scale on that axis.
        for (int i = 0; i < 3; ++i) _scale[i] = glm::length(Vec3(local[i]));
        // A negative determinant means mirrored, which no rotation can express, so the mirroring
        // goes to x. An object mirrored on y comes back with a negative x scale and other angles
        // but the same matrix.
        if (glm::determinant(glm::mat3(local)) < 0) _scale.x = -_scale.x;
        // Leaves a pure rotation, which the angle extraction needs. Under an unevenly scaled
        // parent the axes may be skewed; position, rotation and scale then only come near the old
        // place.
        for (int i = 0; i < 3; ++i) local[i] /= _scale[i];
        Vec3 angles{0};
        glm::extractEulerAngleYXZ(local, angles.y, angles.x, angles.z);
        _rotation = glm::degrees(angles);
    }
    MarkMoved();
}

Vec3 SceneObject::Up() const { return Direction(WorldMatrix()[1], {0, 1, 0}); }
Vec3 SceneObject::Forward() const { return Direction(WorldMatrix()[2], {0, 0, 1}); }

void SceneObject::SetUp(Vec2 direction) {
    if (direction == Vec2(0)) return;
    // The angle about z that turns (0, 1) to `up`: (1, 0) gives -90 and (-1, 0) gives 90.
    const auto angleOf = [](Vec2 up) { return glm::degrees(std::atan2(-up.x, up.y)); };
    // The parent's own turn is taken off: below a parent turned by 30, pointing to (0, 1) needs a
    // local angle of -30.
    const float above = _parent ? angleOf(_parent->WorldMatrix()[1]) : 0;
    SetLocalRotation({_rotation.x, _rotation.y, angleOf(direction) - above});
}

} // namespace Engine
