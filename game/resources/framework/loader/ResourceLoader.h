#pragma once
// Loads assets and scenes with their dependencies, by agents in later frames or at once, and keeps them in two pools.

#include "game/resources/framework/loader/LoadResourceAgent.h"

namespace Morvell::Framework {

class IObjectPoolService;

class ResourceLoader {
public:
    explicit ResourceLoader(const ResourceTables& tables) : _state{tables} {}

    void SetObjectPoolManager(IObjectPoolService& objectPoolManager);
    void SetDecryptResourceCallback(DecryptResourceCallback callback) { _state.Decrypt = std::move(callback); }
    void AddLoadResourceAgentHelper(std::unique_ptr<ILoadResourceAgentHelper> helper);
    const LoaderPools& Pools() const { return _state.Pools; }
    const TaskPool<LoadResourceTask>& Tasks() const { return _taskPool; }

    /// Loads stand still once the pools have gone with their service, as all that they had got went with them.
    void Update(float elapseSeconds, float realElapseSeconds) {
        if (_state.Pools.Assets && _state.Pools.Resources) _taskPool.Update(elapseSeconds, realElapseSeconds);
    }
    /// Drops its tasks and agents; the pools belong to their service.
    void Shutdown();

    /// Succeeds in a later Update, also with what is loaded already.
    void Load(LoadRequest request);
    AnyObject LoadAssetSync(const std::string& assetName);
    void LoadSceneSync(const std::string& sceneAssetName);
    void UnloadAsset(const AnyObject& asset) { _state.Pools.Assets->Unspawn(asset); }
    void UnLoadScene(const std::string& sceneAssetName, UnloadSceneCallbacks callbacks, UserData userData);

private:
    /// The assets that wait for the one in hand, by which one that depends on itself is found.
    using Chain = std::vector<std::string>;
    struct Checked {
        const AssetInfo& Asset;
        const ResourceInfo& Resource;
    };

    std::optional<Checked> CheckAsset(const std::string& assetName, const Chain& chain) const;
    std::unique_ptr<LoadResourceTask> NewTask(LoadRequest request, const Checked& checked);
    /// Queues them, each behind its own; gives the name of the first that cannot be loaded.
    std::optional<std::string> LoadDependencyAssets(LoadResourceTask& mainTask, const AssetInfo& asset, Chain chain);
    AssetObject& LoadDependencyAssetSync(const std::string& assetName, bool isScene, Chain chain);
    ResourceObject& OpenResourceSync(const ResourceInfo& resource);

    LoaderState _state;
    TaskPool<LoadResourceTask> _taskPool;
    int _serial = 0;
};

} // namespace Morvell::Framework
