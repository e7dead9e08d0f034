/*
 * Checks requests against the mode and the step reached, then hands them to the tables, the loader
 * or a worker of the updatable mode. There the checker feeds the updater through a bound callback,
 * and its completion report ends the version list and check steps and leaves the updater only if
 * something needs updating. In package mode a single list fills the same tables without any
 * worker. A finished worker leaves a null pointer, which later calls test. Update first frees
 * dropped workers, then advances the updater and the loader.
 */
#include "game/resources/framework/ResourceController.h"

namespace Morvell::Framework {

namespace {
// Throws for a step that is over or a worker that is not there, for example "You can not use
// CheckResources at this time."
void RequireNow(bool isPossible, std::string_view operation) {
    if (!isPossible) throw FrameworkError("You can not use {} at this time.", operation);
}
} // namespace

ResourceStatus ResourceController::Status() const {
    // The status holds int, and brace initialisation rejects a narrowing from the tables' size
    // type, so the cast is needed.
    const auto count = [](const auto& table) { return static_cast<int>(table.size()); };
    // Null before the mode is set, in package mode and once the updates are over; the fields taken
    // from it then fall back to null or 0.
    const ResourceUpdater* updater = _resourceUpdater.get();
    const TaskPool<LoadResourceTask>& tasks = _resourceLoader.Tasks();
    return {.ReadOnlyPath = _tables.ReadOnlyPath,
            .ReadWritePath = _tables.ReadWritePath,
            .ResourceMode = _resourceMode,
            .CurrentVariant = _tables.CurrentVariant,
            .ApplicableGameVersion = _tables.ApplicableGameVersion,
            .InternalResourceVersion = _tables.InternalResourceVersion,
            .AssetCount = count(_tables.AssetInfos),
            .ResourceCount = count(_tables.ResourceInfos),
            .ResourceGroupCount = count(_tables.ResourceGroups),
            .UpdatingResourceGroup = updater ? updater->UpdatingResourceGroup() : nullptr,
            .UpdateWaitingCount = updater ? updater->UpdateWaitingCount() : 0,
            .UpdateCandidateCount = updater ? updater->UpdateCandidateCount() : 0,
            .UpdatingCount = updater ? updater->UpdatingCount() : 0,
            .LoadTotalAgentCount = tasks.TotalAgentCount(),
            .LoadFreeAgentCount = tasks.FreeAgentCount(),
            .LoadWorkingAgentCount = tasks.WorkingAgentCount(),
            .LoadWaitingTaskCount = tasks.WaitingTaskCount()};
}

int ResourceController::GenerateReadWriteListLength() const {
    return _resourceUpdater ? _resourceUpdater->GenerateReadWriteListLength : 0;
}

// The value lives in the updater, so without one there is nowhere to keep it and the setter
// throws, whereas the getter answers 0.
void ResourceController::SetGenerateReadWriteListLength(int length) {
    RequireNow(_resourceUpdater != nullptr, "GenerateReadWriteListLength");
    _resourceUpdater->GenerateReadWriteListLength = length;
}

int ResourceController::UpdateRetryCount() const { return _resourceUpdater ? _resourceUpdater->UpdateRetryCount : 0; }

void ResourceController::SetUpdateRetryCount(int count) {
    RequireNow(_resourceUpdater != nullptr, "UpdateRetryCount");
    _resourceUpdater->UpdateRetryCount = count;
}

// Dereferences the loader's pool pointers, so both pools must be there. ResourceService::Init
// passes the object pool manager before its first SetSettingsOf.
ObjectPoolBase& ResourceController::PoolOf(LoaderPool pool) const {
    return pool == LoaderPool::Asset ? *_resourceLoader.Pools().Assets : *_resourceLoader.Pools().Resources;
}

LoaderPoolSettings ResourceController::SettingsOf(LoaderPool which) const {
    const ObjectPoolBase& pool = PoolOf(which);
    return {pool.AutoReleaseInterval, pool.Capacity(), pool.ExpireTime(), pool.Priority};
}

void ResourceController::SetSettingsOf(LoaderPool which, const LoaderPoolSettings& settings) {
    ObjectPoolBase& pool = PoolOf(which);
    pool.SetCapacity(settings.Capacity);
    pool.SetExpireTime(settings.ExpireTime);
    pool.AutoReleaseInterval = settings.AutoReleaseInterval;
    pool.Priority = settings.Priority;
}

// --- setting up ---

void ResourceController::RequireNoAgent(std::string_view setting) const {
    // One agent is enough to freeze the paths, the decrypt callback and the resource helper, so
    // that agents never see these change under them.
    if (_resourceLoader.Tasks().TotalAgentCount() > 0)
        throw FrameworkError("You must set {} before add load resource agent helper.", setting);
}

void ResourceController::SetReadOnlyPath(std::string readOnlyPath) {
    CheckValid(!readOnlyPath.empty(), "Readonly path");
    RequireNoAgent("readonly path");
    _tables.ReadOnlyPath = std::move(readOnlyPath);
}

void ResourceController::SetReadWritePath(std::string readWritePath) {
    CheckValid(!readWritePath.empty(), "Read-write path");
    RequireNoAgent("read-write path");
    _tables.ReadWritePath = std::move(readWritePath);
}

void ResourceController::SetResourceMode(ResourceMode resourceMode) {
    CheckValid(resourceMode != ResourceMode::Unspecified, "Resource mode");
    // Setting the same mode again changes nothing and keeps the workers. Package followed by
    // Package returns here, while Package followed by Updatable throws below.
    if (resourceMode == _resourceMode) return;
    if (_resourceMode != ResourceMode::Unspecified)
        throw FrameworkError("You can not change resource mode at this time.");
    _resourceMode = resourceMode;
    // Package mode has no worker object, so this flag plays that part: InitResources passes it to
    // RequireStep as `hasWorker`.
    _waitsForPackageList = resourceMode == ResourceMode::Package;
    if (resourceMode != ResourceMode::Updatable) return;

    _versionListProcessor = std::make_unique<VersionListProcessor>(_tables);
    _resourceUpdater = std::make_unique<ResourceUpdater>(_tables, *this);
    _resourceUpdater->ResourceUpdateAllComplete = std::bind_front(&ResourceController::OnUpdateAllComplete, this);
    _resourceChecker = std::make_unique<ResourceChecker>(_tables);
    // The checker calls the updater through a raw pointer, so the updater is made first and has to
    // live as long as the checker can report. OnCheckComplete keeps to this by dropping the
    // checker before the updater.
    _resourceChecker->ResourceNeedUpdate = std::bind_front(&ResourceUpdater::AddResourceUpdate, _resourceUpdater.get());
    _resourceChecker->ResourceCheckComplete = std::bind_front(&ResourceController::OnCheckComplete, this);
}

void ResourceController::SetCurrentVariant(std::string currentVariant) {
    // The variant decides which resources of a list are taken. Changing it after InitResources or
    // CheckResources has begun would leave tables that were filled for another one.
    if (_refuseSetCurrentVariant) throw FrameworkError("You can net set current variant at this time.");
    _tables.CurrentVariant = std::move(currentVariant);
}

void ResourceController::SetObjectPoolManager(IObjectPoolService& objectPoolManager) {
    _resourceLoader.SetObjectPoolManager(objectPoolManager);
}

void ResourceController::SetDownloadManager(IDownloadService& downloadManager) {
    // Both workers are made by SetResourceMode. In package mode this call therefore does nothing,
    // and before the mode is set it would do nothing either, leaving the workers made later
    // without this manager.
    if (_versionListProcessor) _versionListProcessor->SetDownloadManager(downloadManager);
    if (_resourceUpdater) _resourceUpdater->SetDownloadManager(downloadManager);
}

void ResourceController::SetDecryptResourceCallback(DecryptResourceCallback callback) {
    RequireNoAgent("decrypt resource callback");
    _resourceLoader.SetDecryptResourceCallback(std::move(callback));
}

void ResourceController::SetResourceHelper(std::shared_ptr<IResourceHelper> resourceHelper) {
    CheckValid(resourceHelper != nullptr, "Resource helper");
    RequireNoAgent("resource helper");
    _tables.Helper = std::move(resourceHelper);
}

void ResourceController::AddLoadResourceAgentHelper(std::unique_ptr<ILoadResourceAgentHelper> helper) {
    // These three checks, with RequireNoAgent in the setters, keep one rule: while an agent
    // exists, the helper and both paths are set and stay the same.
    CheckValid(_tables.Helper != nullptr, "Resource helper");
    CheckValid(!_tables.ReadOnlyPath.empty(), "Readonly path");
    CheckValid(!_tables.ReadWritePath.empty(), "Read-write path");
    _resourceLoader.AddLoadResourceAgentHelper(std::move(helper));
}

// --- the steps of the modes ---

void ResourceController::RequireStep(std::string_view step, ResourceMode mode, bool hasWorker) const {
    // The tests go from the general to the particular, so the message names the first obstacle.
    // CheckResources in package mode gives "You can not use CheckResources without updatable
    // resource mode.", whatever the state of the checker.
    if (_resourceMode == ResourceMode::Unspecified) throw FrameworkError("You must set resource mode first.");
    if (_resourceMode != mode)
        throw FrameworkError("You can not use {} without {} resource mode.", step,
                             mode == ResourceMode::Package ? "package" : "updatable");
    RequireNow(hasWorker, step);
}

template <class Worker> void ResourceController::Drop(std::unique_ptr<Worker>& worker) {
    // An empty pointer is accepted, so Shutdown can drop all three workers whatever step was
    // reached.
    if (!worker) return;
    worker->Shutdown();
    // The move leaves `worker` null at once, so RequireStep refuses the step from here on,
    // although the object itself still lives in _dropped.
    _dropped.push_back(std::move(worker));
}

void ResourceController::InitResources(InitResourcesCompleteCallback callback) {
    CheckValid(callback != nullptr, "Init resources complete callback");
    RequireStep("InitResources", ResourceMode::Package, _waitsForPackageList);
    _refuseSetCurrentVariant = true;
    _onResourcesInit = std::move(callback); // the last who asks hears of it
    _tables.LoadList(ListKind::Package, this, [this](const ResourceList& list) {
        // InitResources may be called again before the list arrives, which starts a second load.
        // The first list to arrive does the work and clears the flag; the other ends here, as does
        // one that arrives after Shutdown.
        if (!_waitsForPackageList) return;
        _tables.Adopt(list);
        // Only resources that belong to the current variant are entered; the others in the list
        // are passed over.
        for (const ListedResource& resource : list.Resources)
            if (resource.Name.BelongsTo(_tables.CurrentVariant)) _tables.ProcessResourceInfo(resource, true);
        _waitsForPackageList = false;
        // The flag is already down and the member is emptied before the call, so an InitResources
        // from within the callback throws and the callback is not kept after it has run.
        std::exchange(_onResourcesInit, {})();
    });
}

CheckVersionListResult ResourceController::CheckVersionList(int latestInternalResourceVersion) {
    // The processor stays until OnCheckComplete, so the version list can be checked and updated up
    // to the end of the resource check and not after it.
    RequireStep("CheckVersionList", ResourceMode::Updatable, _versionListProcessor != nullptr);
    return _versionListProcessor->CheckVersionList(latestInternalResourceVersion);
}

void ResourceController::UpdateVersionList(const VersionListInfo& latest, UpdateVersionListCallbacks callbacks) {
    CheckValid(callbacks.UpdateVersionListSuccessCallback != nullptr, "Update version list success callback");
    RequireStep("UpdateVersionList", ResourceMode::Updatable, _versionListProcessor != nullptr);
    _versionListProcessor->UpdateVersionList(latest, std::move(callbacks));
}

void ResourceController::CheckResources(CheckResourcesCompleteCallback callback) {
    CheckValid(callback != nullptr, "Check resources complete callback");
    RequireStep("CheckResources", ResourceMode::Updatable, _resourceChecker != nullptr);
    _refuseSetCurrentVariant = true;
    // Stored before the check starts, because OnCheckComplete takes it from the member and must
    // find it there even if the check ends within the call.
    _checkResourcesCompleteCallback = std::move(callback);
    _resourceChecker->CheckResources();
}

void ResourceController::OnCheckComplete(int removedCount, int updateCount, std::int64_t totalLength,
                                         std::int64_t totalZipLength) {
    Drop(_versionListProcessor);
    Drop(_resourceChecker);
    // SetResourceMode makes the updater together with the checker, and it is dropped at the
    // earliest on the next line, so it is there when the checker reports. It learns only whether
    // something was removed: counts of 1 and 50 both give true.
    _resourceUpdater->CheckResourceComplete(removedCount > 0);
    // With an updateCount of 0 the updater goes before the callback runs, so a callback that calls
    // UpdateResources all the same gets an exception. From 1 on, the updater stays until
    // OnUpdateAllComplete drops it.
    if (updateCount < 1) Drop(_resourceUpdater);
    // Comes last, so that the callback finds the state settled and can start UpdateResources right
    // away.
    std::exchange(_checkResourcesCompleteCallback, nullptr)(removedCount, updateCount, totalLength, totalZipLength);
}

void ResourceController::UpdateResources(const std::string& resourceGroupName,
                                         UpdateResourcesCompleteCallback callback) {
    CheckValid(callback != nullptr, "Update resources complete callback");
    RequireStep("UpdateResources", ResourceMode::Updatable, _resourceUpdater != nullptr);
    // The name is looked up as it stands: an empty one finds the group stored under the empty
    // name, which IResourceService uses when no group is named.
    IResourceGroup* group = GetResourceGroup(resourceGroupName);
    if (!group) throw FrameworkError("Can not find resource group '{}'.", resourceGroupName);
    _resourceUpdater->UpdateResources(*group); // first: when it refuses, the running update keeps its callback
    _updateResourcesCompleteCallback = std::move(callback);
}

void ResourceController::OnUpdateAllComplete(IResourceGroup& resourceGroup, bool result, bool isAllDone) {
    // Taken out before the call, because the callback may start the next group. The callback given
    // for that group then lands in the empty member and is not wiped afterwards.
    const UpdateResourcesCompleteCallback callback = std::exchange(_updateResourcesCompleteCallback, nullptr);
    Engine::Guarded([&] { callback(resourceGroup, result); });
    // Asked only after the callback, since `isAllDone` was settled before it ran. If it is true
    // but the callback has started another group, the updater stays. The pointer is tested too,
    // because the callback may have called Shutdown.
    const bool hasNextGroup = _resourceUpdater && _resourceUpdater->UpdatingResourceGroup(); // the callback's
    if (isAllDone && !hasNextGroup) Drop(_resourceUpdater);
}

IResourceGroup* ResourceController::GetResourceGroup(const std::string& resourceGroupName) const {
    // The result points into the table and is not a copy, so it must not be used after Shutdown,
    // which clears the table.
    const auto found = _tables.ResourceGroups.find(resourceGroupName);
    return found == _tables.ResourceGroups.end() ? nullptr : &found->second;
}

// --- loading ---

bool ResourceController::HasAsset(const std::string& assetName) const {
    CheckValid(!assetName.empty(), "Asset name");
    return _tables.GetAssetInfo(assetName) != nullptr;
}

void ResourceController::Load(LoadRequest request) {
    // IsScene only changes the wording of the messages; assets and scenes pass the same checks and
    // go to the same Load of the loader.
    CheckValid(!request.AssetName.empty(), request.IsScene ? "Scene asset name" : "Asset name");
    CheckValid(request.Callbacks.Success != nullptr,
               request.IsScene ? "Load scene success callback" : "Load asset success callback");
    _resourceLoader.Load(std::move(request));
}

AnyObject ResourceController::LoadAssetSync(const std::string& assetName) {
    CheckValid(!assetName.empty(), "Asset name");
    return _resourceLoader.LoadAssetSync(assetName);
}

void ResourceController::UnloadAsset(const AnyObject& asset) {
    CheckValid(static_cast<bool>(asset), "Asset");
    // The check above comes first, so an empty asset throws even after Shutdown. A real one given
    // back late is ignored and does not reach a loader that is shut down.
    if (!_isShutDown) _resourceLoader.UnloadAsset(asset);
}

void ResourceController::LoadSceneSync(const std::string& sceneAssetName) {
    CheckValid(!sceneAssetName.empty(), "Scene asset name");
    _resourceLoader.LoadSceneSync(sceneAssetName);
}

void ResourceController::UnloadScene(const std::string& sceneAssetName, UnloadSceneCallbacks callbacks,
                                     UserData userData) {
    CheckValid(!sceneAssetName.empty(), "Scene asset name");
    // User data is of use only to a callback, so it is refused when neither callback is given.
    // Without callbacks and without user data the call is valid, as with the defaults of
    // IResourceService::UnloadScene.
    CheckValid(callbacks.Success || callbacks.Failure || !userData.has_value(), "Unload scene callbacks");
    _resourceLoader.UnLoadScene(sceneAssetName, std::move(callbacks), std::move(userData));
}

void ResourceController::Update(float elapseSeconds, float realElapseSeconds) {
    // Comes before the updater runs: a worker dropped during the calls below is still on the stack
    // there and has to last until the next Update.
    _dropped.clear();
    if (_resourceUpdater) _resourceUpdater->Update();
    _resourceLoader.Update(elapseSeconds, realElapseSeconds);
}

void ResourceController::Shutdown() {
    _isShutDown = true;
    // A package list still on its way then finds the flag down and leaves the tables alone.
    _waitsForPackageList = false;
    Drop(_versionListProcessor);
    Drop(_resourceChecker);
    Drop(_resourceUpdater);
    _resourceLoader.Shutdown();
    // The workers and the loader are built on these tables, so they are shut down before the
    // tables are emptied. The dropped workers stay in _dropped until another Update or the end of
    // the controller.
    _tables.AssetInfos.clear();
    _tables.ResourceInfos.clear();
    _tables.ResourceGroups.clear();
    _tables.ReadWriteResourceInfos.clear();
}

} // namespace Morvell::Framework
