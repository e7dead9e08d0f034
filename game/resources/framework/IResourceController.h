/*
 * Declares the abstract interface through which callers configure the resource framework, take it
 * through its steps and load from it, with the small value types that cross it. Status and the
 * pool settings are returned by value, so changing a returned copy alters nothing until
 * SetSettingsOf gets it back. Steps that take time report through callbacks. The update events are
 * inherited from ResourceUpdateEvents, so one object is both asked and listened to.
 */
#pragma once
// All that can be asked of the resource framework; ResourceService.h says in which order.

#include "game/resources/framework/loader/ResourceHelpers.h"
#include "game/resources/framework/updates/ResourceChecker.h"
#include "game/resources/framework/updates/ResourceUpdateEvents.h"
#include "game/resources/framework/updates/VersionListProcessor.h"
#include "game/resources/framework/utility/TaskPool.h"

namespace Morvell::Framework {

class IObjectPoolService;

// Unspecified is the state before SetResourceMode. ResourceController refuses it as an argument
// and, once another mode is set, does not let it change.
enum class ResourceMode {
    Unspecified,
    Package,  ///< everything came with the program
    Updatable ///< what the content server has newer is downloaded
};

using InitResourcesCompleteCallback = std::function<void()>;
/// `result`: no resource of the group has used up its retries.
using UpdateResourcesCompleteCallback = std::function<void(IResourceGroup& resourceGroup, bool result)>;

/// How a controller stands at one moment.
struct ResourceStatus {
    std::string ReadOnlyPath, ReadWritePath;
    // The member hides the enum of the same name inside the struct, hence the qualified type.
    // Before `::` only types and namespaces are looked up, so the initialiser still finds the
    // enum.
    Framework::ResourceMode ResourceMode = ResourceMode::Unspecified;
    std::string CurrentVariant, ApplicableGameVersion;
    int InternalResourceVersion = 0;
    int AssetCount = 0, ResourceCount = 0, ResourceGroupCount = 0;
    // ResourceController reports null here, and 0 in the three counts below, while it has no
    // updater.
    IResourceGroup* UpdatingResourceGroup = nullptr;
    int UpdateWaitingCount = 0, UpdateCandidateCount = 0, UpdatingCount = 0;
    int LoadTotalAgentCount = 0, LoadFreeAgentCount = 0, LoadWorkingAgentCount = 0, LoadWaitingTaskCount = 0;
};

/// Of the pool of assets or that of resources.
struct LoaderPoolSettings {
    // Keep the order of the fields: callers fill this struct by position.
    float AutoReleaseInterval = 0;
    int Capacity = 0;
    float ExpireTime = 0;
    int Priority = 0;
    // Compares member by member, so the two times must be exactly equal; there is no tolerance.
    bool operator==(const LoaderPoolSettings&) const = default;
};
enum class LoaderPool { Asset, Resource };

class IResourceController : public ResourceUpdateEvents {
public:
    virtual ~IResourceController() = default;

    virtual ResourceStatus Status() const = 0;
    virtual std::string UpdatePrefixUri() const = 0;
    virtual void SetUpdatePrefixUri(std::string address) = 0;
    virtual int GenerateReadWriteListLength() const = 0;
    virtual void SetGenerateReadWriteListLength(int length) = 0;
    virtual int UpdateRetryCount() const = 0;
    virtual void SetUpdateRetryCount(int count) = 0;
    virtual LoaderPoolSettings SettingsOf(LoaderPool pool) const = 0;
    virtual void SetSettingsOf(LoaderPool pool, const LoaderPoolSettings& settings) = 0;

    // --- setting up: the agents last ---

    virtual void SetReadOnlyPath(std::string readOnlyPath) = 0;
    virtual void SetReadWritePath(std::string readWritePath) = 0;
    virtual void SetResourceMode(ResourceMode resourceMode) = 0;
    virtual void SetCurrentVariant(std::string currentVariant) = 0;
    virtual void SetObjectPoolManager(IObjectPoolService& objectPoolManager) = 0;
    /// After the mode.
    virtual void SetDownloadManager(IDownloadService& downloadManager) = 0;
    virtual void SetDecryptResourceCallback(DecryptResourceCallback callback) = 0;
    virtual void SetResourceHelper(std::shared_ptr<IResourceHelper> resourceHelper) = 0;
    // The helper's ownership moves in. ResourceController wants both paths and the resource helper
    // before the first one, and refuses to change them after it.
    virtual void AddLoadResourceAgentHelper(std::unique_ptr<ILoadResourceAgentHelper> helper) = 0;

    // --- the steps of the modes ---

    virtual void InitResources(InitResourcesCompleteCallback callback) = 0;
    virtual CheckVersionListResult CheckVersionList(int latestInternalResourceVersion) = 0;
    virtual void UpdateVersionList(const VersionListInfo& latest, UpdateVersionListCallbacks callbacks) = 0;
    virtual void CheckResources(CheckResourcesCompleteCallback callback) = 0;
    virtual void UpdateResources(const std::string& resourceGroupName, UpdateResourcesCompleteCallback callback) = 0;
    // A default argument is taken from the static type of the call, so the override in
    // ResourceController repeats it and the two must stay equal.
    virtual IResourceGroup* GetResourceGroup(const std::string& resourceGroupName = "") const = 0;
    // A null group converts to false. Unlike GetResourceGroup it has no default name, so the group
    // under the empty name has to be asked for explicitly.
    bool HasResourceGroup(const std::string& resourceGroupName) const { return GetResourceGroup(resourceGroupName); }

    // --- loading ---

    virtual bool HasAsset(const std::string& assetName) const = 0;
    /// An asset or a scene.
    virtual void Load(LoadRequest request) = 0;
    virtual AnyObject LoadAssetSync(const std::string& assetName) = 0;
    virtual void UnloadAsset(const AnyObject& asset) = 0;
    virtual void LoadSceneSync(const std::string& sceneAssetName) = 0;
    virtual void UnloadScene(const std::string& sceneAssetName, UnloadSceneCallbacks callbacks, UserData userData) = 0;
    virtual std::vector<TaskInfo> GetAllLoadAssetInfos() const = 0;

    virtual void Update(float elapseSeconds, float realElapseSeconds) = 0;
};

} // namespace Morvell::Framework
