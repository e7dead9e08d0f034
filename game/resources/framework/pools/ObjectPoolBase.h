#pragma once
// A pool of costly objects. Each lies in a record, which alone knows how to free it; the pool frees idle ones by its
// capacity, their age and their priority.
//
//     Texture* record = pool.Spawn("grass");
//     if (!record) record = pool.Register(Texture::Create("grass"), true).Get();
//     ...
//     pool->Unspawn(*record);

#include "engine/base/Ref.h"
#include "game/app/framework/ReferencePool.h"
#include "game/resources/framework/pools/AnyObject.h"
#include "game/resources/framework/utility/GameLinkedList.h"

#include <cfloat>
#include <chrono>
#include <climits>

namespace Morvell::Framework {

using Timestamp = std::chrono::system_clock::time_point;

/// A record. Its class takes it from the reference pool and initialises it; references to it end when it goes back.
class ObjectBase : public IReference, public Engine::RefTarget {
public:
    bool Locked = false; ///< it stays until its pool is shut down
    int Priority = 0;    ///< the lowest go first

    const std::string& Name() const { return _name; }
    const AnyObject& Target() const { return _target; }
    Timestamp LastUseTime() const { return _lastUseTime; }
    int SpawnCount() const { return _spawnCount; }
    bool IsInUse() const { return _spawnCount > 0; }

    /// False while it must not go, though it is idle.
    virtual bool CustomCanReleaseFlag() const { return true; }
    void Clear() override;

protected:
    void Initialize(std::string name, AnyObject target, bool locked = false, int priority = 0);
    virtual void OnSpawn() {}
    virtual void OnUnspawn() {}
    /// Frees the target.
    virtual void Release(bool isShutdown) = 0;

private:
    friend class ObjectPoolBase;
    std::string _name;
    AnyObject _target;
    Timestamp _lastUseTime;
    int _spawnCount = 0;
};

struct ObjectInfo {
    std::string Name;
    bool Locked, CustomCanReleaseFlag;
    int Priority;
    Timestamp LastUseTime;
    int SpawnCount;
    bool IsInUse() const { return SpawnCount > 0; }
};

inline constexpr int DefaultCapacity = INT_MAX;
inline constexpr float DefaultExpireTime = FLT_MAX; ///< never

struct PoolSettings {
    std::string Name;
    int Capacity = DefaultCapacity;
    float ExpireTime = DefaultExpireTime;     ///< seconds without use after which a record goes
    int Priority = 0;                         ///< among the pools
    std::optional<float> AutoReleaseInterval; ///< left out: the expire time
};

class ObjectPoolBase : public Engine::RefTarget {
public:
    using Objects = std::vector<ObjectBase*>;
    /// Leaves in the list the candidates that are to go, in their order. Those last used at `expireTime` or earlier
    /// have expired; it is 0 when nothing expires.
    using ReleaseObjectFilterCallback = std::function<void(Objects&, int toReleaseCount, Timestamp expireTime)>;
    static void DefaultReleaseObjectFilterCallback(Objects& candidateObjects, int toReleaseCount, Timestamp expireTime);

    /// With `allowMultiSpawn` all who ask for a name share its first record; without, a record has one holder.
    ObjectPoolBase(std::type_index objectType, bool allowMultiSpawn, const PoolSettings& settings);

    float AutoReleaseInterval; ///< real seconds from one release pass to the next
    int Priority;

    const TypeNamePair& Key() const { return _key; }
    const std::string& Name() const { return _key.Name; }
    std::string FullName() const { return _key.Text(); }
    std::type_index ObjectType() const { return _key.Type; }
    bool AllowMultiSpawn() const { return _allowMultiSpawn; }
    int Count() const { return _records.Count(); }
    int CanReleaseCount() const;
    int Capacity() const { return _capacity; }
    void SetCapacity(int capacity);
    float ExpireTime() const { return _expireTime; }
    void SetExpireTime(float seconds);
    std::vector<ObjectInfo> GetAllObjectInfos() const;

    /// `spawned`: the caller holds it already. An idle one may be gone again at once, when the pool is full.
    void Register(std::unique_ptr<ObjectBase> obj, bool spawned);
    bool CanSpawn(const std::string& name = "") const { return FindToSpawn(name) != nullptr; }
    ObjectBase* Spawn(const std::string& name = "");
    void Unspawn(const AnyObject& target);
    void Unspawn(const ObjectBase& obj) { Unspawn(obj.Target()); }
    void SetLocked(const AnyObject& target, bool locked) { Held(target).Locked = locked; }
    void SetPriority(const AnyObject& target, int priority) { Held(target).Priority = priority; }

    /// False when it is unknown or may not go.
    bool ReleaseObject(const AnyObject& target);
    bool ReleaseObject(const ObjectBase& obj) { return ReleaseObject(obj.Target()); }
    /// Frees what has expired, and more up to the count; without one, down to the capacity.
    void Release(std::optional<int> toReleaseCount = {},
                 const ReleaseObjectFilterCallback& filter = DefaultReleaseObjectFilterCallback);
    void ReleaseAllUnused();

    void Update(float elapseSeconds, float realElapseSeconds);
    /// Frees all records, whatever holds them.
    void Shutdown();

private:
    using Records = GameLinkedList<std::unique_ptr<ObjectBase>>;
    static bool CanRelease(const ObjectBase& obj);
    ObjectBase* FindToSpawn(const std::string& name) const;
    ObjectBase& Held(const AnyObject& target) const;
    void Free(Records::Node record, bool isShutdown);

    TypeNamePair _key;
    bool _allowMultiSpawn;
    int _capacity = DefaultCapacity;
    float _expireTime = DefaultExpireTime;
    float _autoReleaseTime = 0;
    Records _records;
    GameMultiDictionary<std::string, ObjectBase*> _objects;    ///< by name
    std::unordered_map<const void*, Records::Node> _objectMap; ///< by target
    Objects _cachedCandidates;
    std::vector<AnyObject> _cachedTargets;
};

/// A pool as those see it who know its class of records; all else is reached through the arrow.
template <class T> class IObjectPool {
public:
    IObjectPool(ObjectPoolBase* pool = nullptr) : _pool(pool) {}
    explicit operator bool() const { return static_cast<bool>(_pool); }
    ObjectPoolBase& operator*() const { return *_pool; }
    ObjectPoolBase* operator->() const { return &*_pool; }

    T* Spawn(const std::string& name = "") const { return static_cast<T*>(_pool->Spawn(name)); }
    Engine::Ref<T> Register(std::unique_ptr<T> obj, bool spawned) const {
        const Engine::Ref<T> registered = obj.get();
        _pool->Register(std::move(obj), spawned);
        return registered;
    }

private:
    Engine::Ref<ObjectPoolBase> _pool;
};

} // namespace Morvell::Framework
