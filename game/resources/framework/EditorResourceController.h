/*
 * Fulfils IResourceController without bundles. The settings with a getter are stored and given
 * back, and most other calls take their arguments and do nothing. Callbacks handed in are dropped,
 * so code that waits for one to go on will not go on. Where a result is needed, a method gives an
 * empty value or throws a FrameworkError; HasAsset alone looks at the disk.
 */
#pragma once
// The controller of a set-up in which nothing is read from bundles: it keeps its settings, knows nothing, loads nothing
// and never calls back.

#include "game/resources/framework/IResourceController.h"

#include <filesystem>

namespace Morvell::Framework {

class EditorResourceController : public IResourceController {
public:
    ResourceStatus Status() const override { return {}; }
    std::string UpdatePrefixUri() const override { return _updatePrefixUri; }
    void SetUpdatePrefixUri(std::string address) override { _updatePrefixUri = std::move(address); }
    int GenerateReadWriteListLength() const override { return _generateReadWriteListLength; }
    void SetGenerateReadWriteListLength(int length) override { _generateReadWriteListLength = length; }
    int UpdateRetryCount() const override { return _updateRetryCount; }
    void SetUpdateRetryCount(int count) override { _updateRetryCount = count; }
    // The pool's number is the index into _pools, so it must be 0 or 1; a further LoaderPool value
    // needs a larger array.
    LoaderPoolSettings SettingsOf(LoaderPool pool) const override { return _pools[static_cast<int>(pool)]; }
    void SetSettingsOf(LoaderPool pool, const LoaderPoolSettings& settings) override {
        _pools[static_cast<int>(pool)] = settings;
    }

    // From here on the setters keep nothing, and there are no getters to ask for the values.
    void SetReadOnlyPath(std::string) override {}
    void SetReadWritePath(std::string) override {}
    void SetResourceMode(ResourceMode) override {}
    void SetCurrentVariant(std::string) override {}
    void SetObjectPoolManager(IObjectPoolService&) override {}
    void SetDownloadManager(IDownloadService&) override {}
    void SetDecryptResourceCallback(DecryptResourceCallback) override {}
    void SetResourceHelper(std::shared_ptr<IResourceHelper>) override {}
    // The helper is passed by value and not stored, so it is destroyed with the call.
    void AddLoadResourceAgentHelper(std::unique_ptr<ILoadResourceAgentHelper>) override {}

    void InitResources(InitResourcesCompleteCallback) override {}
    // Throws, unlike the calls around it that return nothing: there is no result to give.
    CheckVersionListResult CheckVersionList(int) override { throw NotImplemented(); }
    void UpdateVersionList(const VersionListInfo&, UpdateVersionListCallbacks) override {}
    void CheckResources(CheckResourcesCompleteCallback) override {}
    void UpdateResources(const std::string&, UpdateResourcesCompleteCallback) override {}
    IResourceGroup* GetResourceGroup(const std::string& = "") const override { throw NotImplemented(); }

    /// Here an asset's name is the path of a file.
    bool HasAsset(const std::string& assetName) const override {
        std::error_code error;
        // The overload with an error code does not throw on a file system error; a missing path or
        // a folder gives false. A relative name is resolved from the working folder.
        return std::filesystem::is_regular_file(assetName, error);
    }
    void Load(LoadRequest) override {}
    // Empty also for a name for which HasAsset says true.
    AnyObject LoadAssetSync(const std::string&) override { return {}; }
    void UnloadAsset(const AnyObject&) override {}
    void LoadSceneSync(const std::string&) override {}
    void UnloadScene(const std::string&, UnloadSceneCallbacks, UserData) override {}
    std::vector<TaskInfo> GetAllLoadAssetInfos() const override { throw NotImplemented(); }

    void Update(float, float) override {}

private:
    // Returns the error instead of throwing it, so that the throw stands in the methods themselves
    // and they need no return value.
    static FrameworkError NotImplemented() { return FrameworkError("The method or operation is not implemented."); }

    std::string _updatePrefixUri;
    // Both are 0 until they are set.
    int _generateReadWriteListLength = 0, _updateRetryCount = 0;
    LoaderPoolSettings _pools[2];
};

} // namespace Morvell::Framework
