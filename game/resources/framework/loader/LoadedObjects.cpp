/*
 * Ties the life of assets and bundles together by two counts: the pool's uses, and the number of
 * records that depend on one. Creating an asset raises the count of its dependencies and links its
 * bundle to theirs, so no release pass frees what it needs. Giving back a use of an asset gives
 * back one of each dependency; freeing its record gives back the bundle.
 */
#include "game/resources/framework/loader/LoadedObjects.h"

namespace Morvell::Framework {

void LoadedObject::Clear() {
    ObjectBase::Clear();
    _dependencies.clear();
    _resourceHelper.reset();
    _dependencyCount = 0;
}

void LoadedObject::DependOn(LoadedObject& dependency) {
    _dependencies.emplace_back(&dependency);
    ++dependency._dependencyCount;
}

void LoadedObject::Release(bool /*isShutdown*/) {
    // Empty when the dependency's own record was freed first, as can happen while a pool shuts
    // down.
    for (const Engine::Ref<LoadedObject>& dependency : _dependencies)
        if (dependency) --dependency->_dependencyCount;
    _resourceHelper->Release(Target());
}

ResourceObject& ResourceObject::Create(const LoaderPools& pools, std::string name, AnyObject bundle,
                                       std::shared_ptr<IResourceHelper> resourceHelper) {
    CheckValid(resourceHelper != nullptr, "Resource helper");
    auto record = ReferencePool::Acquire<ResourceObject>();
    record->Initialize(std::move(name), std::move(bundle));
    record->_resourceHelper = std::move(resourceHelper);
    return *pools.Resources.Register(std::move(record), true);
}

void ResourceObject::AddDependencyResource(ResourceObject& dependencyResource) {
    LoadedObject* dependency = &dependencyResource;
    const bool isKnown = std::ranges::any_of(_dependencies, [&](const auto& other) { return other == dependency; });
    if (!isKnown && dependency != this) DependOn(*dependency); // one that waited for itself would stay for ever
}

AssetObject& AssetObject::Create(const LoaderPools& pools, std::string name, AnyObject asset,
                                 const std::vector<AssetObject*>& dependencyAssets, ResourceObject& resource,
                                 std::shared_ptr<IResourceHelper> resourceHelper) {
    CheckValid(resourceHelper != nullptr, "Resource helper");
    auto made = ReferencePool::Acquire<AssetObject>();
    made->Initialize(std::move(name), std::move(asset));
    made->_resourceHelper = std::move(resourceHelper);
    made->_pools = pools;
    made->_resource = &resource;
    // Registered before any count is raised: if the pool refuses the object, the caller still
    // holds all its uses.
    AssetObject& record = *pools.Assets.Register(std::move(made), true);
    for (AssetObject* dependency : dependencyAssets) {
        record.DependOn(*dependency);
        resource.AddDependencyResource(*dependency->_resource);
    }
    return record;
}

void AssetObject::Clear() {
    LoadedObject::Clear();
    _pools = {};
    _resource = nullptr;
}

void AssetObject::OnUnspawn() {
    for (const Engine::Ref<LoadedObject>& dependency : _dependencies) _pools.Assets->Unspawn(*dependency);
}

void AssetObject::Release(bool isShutdown) {
    LoadedObject::Release(isShutdown);
    // A pool that shuts down frees records whatever their use count, so the bundle's use is not
    // returned then.
    if (!isShutdown && _resource) _pools.Resources->Unspawn(*_resource);
}

} // namespace Morvell::Framework
