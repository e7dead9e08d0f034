/*
 * Builds the ResourceController, configures it with fixed limits and the registered partner
 * services, and passes each frame on to it. The order of the calls in Init matters, because the
 * controller makes its workers when the mode is set and freezes several settings once it has an
 * agent. The file also turns a scene load into the general load request that assets use.
 */
#include "game/resources/framework/ResourceService.h"

#include "game/app/helpers/PathHelper.h"
#include "game/resources/framework/EditorResourceController.h"
#include "game/resources/framework/ResourceController.h"
#include "game/resources/framework/downloads/DownloadService.h"
#include "game/resources/framework/loader/DefaultHelpers.h"
#include "game/resources/framework/pools/ObjectPoolService.h"

namespace Morvell::Framework {

namespace {
template <class Service> Service& Partner(std::string_view name) {
    Service* service = GameService::GetService<Service>();
    if (!service) throw FrameworkError("You should register a {}", name);
    return *service;
}
} // namespace

// The cast gives null for another kind of controller, which converts to false. Before Init,
// Controller throws instead.
bool IResourceService::UseEditorMode() const { return dynamic_cast<EditorResourceController*>(&Controller()); }

void IResourceService::LoadScene(std::string sceneAssetName, LoadSceneCallbacks callbacks, int priority,
                                 UserData userData) {
    // Success starts out null and is wrapped only if the caller gave one. Wrapping an empty
    // function would make it look set, and the controller's check for a missing success callback
    // would pass.
    LoadAnyCallbacks any{nullptr, std::move(callbacks.Others)};
    if (callbacks.Success)
        any.Success = [success = std::move(callbacks.Success)](auto& name, AnyObject, float duration, auto& data) {
            success(name, duration, data);
        };
    // The empty second field is where LoadAsset puts the type it wants; `true` marks the request
    // as a scene.
    Controller().Load({std::move(sceneAssetName), {}, true, priority, std::move(any), std::move(userData)});
}

IResourceController& ResourceService::Controller() const {
    if (!_resourceController) throw FrameworkError("You must initialise the resource service first.");
    return *_resourceController;
}

void ResourceService::Init() {
    constexpr float idleSeconds = 120;
    constexpr int assets = 2048, resources = 1024, retries = 3, agents = 5;

    _resourceController = std::make_unique<ResourceController>();
    IResourceController& controller = *_resourceController;
    controller.SetDecryptResourceCallback(
        [](const ResourceInfo& resource, std::string& bytes) { resource.Scramble(bytes); });
    controller.SetReadOnlyPath(std::filesystem::absolute(PathHelper::AtreamingAssetsPath()));
    controller.SetReadWritePath(std::filesystem::absolute(PathHelper::PersistentDataPath()));
    controller.SetResourceMode(resourceMode);
    controller.SetDownloadManager(Partner<IDownloadService>("IDownloadService"));
    controller.SetObjectPoolManager(Partner<IObjectPoolService>("IObjectPoolService"));
    // By position: release interval 120, capacity 2048, expire time 120. Priority is left out and
    // stays 0.
    controller.SetSettingsOf(LoaderPool::Asset, {idleSeconds, assets, idleSeconds});
    controller.SetSettingsOf(LoaderPool::Resource, {idleSeconds, resources, idleSeconds});
    // Both values are kept in the updater, which package mode does not have, so the setters would
    // throw there.
    if (resourceMode == ResourceMode::Updatable) {
        controller.SetGenerateReadWriteListLength(OneMegaBytes);
        controller.SetUpdateRetryCount(retries);
    }
    controller.SetResourceHelper(std::make_shared<DefaultResourceHelper>());
    // The agents come last, since the first one closes the paths, the decrypt callback and the
    // helper to further changes.
    for (int i = 0; i < agents; ++i)
        controller.AddLoadResourceAgentHelper(std::make_unique<DefaultLoadResourceAgentHelper>());
}

void ResourceService::Update(float elapseSeconds, float realElapseSeconds) {
    Controller().Update(elapseSeconds, realElapseSeconds);
}

} // namespace Morvell::Framework
