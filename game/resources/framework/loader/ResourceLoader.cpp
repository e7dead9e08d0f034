/*
 * Turns a request into tasks for the agents, or does the same work at once within the call. Both
 * ways look assets up through CheckAsset, fetch dependencies before the asset that needs them, and
 * share the pools in LoaderState, so either finds what the other has loaded. Load only queues;
 * Update moves the tasks on. The pools, the resource helper and the decrypt callback have to be
 * set before an agent is added. A loaded scene is also noted in Scenes, from where UnLoadScene
 * takes its record.
 */
#include "game/resources/framework/loader/ResourceLoader.h"

#include "engine/bundles/Bundle.h"
#include "game/resources/framework/loader/BundleAssets.h"
#include "game/resources/framework/pools/ObjectPoolService.h"

namespace Morvell::Framework {

void ResourceLoader::SetObjectPoolManager(IObjectPoolService& objectPoolManager) {
    _state.Pools = {objectPoolManager.CreateMultiSpawnObjectPool<AssetObject>({.Name = "Asset Pool"}),
                    objectPoolManager.CreateMultiSpawnObjectPool<ResourceObject>({.Name = "Resource Pool"})};
}

void ResourceLoader::AddLoadResourceAgentHelper(std::unique_ptr<ILoadResourceAgentHelper> helper) {
    if (!_state.Pools.Assets || !_state.Pools.Resources)
        throw FrameworkError("You must set object pool manager first.");
    _taskPool.AddAgent(std::make_unique<LoadResourceAgent>(std::move(helper), _state));
}

void ResourceLoader::Shutdown() {
    // The tasks go first, as their agents work on the state emptied below. Names left in the two
    // sets would make later loads of them wait for ever.
    _taskPool.Shutdown();
    _state.Scenes.clear();
    _state.LoadingAssetNames.clear();
    _state.LoadingResourceNames.clear();
}

std::optional<ResourceLoader::Checked> ResourceLoader::CheckAsset(const std::string& assetName,
                                                                  const Chain& chain) const {
    constexpr std::size_t longestChain = 64; // lists come from outside, and each link is a call
    // The chain holds the assets above this one: with A needing B and B needing A, the second A is
    // found in {A, B} and refused. A chain of 64 still passes, so 65 assets in a line can load.
    if (chain.size() > longestChain || std::ranges::find(chain, assetName) != chain.end()) return {};
    const AssetInfo* asset = _state.Tables.GetAssetInfo(assetName);
    const ResourceInfo* resource = asset ? _state.Tables.GetResourceInfo(asset->ResourceName) : nullptr;
    if (!resource) return {};
    return Checked{*asset, *resource};
}

std::unique_ptr<LoadResourceTask> ResourceLoader::NewTask(LoadRequest request, const Checked& checked) {
    auto task = ReferencePool::Acquire<LoadResourceTask>();
    task->Initialize(++_serial, request.Priority);
    task->Request = std::move(request);
    // A copy, so the task does not rely on the tables while it waits.
    task->ResourceInfo = checked.Resource;
    task->TotalDependencyAssetCount = static_cast<int>(checked.Asset.DependencyAssetNames.size());
    return task;
}

void ResourceLoader::Load(LoadRequest request) {
    const auto refuse = [](const LoadRequest& refused, LoadResourceStatus status, const std::string& message) {
        if (!refused.Callbacks.Others.Failure) throw FrameworkError("{}", message);
        refused.Callbacks.Others.Failure(refused.AssetName, status, message, refused.UserData);
    };
    const std::string what = fmt::format("{} '{}'", request.IsScene ? "scene" : "asset", request.AssetName);
    const std::optional<Checked> checked = CheckAsset(request.AssetName, {});
    if (!checked) return refuse(request, LoadResourceStatus::NotReady, fmt::format("Can not load {}.", what));

    std::unique_ptr<LoadResourceTask> task = NewTask(std::move(request), *checked);
    const std::optional<std::string> missing = LoadDependencyAssets(*task, checked->Asset, {});
    if (!missing) return _taskPool.AddTask(std::move(task));
    // Taken back out before the task returns to its pool. Dependencies queued so far still load,
    // and Deliver gives back their uses when it finds no main task.
    request = std::move(task->Request);
    ReferencePool::Release(std::move(task));
    refuse(request, LoadResourceStatus::DependencyError,
           fmt::format("Can not load dependency asset '{}' when load {}.", *missing, what));
}

// Goes depth first, so a task is queued after its own dependencies. The chain is a copy for each
// branch: B and C may both need D without it looking like a circle. A failure is reported by the
// direct dependency, so if A needs B and B lacks C, A's caller reads about B.
std::optional<std::string> ResourceLoader::LoadDependencyAssets(LoadResourceTask& mainTask, const AssetInfo& asset,
                                                                Chain chain) {
    chain.push_back(asset.AssetName);
    for (const std::string& name : asset.DependencyAssetNames) {
        const std::optional<Checked> checked = CheckAsset(name, chain);
        if (!checked) return name;
        std::unique_ptr<LoadResourceTask> task = NewTask({.AssetName = name, .Priority = mainTask.Priority}, *checked);
        task->IsDependency = true;
        task->MainTask = &mainTask;
        if (LoadDependencyAssets(*task, checked->Asset, chain)) {
            ReferencePool::Release(std::move(task));
            return name;
        }
        _taskPool.AddTask(std::move(task));
    }
    return {};
}

AnyObject ResourceLoader::LoadAssetSync(const std::string& assetName) {
    return LoadDependencyAssetSync(assetName, false, {}).Target();
}

void ResourceLoader::LoadSceneSync(const std::string& sceneAssetName) {
    AssetObject& record = LoadDependencyAssetSync(sceneAssetName, true, {});
    _state.Scenes.emplace(sceneAssetName, record.Target());
    const std::optional<std::string> sceneName = KeyOfAsset(sceneAssetName);
    if (!sceneName) throw FrameworkError("Scene name '{}' is invalid.", sceneAssetName);
    if (!AddedScenes::Instance().Add(*record.Bundle().As<Bundle>(), *sceneName))
        throw FrameworkError("Can not load scene asset '{}' from asset bundle.", sceneAssetName);
}

AssetObject& ResourceLoader::LoadDependencyAssetSync(const std::string& assetName, bool isScene, Chain chain) {
    const std::optional<Checked> checked = CheckAsset(assetName, chain);
    if (!checked) throw FrameworkError("Can not load asset '{}'.", assetName);
    chain.push_back(assetName);
    std::vector<AssetObject*> dependencies;
    ResourceObject* resource = nullptr;
    try {
        for (const std::string& name : checked->Asset.DependencyAssetNames)
            dependencies.push_back(&LoadDependencyAssetSync(name, false, chain));
        // The dependencies are loaded even when the record exists, because each use of it must
        // bring one use of each of them for its Unspawn to give back.
        if (AssetObject* record = isScene ? nullptr : _state.Pools.Assets.Spawn(assetName)) return *record;
        resource = &OpenResourceSync(checked->Resource);
        const AnyObject asset = isScene ? AddedScenes::Instance().NewSceneAsset()
                                        : LoadFromBundle(resource->Target().As<Bundle>(), assetName);
        return AssetObject::Create(_state.Pools, assetName, asset, dependencies, *resource, _state.Tables.Helper);
    } catch (const Engine::Error&) {
        // Each level returns only what it took itself, then lets the error pass on to the level
        // above.
        _state.GiveBack(dependencies, resource);
        throw;
    }
}

// Comes back with one use for the caller, whether the bundle was open or is opened here. One that
// an agent is still reading is not waited for; OnBundleOpen later finds this record.
ResourceObject& ResourceLoader::OpenResourceSync(const ResourceInfo& resource) {
    const std::string& name = resource.ResourceName.Name();
    if (ResourceObject* open = _state.Pools.Resources.Spawn(name)) return *open;
    const std::string fullPath = _state.FullPathOf(resource);
    std::shared_ptr<Bundle> bundle;
    if (resource.LoadType == LoadType::LoadFromFile) {
        bundle = Bundle::Open(fullPath);
    } else if (std::optional<std::string> bytes = ReadFile(fullPath)) {
        if (resource.ScrambledLength() != 0) _state.Decrypt(resource, *bytes);
        bundle = Bundle::OpenBytes(*std::move(bytes));
    }
    if (!bundle) throw FrameworkError("Can't load {}", fullPath);
    return ResourceObject::Create(_state.Pools, name, bundle, _state.Tables.Helper);
}

void ResourceLoader::UnLoadScene(const std::string& sceneAssetName, UnloadSceneCallbacks callbacks, UserData userData) {
    if (!_state.Tables.Helper) throw FrameworkError("You must set resource helper first.");
    // Equal names keep the order in which they were added, so of two loads of a scene the first is
    // unloaded first.
    const auto [oldest, end] = _state.Scenes.equal_range(sceneAssetName);
    if (oldest == end) {
        if (callbacks.Failure) callbacks.Failure(sceneAssetName, userData);
        return;
    }
    UnloadAsset(_state.Scenes.extract(oldest).mapped());
    _state.Tables.Helper->UnloadScene(sceneAssetName, std::move(callbacks), std::move(userData));
}

} // namespace Morvell::Framework
