#pragma once
// Owns the object pools, each known by its class of records and a name.
//
//     IObjectPool<Texture> pool = ObjectPoolService::Instance().CreateSingleSpawnObjectPool<Texture>({.Capacity = 8});

#include "game/app/apart/GameService.h"
#include "game/resources/framework/pools/ObjectPoolBase.h"

#include <concepts>

namespace Morvell::Framework {

class IObjectPoolService : public IService {
public:
    using Pools = std::vector<ObjectPoolBase*>;
    using Condition = std::function<bool(const ObjectPoolBase&)>;

    virtual ObjectPoolBase& InternalCreateObjectPool(std::type_index objectType, bool allowMultiSpawn,
                                                     const PoolSettings& settings) = 0;
    /// In the order in which they were made; sorted, by rising priority.
    virtual Pools GetAllObjectPools(bool sort = false) const = 0;
    /// Frees all its records; false when there is no such pool.
    virtual bool DestroyObjectPool(const TypeNamePair& key) = 0;

    template <std::derived_from<ObjectBase> T>
    IObjectPool<T> CreateSingleSpawnObjectPool(const PoolSettings& settings = {}) {
        return &InternalCreateObjectPool(typeid(T), false, settings);
    }
    template <std::derived_from<ObjectBase> T>
    IObjectPool<T> CreateMultiSpawnObjectPool(const PoolSettings& settings = {}) {
        return &InternalCreateObjectPool(typeid(T), true, settings);
    }
    template <class T> bool DestroyObjectPool(std::string name = "") { return DestroyObjectPool({typeid(T), name}); }

    int Count() const { return static_cast<int>(GetAllObjectPools().size()); }
    Pools GetObjectPools(const Condition& condition) const;
    ObjectPoolBase* GetObjectPool(const Condition& condition) const;
    ObjectPoolBase* GetObjectPool(const TypeNamePair& key) const;
    template <class T> IObjectPool<T> GetObjectPool(std::string name = "") const {
        return GetObjectPool(TypeNamePair{typeid(T), name});
    }
    bool HasObjectPool(const Condition& condition) const { return GetObjectPool(condition) != nullptr; }
    bool HasObjectPool(const TypeNamePair& key) const { return GetObjectPool(key) != nullptr; }
    template <class T> bool HasObjectPool(std::string name = "") const { return bool(GetObjectPool<T>(name)); }

    // In all pools, by rising priority.
    void Release();
    void ReleaseAllUnused();
};

class ObjectPoolService : public ServiceSingleton<ObjectPoolService>, public IObjectPoolService {
public:
    ObjectPoolBase& InternalCreateObjectPool(std::type_index objectType, bool allowMultiSpawn,
                                             const PoolSettings& settings) override;
    Pools GetAllObjectPools(bool sort = false) const override;
    using IObjectPoolService::DestroyObjectPool;
    bool DestroyObjectPool(const TypeNamePair& key) override;

    void Update(float elapseSeconds, float realElapseSeconds) override;
    void ShutDown() override;

private:
    std::vector<std::unique_ptr<ObjectPoolBase>> _objectPools;
};

} // namespace Morvell::Framework
