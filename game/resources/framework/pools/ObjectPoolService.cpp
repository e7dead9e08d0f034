#include "game/resources/framework/pools/ObjectPoolService.h"

namespace Morvell::Framework {

IObjectPoolService::Pools IObjectPoolService::GetObjectPools(const Condition& condition) const {
    CheckValid(condition != nullptr, "Condition");
    Pools pools = GetAllObjectPools();
    std::erase_if(pools, [&](const ObjectPoolBase* pool) { return !condition(*pool); });
    return pools;
}

ObjectPoolBase* IObjectPoolService::GetObjectPool(const Condition& condition) const {
    const Pools pools = GetObjectPools(condition);
    return pools.empty() ? nullptr : pools.front();
}

ObjectPoolBase* IObjectPoolService::GetObjectPool(const TypeNamePair& key) const {
    return GetObjectPool([&](const ObjectPoolBase& pool) { return pool.Key() == key; });
}

void IObjectPoolService::Release() {
    for (ObjectPoolBase* pool : GetAllObjectPools(true)) pool->Release();
}

void IObjectPoolService::ReleaseAllUnused() {
    for (ObjectPoolBase* pool : GetAllObjectPools(true)) pool->ReleaseAllUnused();
}

ObjectPoolBase& ObjectPoolService::InternalCreateObjectPool(std::type_index objectType, bool allowMultiSpawn,
                                                            const PoolSettings& settings) {
    if (const TypeNamePair key{objectType, settings.Name}; HasObjectPool(key))
        throw FrameworkError("Already exist object pool '{}'.", key.Text());
    return *_objectPools.emplace_back(std::make_unique<ObjectPoolBase>(objectType, allowMultiSpawn, settings));
}

ObjectPoolService::Pools ObjectPoolService::GetAllObjectPools(bool sort) const {
    Pools pools;
    for (const auto& pool : _objectPools) pools.push_back(pool.get());
    if (sort) std::ranges::stable_sort(pools, {}, &ObjectPoolBase::Priority);
    return pools;
}

bool ObjectPoolService::DestroyObjectPool(const TypeNamePair& key) {
    ObjectPoolBase* found = GetObjectPool(key);
    if (!found) return false;
    found->Shutdown();
    std::erase_if(_objectPools, [&](const auto& pool) { return pool.get() == found; });
    return true;
}

// Records may make pools meanwhile.
void ObjectPoolService::Update(float elapseSeconds, float realElapseSeconds) {
    for (std::size_t i = 0; i < _objectPools.size(); ++i) _objectPools[i]->Update(elapseSeconds, realElapseSeconds);
}

void ObjectPoolService::ShutDown() {
    for (std::size_t i = 0; i < _objectPools.size(); ++i) _objectPools[i]->Shutdown();
    _objectPools.clear();
}

} // namespace Morvell::Framework
