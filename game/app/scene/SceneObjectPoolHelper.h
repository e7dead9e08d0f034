#pragma once
// Named pools of scene objects: effects, drops and other things that come and go. An object bears its pool's name, so
// that it finds its way back alone.
//
//     pools.AddPool("slime@monster_1", [template] { return template->Instantiate(); });
//     Ref<SceneObject> slime = pools.Pop("slime@monster_1", position);
//     pools.Push(slime);

#include "engine/scene/SceneObject.h"
#include "game/app/framework/Singleton.h"

#include <functional>
#include <map>
#include <memory>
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
    bool TryPop(Ref<SceneObject>& object) { return bool(object = Pop()); }
    void Push(const Ref<SceneObject>& object);
    int GetChildCount() const { return static_cast<int>(_idle.size()); }
    /// The end of the pool: destroys its idle objects one a frame. Those in use stay.
    void StartClearPool();

private:
    std::string _poolName;
    Maker _make;
    Ref<SceneObject> _holder; ///< idle objects lie below it
    std::vector<Ref<SceneObject>> _idle;
};

class SceneObjectPoolHelper : public Singleton<SceneObjectPoolHelper> {
public:
    /// The first pool of a name stays. With `isOwn` it is not known here: the caller gets it.
    std::unique_ptr<SceneObjectPool> AddPool(const std::string& poolName, SceneObjectPool::Maker make,
                                             bool isOwn = false);
    bool HasPool(const std::string& poolName) const { return _pools.contains(poolName); }

    /// None when there is no such pool.
    Ref<SceneObject> Pop(const std::string& poolName);
    Ref<SceneObject> Pop(const std::string& poolName, Vec3 position, Vec3 eulerAngles = Vec3(0),
                         Ref<SceneObject> parent = nullptr);
    bool TryPop(const std::string& poolName, Ref<SceneObject>& object) { return bool(object = Pop(poolName)); }
    /// An object whose pool is gone is destroyed.
    void Push(const Ref<SceneObject>& object);
    int GetPoolChildCount(const std::string& poolName) const;

    /// Forgets the pool at once, and clears it.
    void ClearPool(const std::string& poolName);
    void ClearAll();

private:
    std::map<std::string, SceneObjectPool> _pools;
};

} // namespace Morvell
