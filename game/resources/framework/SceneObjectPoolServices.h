#pragma once
// Scene objects for reuse, made from templates that the resource framework loads by name. An idle one waits, switched
// off, under a holder of its name until its pool releases it, and with it one use of its template.

#include "engine/scene/SceneObject.h"
#include "game/app/framework/Singleton.h"
#include "game/resources/framework/pools/ObjectPoolBase.h"

namespace Engine {
class SceneTemplate;
}

namespace Morvell {

/// For things of which there are few (they stay 10 s), some, or very many (both 60 s).
enum class SceneObjectPoolType { Less, Normal, Huge };

class SceneObjectEntry : public Framework::ObjectBase {
public:
    /// `isLoaded`: the template came from the resource service, and goes back to it.
    static std::unique_ptr<SceneObjectEntry> Create(std::string name, std::shared_ptr<SceneTemplate> baseGame,
                                                    bool isLoaded);
    std::shared_ptr<SceneTemplate> BaseGame;
    Ref<Engine::SceneObject> SceneObject() const { return *Target().As<Ref<Engine::SceneObject>>(); }
    void Clear() override;

private:
    void OnUnspawn() override;
    void Release(bool isShutdown) override;

    bool _isLoaded = false;
};

class SceneObjectPoolServices : public Singleton<SceneObjectPoolServices> {
public:
    using Object = Ref<SceneObject>;
    using enum SceneObjectPoolType;

    SceneObjectPoolServices();

    // Each gives none, logged, when there is no such template. Positions are in the world, angles in degrees.
    Object Spawn1(const std::string& name) { return ObjectOf(GetEntry(name, Less)); }
    Object Spawn1(const std::string& name, Vec3 pos, Vec3 angle, Object parent) {
        return ObjectOf(GetEntry(name, Less, pos, angle, parent));
    }
    Object Spawn10(const std::string& name) { return ObjectOf(GetEntry(name, Normal)); }
    Object Spawn10(const std::string& name, Vec3 pos, Object parent) { return Spawn10(name, pos, Vec3(0), parent); }
    Object Spawn10(const std::string& name, Vec3 pos, Vec3 angle, Object parent) {
        return ObjectOf(GetEntry(name, Normal, pos, angle, parent));
    }
    Object Spawn1000(const std::string& name) { return ObjectOf(GetEntry(name, Huge)); }
    /// Its place is local to the parent. A template that is given is used in place of the one of that name.
    Object SpawnMapItem(const std::string& name, Vec3 pos, Vec3 angle, Vec3 scale, Object parent,
                        std::shared_ptr<SceneTemplate> given = nullptr) {
        return ObjectOf(GetMapItemEntry(name, Huge, pos, angle, scale, parent, std::move(given)));
    }

    // Each throws when the object is not from that pool.
    void UnSpawn1(const Object& obj) { UnSpawn(obj, Less); }
    void UnSpawn10(const Object& obj) { UnSpawn(obj, Normal); }
    void UnSpawn1000(const Object& obj) { UnSpawn(obj, Huge); }
    void UnSpawnMapItem(const Object& obj) {
        if (obj) UnSpawn1000(obj);
    }
    void ReleasetMapItem() { GetPool(Huge)->ReleaseAllUnused(); }

    const Framework::IObjectPool<SceneObjectEntry>& GetPool(SceneObjectPoolType type) const;
    Object GetPoolTrans(const std::string& name);
    SceneObjectEntry* GetEntry(const std::string& name, SceneObjectPoolType type,
                               std::shared_ptr<SceneTemplate> given = nullptr);
    SceneObjectEntry* GetEntry(const std::string& name, SceneObjectPoolType type, Vec3 pos, Vec3 angle, Object parent);
    SceneObjectEntry* GetMapItemEntry(const std::string& name, SceneObjectPoolType type, Vec3 pos, Vec3 angle,
                                      Vec3 scale, Object parent, std::shared_ptr<SceneTemplate> given);

private:
    static Object ObjectOf(const SceneObjectEntry* entry) { return entry ? entry->SceneObject() : nullptr; }
    void UnSpawn(const Object& obj, SceneObjectPoolType type);

    Framework::IObjectPool<SceneObjectEntry> _objectPool1, _objectPool10, _objectPool1000;
    std::unordered_map<std::string, Object> _poolTrans;
    Object _pool;
};

} // namespace Morvell
