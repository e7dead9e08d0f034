#pragma once
// The records of open bundles and loaded assets, in their two pools.
//
// An asset holds one use of its bundle for as long as its record lives, and each use of an asset holds one of each of
// its dependencies. A record on which another one depends is not released, however idle it is.

#include "game/resources/framework/loader/ResourceHelpers.h"
#include "game/resources/framework/pools/ObjectPoolBase.h"

namespace Morvell::Framework {

class AssetObject;
class ResourceObject;

struct LoaderPools {
    IObjectPool<AssetObject> Assets;
    IObjectPool<ResourceObject> Resources;
};

class LoadedObject : public ObjectBase {
public:
    bool CustomCanReleaseFlag() const override { return _dependencyCount < 1; }
    void Clear() override;

protected:
    void DependOn(LoadedObject& dependency);
    void Release(bool isShutdown) override;

    std::vector<Engine::Ref<LoadedObject>> _dependencies;
    std::shared_ptr<IResourceHelper> _resourceHelper;

private:
    int _dependencyCount = 0; ///< of the records that depend on this one
};

class ResourceObject : public LoadedObject {
public:
    /// Registered, with one use for the caller.
    static ResourceObject& Create(const LoaderPools& pools, std::string name, AnyObject bundle,
                                  std::shared_ptr<IResourceHelper> resourceHelper);
    void AddDependencyResource(ResourceObject& dependencyResource);
};

class AssetObject : public LoadedObject {
public:
    /// Registered, with one use for the caller. It takes over the caller's uses of the bundle and the dependencies.
    static AssetObject& Create(const LoaderPools& pools, std::string name, AnyObject asset,
                               const std::vector<AssetObject*>& dependencyAssets, ResourceObject& resource,
                               std::shared_ptr<IResourceHelper> resourceHelper);
    AnyObject Bundle() const { return _resource->Target(); }
    void Clear() override;

private:
    void OnUnspawn() override;
    void Release(bool isShutdown) override;

    LoaderPools _pools;
    Engine::Ref<ResourceObject> _resource;
};

} // namespace Morvell::Framework
