#pragma once
// The things of a scene: a tree of named objects with a place and components.
//
// Objects live until Destroy, which takes effect at the end of the frame together with their children and components;
// their callbacks stop at once.
// Hold them as Ref<SceneObject>. A scene load destroys everything but what KeepAcrossScenes has marked.

#include "engine/base/Math.h"
#include "engine/base/Ref.h"

#include <glm/fwd.hpp>

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class SceneObject;

/// A piece of behaviour or appearance on a scene object. Override what is needed; frames and fixed steps come only to
/// components that ask for them in OnCreate. An error in a callback is logged and ends that callback only.
class SceneComponent : public RefTarget {
public:
    SceneObject& Object() const { return *_object; }
    bool IsEnabled() const { return _isEnabled; }
    void SetEnabled(bool isEnabled);
    /// Enabled, on an object that is active with all its parents.
    bool IsRunning() const;

    virtual void OnCreate() {}
    /// Before its first frame.
    virtual void OnStart() {}
    virtual void OnFrame(float /*delta*/) {}
    virtual void OnFixedStep() {}
    /// IsRunning has changed: it was switched itself, or its object or a parent was.
    virtual void OnEnabledChanged() {}
    virtual void OnPause(bool /*isPaused*/) {}
    virtual void OnQuit() {}
    virtual void OnDestroy() {}

protected:
    void ListenToFrames();
    void ListenToFixedSteps();

private:
    friend class SceneObject;
    friend class SceneWorld;
    SceneObject* _object = nullptr;
    bool _isEnabled = true;
    bool _hasStarted = false;
    bool _hearsFrames = false, _hearsSteps = false;
};

class SceneObject final : public RefTarget {
public:
    ~SceneObject() override;
    static Ref<SceneObject> Create(std::string name, Ref<SceneObject> parent = nullptr);
    /// The first active object of this name, from the roots downwards.
    static Ref<SceneObject> FindInScene(std::string_view name);
    void Destroy();
    bool IsDestroyed() const { return _isDestroyed; }
    /// It stays, with all its children, when another scene is loaded.
    void KeepAcrossScenes();

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    /// A number that no other object of this run has.
    std::int64_t HashCode() const { return _hashCode; }

    Ref<SceneObject> Parent() const { return _parent; }
    /// Without `keepWorldPlace` the local position, rotation and scale stay as they are.
    void SetParent(Ref<SceneObject> parent, bool keepWorldPlace = true);
    int ChildCount() const { return static_cast<int>(_children.size()); }
    Ref<SceneObject> Child(int index) const;
    /// A direct child by name, or a path such as "HeroRoot/ShotPoint"; none when missing.
    Ref<SceneObject> FindChild(std::string_view path) const;
    /// The first descendant of this name, depth first.
    Ref<SceneObject> FindDeep(std::string_view name) const;

    bool IsActive() const { return _isActive; }
    bool IsActiveInScene() const;
    /// Switching an object off ends the routines of everything in it.
    void SetActive(bool isActive);
    int Layer() const { return _layer; }
    void SetLayer(int layer, bool withChildren = false);
    const std::string& Tag() const { return _tag; }
    void SetTag(std::string tag) { _tag = std::move(tag); }

    // Place. Rotations are Euler angles in degrees.
    Vec3 LocalPosition() const { return _position; }
    void SetLocalPosition(Vec3 position);
    Vec3 LocalRotation() const { return _rotation; }
    void SetLocalRotation(Vec3 degrees);
    Vec3 LocalScale() const { return _scale; }
    void SetLocalScale(Vec3 scale);
    void SetLocalScale(float scale) { SetLocalScale(Vec3(scale)); }
    Vec3 Position() const;
    void SetPosition(Vec3 position);
    const glm::mat4& WorldMatrix() const;
    Vec3 Up() const;
    Vec3 Forward() const;
    /// Turns the object about the viewing axis until its up axis points along `direction`.
    void SetUp(Vec2 direction);

    template <class T, class... Args>
    Ref<T> Add(Args&&... args) {
        auto component = std::make_unique<T>(std::forward<Args>(args)...);
        T* added = component.get();
        Attach(std::move(component));
        return added;
    }
    template <class T>
    Ref<T> Get() const {
        for (const auto& component : _components)
            if (auto* found = dynamic_cast<T*>(component.get())) return found;
        return nullptr;
    }
    /// On this object or, depth first, on a descendant.
    template <class T>
    Ref<T> GetInChildren() const {
        if (Ref<T> found = Get<T>()) return found;
        for (SceneObject* child : _children)
            if (Ref<T> found = child->GetInChildren<T>()) return found;
        return nullptr;
    }
    template <class T>
    void CollectInChildren(std::vector<Ref<T>>& found) const {
        for (const auto& component : _components)
            if (auto* match = dynamic_cast<T*>(component.get())) found.push_back(match);
        for (SceneObject* child : _children) child->CollectInChildren<T>(found);
    }

private:
    friend class SceneWorld;
    explicit SceneObject(std::string name);
    void Attach(std::unique_ptr<SceneComponent> component);
    void MarkMoved();
    void PlaceInWorld(const glm::mat4& world);
    std::vector<SceneObject*>& Siblings();
    void RunningChanged(bool isRunning);

    std::string _name;
    std::string _tag;
    std::int64_t _hashCode = 0;
    SceneObject* _parent = nullptr;
    std::vector<SceneObject*> _children;
    std::vector<std::unique_ptr<SceneComponent>> _components;
    Vec3 _position{0}, _rotation{0}, _scale{1};
    std::unique_ptr<glm::mat4> _world; ///< known unless it has moved
    mutable bool _isMoved = true;
    bool _isActive = true;
    bool _isKept = false;
    bool _isDestroyed = false;
    bool _hasEnded = false; ///< its components had their last callback
    int _layer = 0;
};

} // namespace Engine
