/*
 * Implements the controller on one shared ResourceTables: the workers and the loader are built on
 * it, so what the setup steps enter is what loading later finds. Calls that need no check are
 * answered inline, the others in ResourceController.cpp. Worker pointers and flags record how far
 * the steps have come, and the callback of a running step waits in a member until its completion
 * takes it out.
 */
#pragma once
// Owns the tables and the workers of its mode, refuses what comes too early, too late or in the wrong mode, and drops
// each worker when its step is over.

#include "game/resources/framework/IResourceController.h"
#include "game/resources/framework/loader/ResourceLoader.h"
#include "game/resources/framework/updates/ResourceUpdater.h"

namespace Morvell::Framework {

// An object has to stay at its address: the callbacks bound in SetResourceMode hold `this`, and
// the loader is built on the member _tables.
class ResourceController : public IResourceController, public Engine::RefTarget {
public:
    ResourceStatus Status() const override;
    std::string UpdatePrefixUri() const override { return _tables.UpdatePrefixUri; }
    // Kept in the tables and not in a worker, so it can be set before the mode and still be read
    // when the updater is gone.
    void SetUpdatePrefixUri(std::string address) override { _tables.UpdatePrefixUri = std::move(address); }
    int GenerateReadWriteListLength() const override;
    void SetGenerateReadWriteListLength(int length) override;
    int UpdateRetryCount() const override;
    void SetUpdateRetryCount(int count) override;
    LoaderPoolSettings SettingsOf(LoaderPool pool) const override;
    void SetSettingsOf(LoaderPool pool, const LoaderPoolSettings& settings) override;

    void SetReadOnlyPath(std::string readOnlyPath) override;
    void SetReadWritePath(std::string readWritePath) override;
    void SetResourceMode(ResourceMode resourceMode) override;
    void SetCurrentVariant(std::string currentVariant) override;
    void SetObjectPoolManager(IObjectPoolService& objectPoolManager) override;
    void SetDownloadManager(IDownloadService& downloadManager) override;
    void SetDecryptResourceCallback(DecryptResourceCallback callback) override;
    void SetResourceHelper(std::shared_ptr<IResourceHelper> resourceHelper) override;
    void AddLoadResourceAgentHelper(std::unique_ptr<ILoadResourceAgentHelper> helper) override;

    void InitResources(InitResourcesCompleteCallback callback) override;
    CheckVersionListResult CheckVersionList(int latestInternalResourceVersion) override;
    void UpdateVersionList(const VersionListInfo& latest, UpdateVersionListCallbacks callbacks) override;
    void CheckResources(CheckResourcesCompleteCallback callback) override;
    void UpdateResources(const std::string& resourceGroupName, UpdateResourcesCompleteCallback callback) override;
    IResourceGroup* GetResourceGroup(const std::string& resourceGroupName = "") const override;

    bool HasAsset(const std::string& assetName) const override;
    void Load(LoadRequest request) override;
    AnyObject LoadAssetSync(const std::string& assetName) override;
    void UnloadAsset(const AnyObject& asset) override;
    void LoadSceneSync(const std::string& sceneAssetName) override;
    void UnloadScene(const std::string& sceneAssetName, UnloadSceneCallbacks callbacks, UserData userData) override;
    std::vector<TaskInfo> GetAllLoadAssetInfos() const override { return _resourceLoader.Tasks().GetAllTaskInfos(); }

    void Update(float elapseSeconds, float realElapseSeconds) override;
    /// It knows no asset afterwards, and UnloadAsset does nothing.
    void Shutdown();

private:
    void RequireNoAgent(std::string_view setting) const;
    /// `hasWorker`: the step is not over.
    void RequireStep(std::string_view step, ResourceMode mode, bool hasWorker) const;
    // Const, yet it returns a pool that can be changed, so SettingsOf and SetSettingsOf can share
    // it.
    ObjectPoolBase& PoolOf(LoaderPool pool) const;
    // Bound as the checker's completion report; it ends the version list and check steps together.
    void OnCheckComplete(int removedCount, int updateCount, std::int64_t totalLength, std::int64_t totalZipLength);
    void OnUpdateAllComplete(IResourceGroup& resourceGroup, bool result, bool isAllDone);
    /// A worker is dropped from within its own report, so it is freed by the next Update.
    template <class Worker> void Drop(std::unique_ptr<Worker>& worker);

    // Must stay declared before the workers and the loader. Members are destroyed in reverse
    // order, so the tables outlive what was built on them.
    ResourceTables _tables;
    ResourceMode _resourceMode = ResourceMode::Unspecified;
    // _refuseSetCurrentVariant is raised by InitResources and CheckResources and is not lowered
    // again.
    bool _refuseSetCurrentVariant = false, _isShutDown = false;
    // True from the choice of package mode until the first list has been taken in, or until
    // Shutdown.
    bool _waitsForPackageList = false;
    InitResourcesCompleteCallback _onResourcesInit;
    // This and the next two are null outside updatable mode. The first two go when the check
    // completes, the updater when nothing is left to update.
    std::unique_ptr<VersionListProcessor> _versionListProcessor;
    std::unique_ptr<ResourceChecker> _resourceChecker;
    std::unique_ptr<ResourceUpdater> _resourceUpdater;
    // Holds the workers by their common base, so one list takes all three types; deleting them
    // this way needs a virtual destructor in that base.
    std::vector<std::unique_ptr<Engine::RefTarget>> _dropped;
    ResourceLoader _resourceLoader{_tables};
    CheckResourcesCompleteCallback _checkResourcesCompleteCallback;
    // Empty while no update runs. UpdateResources fills it only after the updater has accepted the
    // group.
    UpdateResourcesCompleteCallback _updateResourcesCompleteCallback;
};

} // namespace Morvell::Framework
