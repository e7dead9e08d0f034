#pragma once
// Named pools of scene objects: effects, drops and other things that come and go. An object bears its pool's name, so
// that it finds its way back alone.
//
//     pools.AddPool("slime@monster_1", [template] { return template->Instantiate(); });
//     Ref<SceneObject> slime = pools.Pop("slime@monster_1", position);
//     pools.Push(slime);

#include "game/app/framework/Singleton.h"
#include "engine/scene/SceneObject.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Morvell {

class SceneObjectPool {
public:
    using Maker = std::function<Ref<SceneObject>()>;
    SceneObjectPool(std::string poolName, Maker make);

    /// An idle object or a new one, active.
    Ref<SceneObject> Pop();
    Ref<SceneObject> Pop(Vec3 position, Vec3 eulerAngles = Vec3(0), Ref<SceneObject> parent = nullptr);
    void Push(const Ref<SceneObject>& object);
    int GetChildCount() const { return static_cast<int>(_idle.size()); }

private:
    friend class SceneObjectPoolHelper;
    std::string _poolName;
    Maker _make;
    Ref<SceneObject> _holder; ///< idle objects lie below it
    std::vector<Ref<SceneObject>> _idle;
};

class SceneObjectPoolHelper : public Singleton<SceneObjectPoolHelper> {
public:
    /// The first pool of a name stays.
    void AddPool(const std::string& poolName, SceneObjectPool::Maker make);
    bool HasPool(const std::string& poolName) const { return _pools.contains(poolName); }

    /// None when there is no such pool.
    Ref<SceneObject> Pop(const std::string& poolName);
    Ref<SceneObject> Pop(const std::string& poolName, Vec3 position, Vec3 eulerAngles = Vec3(0),
                         Ref<SceneObject> parent = nullptr);
    /// An object whose pool is gone is destroyed.
    void Push(const Ref<SceneObject>& object);
    int GetPoolChildCount(const std::string& poolName) const;

    /// Forgets the pool at once and destroys its idle objects one a frame. Those in use stay.
    void ClearPool(const std::string& poolName);
    void ClearAll();

private:
    std::map<std::string, SceneObjectPool> _pools;
};

} // namespace Morvell
