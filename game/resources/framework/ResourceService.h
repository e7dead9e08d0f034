#pragma once
// The front of the resource framework, which the game does not start: it loads through ResourcesService.
// A program that wants it registers it with its two partners and calls GameService::Update each frame.
//
//     ObjectPoolService::Register(), DownloadService::Register(), ResourceService::Register();
//     GameService::Init();
//
// Package mode: InitResources, then load. Updatable mode: SetUpdatePrefixUri; CheckVersionList, and UpdateVersionList
// when it is needed; CheckResources; UpdateResources for all or for groups; then load what is there.
// `resource-pack` writes the files of both (tools/ResourcePack/).

#include "game/app/apart/GameService.h"
#include "game/resources/framework/IResourceController.h"

namespace Morvell::Framework {

class IResourceService : public IService {
public:
    /// For the rest: groups, the events of updates, counts and settings. Throws before Init.
    virtual IResourceController& Controller() const = 0;
    bool UseEditorMode() const;
    Framework::ResourceMode ResourceMode() const { return Controller().Status().ResourceMode; }
    std::string UpdatePrefixUri() const { return Controller().UpdatePrefixUri(); }
    void SetUpdatePrefixUri(std::string address) { Controller().SetUpdatePrefixUri(std::move(address)); }

    void InitResources(InitResourcesCompleteCallback callback) { Controller().InitResources(std::move(callback)); }
    CheckVersionListResult CheckVersionList(int latest) { return Controller().CheckVersionList(latest); }
    void UpdateVersionList(const VersionListInfo& latest, UpdateVersionListCallbacks callbacks) {
        Controller().UpdateVersionList(latest, std::move(callbacks));
    }
    void CheckResources(CheckResourcesCompleteCallback callback) { Controller().CheckResources(std::move(callback)); }
    void UpdateResources(UpdateResourcesCompleteCallback callback) { UpdateResources("", std::move(callback)); }
    void UpdateResources(const std::string& resourceGroupName, UpdateResourcesCompleteCallback callback) {
        Controller().UpdateResources(resourceGroupName, std::move(callback));
    }

    bool HasAsset(const std::string& assetName) const { return Controller().HasAsset(assetName); }
    /// Each asset that a load hands out is given back by one UnloadAsset.
    template <class T>
    void LoadAsset(std::string assetName, LoadAssetCallbacks<T> callbacks, int priority = DefaultPriority,
                   UserData userData = {}) {
        LoadAnyCallbacks any{nullptr, std::move(callbacks.Others)};
        if (callbacks.Success)
            any.Success = [success = std::move(callbacks.Success)](auto& name, AnyObject asset, float duration,
                                                                   auto& data) {
                success(name, asset.template As<T>(), duration, data);
            };
        Controller().Load({std::move(assetName), typeid(T), false, priority, std::move(any), std::move(userData)});
    }
    template <class T>
    void LoadAsset(std::string assetName, std::function<void(std::shared_ptr<T>)> onLoadAssetSuccess) {
        const auto success = [=](auto&, std::shared_ptr<T> asset, float, auto&) {
            if (onLoadAssetSuccess) onLoadAssetSuccess(std::move(asset));
        };
        LoadAsset<T>(std::move(assetName), LoadAssetCallbacks<T>{success});
    }
    AnyObject LoadAssetSync(const std::string& assetName) { return Controller().LoadAssetSync(assetName); }
    template <class T> std::shared_ptr<T> LoadAssetSync(const std::string& assetName) {
        const AnyObject asset = LoadAssetSync(assetName);
        if (asset && !asset.Is<T>()) UnloadAsset(asset); // the caller will never hold it
        return asset.As<T>();
    }
    void UnloadAsset(const AnyObject& asset) { Controller().UnloadAsset(asset); }

    void LoadScene(std::string sceneAssetName, LoadSceneCallbacks callbacks, int priority = DefaultPriority,
                   UserData userData = {});
    void LoadSceneSync(const std::string& sceneAssetName) { Controller().LoadSceneSync(sceneAssetName); }
    void UnloadScene(const std::string& sceneAssetName, UnloadSceneCallbacks callbacks = {}, UserData userData = {}) {
        Controller().UnloadScene(sceneAssetName, std::move(callbacks), std::move(userData));
    }
};

class ResourceService : public ServiceSingleton<ResourceService>, public IResourceService {
public:
    Framework::ResourceMode resourceMode = ResourceMode::Package; ///< before Init

    IResourceController& Controller() const override;
    void Init() override;
    void Update(float elapseSeconds, float realElapseSeconds) override;

private:
    std::unique_ptr<IResourceController> _resourceController;
};

} // namespace Morvell::Framework
