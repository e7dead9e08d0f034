#pragma once
// Loads one asset at a time: reads its bundle, unless that is open, and takes the asset from it.

#include "game/resources/framework/loader/LoadedObjects.h"
#include "game/resources/framework/utility/TaskPool.h"

namespace Morvell::Framework {

/// Of an asset, a scene or a dependency. It holds a use of what it has got so far.
class LoadResourceTask : public TaskBase {
public:
    LoadRequest Request;
    std::optional<Framework::ResourceInfo> ResourceInfo;
    int TotalDependencyAssetCount = 0;
    std::vector<AssetObject*> DependencyAssets; ///< that have come
    ResourceObject* Resource = nullptr;
    bool IsDependency = false;
    Engine::Ref<LoadResourceTask> MainTask; ///< of a dependency; gone when that has failed
    double StartTime = 0;

    std::string Description() const override { return Request.AssetName; }
    void Clear() override;
};

/// What a loader and its agents share.
struct LoaderState {
    const ResourceTables& Tables;
    LoaderPools Pools;
    DecryptResourceCallback Decrypt;
    std::set<std::string> LoadingAssetNames, LoadingResourceNames; ///< by some agent, so the others wait
    std::multimap<std::string, AnyObject> Scenes;                  ///< their placeholders, the oldest first

    std::string FullPathOf(const ResourceInfo& resource) const;
    /// Gives back the uses that a load holds which will not become a record.
    void GiveBack(std::vector<AssetObject*>& dependencyAssets, ResourceObject*& resource) const;
    /// Ends the task and those that wait for it, and tells the caller, once.
    void Fail(LoadResourceTask& task, LoadResourceStatus status, const std::string& errorMessage) const;
};

class LoadResourceAgent : public ITaskAgent<LoadResourceTask>, public Engine::RefTarget {
public:
    LoadResourceAgent(std::unique_ptr<ILoadResourceAgentHelper> helper, LoaderState& loader);

    LoadResourceTask* Task() const override { return _task; }
    void Initialize() override;
    void Update(float elapseSeconds, float realElapseSeconds) override;
    void Shutdown() override;
    StartTaskStatus Start(LoadResourceTask& task) override;
    void Reset() override;

private:
    void OnUpdate(LoadResourceProgress type, float progress);
    void OnReadBytesComplete(std::string& bytes);
    void OnBundleOpen(const AnyObject& bundle);
    void LoadMain(ResourceObject& resource);
    void OnLoadComplete(const AnyObject& asset);
    void OnAssetObjectReady(AssetObject& record);
    void Deliver(AssetObject& record);
    void OnError(LoadResourceStatus status, const std::string& errorMessage);

    std::unique_ptr<ILoadResourceAgentHelper> _helper;
    LoaderState& _loader;
    LoadResourceTask* _task = nullptr;
};

} // namespace Morvell::Framework
