/*
 * Carries out the loader's steps on files, web requests and bundles, and reports through events
 * and callbacks. The agent helper holds one planned piece of work at a time: a call such as
 * ReadFile or LoadAsset plans it, and the next Update runs it and raises completion or error.
 * ReadBytes first waits for its bytes and plans only when they arrive. The resource helper has no
 * Update; its answers come from requests or from routines that wait a frame.
 */
#include "game/resources/framework/loader/DefaultHelpers.h"

#include "engine/base/Log.h"
#include "engine/base/Routine.h"
#include "engine/bundles/Bundle.h"
#include "game/resources/framework/downloads/DownloadAgentHelper.h"
#include "game/resources/framework/loader/BundleAssets.h"
#include "game/resources/framework/utility/Utility.h"

#include <climits>

namespace Morvell::Framework {

namespace {
// The action is taken by value, so the coroutine keeps its own copy across the wait; a reference
// could outlive what it refers to.
Routine InNextFrame(std::function<void()> action) {
    co_await NextFrame();
    action();
}

/// Answers in a later frame, unless the owner is gone by then.
void Fetch(const std::string& uri, const Ref<RefTarget>& owner, LoadBytesCallback done) {
    constexpr std::string_view fileScheme = "file://";
    if (!uri.starts_with(fileScheme)) {
        SendHttp({.Url = uri, .TimeoutSeconds = 0, .SizeLimit = INT_MAX}, owner, [=](HttpResponse& answer) {
            const std::string error = ErrorTextOf(answer);
            done(uri, error.empty() ? std::move(answer.Body) : "", error);
        });
        return;
    }
    StartRoutine(owner, InNextFrame([=] {
                     std::optional<std::string> bytes = Engine::ReadFile(uri.substr(fileScheme.size()));
                     // An empty file gives no bytes and no error, a file that cannot be opened
                     // gives no bytes and an error text; callers can tell them apart only by that
                     // text.
                     const char* error = bytes ? "" : "Cannot open the file";
                     done(uri, std::move(bytes).value_or(""), error);
                 }));
}
} // namespace

// Each caller passes whether its own completion event has no listener. On false it returns without
// planning anything, and the warning is the only trace, as no error event is raised.
bool DefaultLoadResourceAgentHelper::HasHandlers(bool isCompletionUnheard) const {
    if (!isCompletionUnheard && !LoadResourceAgentHelperUpdate.IsEmpty() && !LoadResourceAgentHelperError.IsEmpty())
        return true;
    LogWarning("Load resource agent helper handler is invalid.");
    return false;
}

void DefaultLoadResourceAgentHelper::Plan(LoadResourceProgress kind, std::function<void()> work) {
    // There is a single slot: planning again before the next Update replaces the earlier work.
    _kind = kind;
    _work = std::move(work);
}

void DefaultLoadResourceAgentHelper::ReadFile(const std::string& fullPath) {
    if (!HasHandlers(LoadResourceAgentHelperReadFileComplete.IsEmpty())) return;
    Plan(LoadResourceProgress::LoadResource, [=, this] {
        if (const auto bundle = Bundle::Open(fullPath)) return LoadResourceAgentHelperReadFileComplete(bundle);
        Fail(LoadResourceStatus::NotExist,
             fmt::format("Can not load asset bundle from file '{}' which is not a valid asset bundle.", fullPath));
    });
}

void DefaultLoadResourceAgentHelper::ReadBytes(const std::string& fullPath) {
    if (!HasHandlers(LoadResourceAgentHelperReadBytesComplete.IsEmpty())) return;
    Fetch(Utility::Path::GetRemotePath(fullPath), this, [=, this](auto&, std::string bytes, const std::string& error) {
        // The answer is only planned here, so it is raised from Update like the others. Until it
        // arrives there is no work, and Update reports no progress.
        Plan(LoadResourceProgress::ReadResource, [=, this, bytes = std::move(bytes)]() mutable {
            if (error.empty()) return LoadResourceAgentHelperReadBytesComplete(bytes);
            Fail(LoadResourceStatus::NotExist,
                 fmt::format("Can not load asset bundle '{}' with error message '{}'.", fullPath, error));
        });
    });
}

void DefaultLoadResourceAgentHelper::ParseBytes(std::string bytes) {
    if (!HasHandlers(LoadResourceAgentHelperParseBytesComplete.IsEmpty())) return;
    // Moving the bytes out when the work runs is possible because Update takes the work out of its
    // slot and runs it once.
    Plan(LoadResourceProgress::LoadResource, [this, bytes = std::move(bytes)]() mutable {
        if (const auto bundle = Bundle::OpenBytes(std::move(bytes)))
            return LoadResourceAgentHelperParseBytesComplete(bundle);
        Fail(LoadResourceStatus::NotExist, "Can not load asset bundle from memory which is not a valid asset bundle.");
    });
}

void DefaultLoadResourceAgentHelper::LoadAsset(const AnyObject& resource, const std::string& assetName,
                                               std::optional<std::type_index> assetType, bool isScene) {
    using enum LoadResourceStatus;
    if (!HasHandlers(LoadResourceAgentHelperLoadComplete.IsEmpty())) return;
    // Errors in the arguments are raised at once, within this call; those of the loading itself
    // come from the next Update.
    if (!resource.Is<Bundle>())
        return Fail(TypeError, "Can not load asset bundle from loaded resource which is not an asset bundle.");
    if (assetName.empty()) return Fail(AssetError, "Can not load asset from asset bundle which child name is invalid.");
    const std::shared_ptr<Bundle> bundle = resource.As<Bundle>();
    if (!isScene)
        return Plan(LoadResourceProgress::LoadAsset, [=, this] {
            const AnyObject asset = LoadFromBundle(bundle, assetName);
            // Without a wanted type any asset fits. With one, the type must be exactly the same,
            // and a mismatch is reported like a missing asset.
            if (asset && assetType.value_or(asset.Type()) == asset.Type())
                return LoadResourceAgentHelperLoadComplete(asset);
            Fail(AssetError, fmt::format("Can not load asset '{}' from asset bundle which is not exist.", assetName));
        });

    const std::optional<std::string> sceneName = KeyOfAsset(assetName);
    if (!sceneName) return Fail(AssetError, fmt::format("Scene name '{}' is invalid.", assetName));
    Plan(LoadResourceProgress::LoadScene, [=, this] {
        AddedScenes& scenes = AddedScenes::Instance();
        if (scenes.Add(*bundle, *sceneName)) return LoadResourceAgentHelperLoadComplete(scenes.NewSceneAsset());
        Fail(AssetError, fmt::format("Can not load scene asset '{}' from asset bundle.", assetName));
    });
}

void DefaultLoadResourceAgentHelper::Update(float, float) {
    if (!_work) return;
    // A listener may call Reset here, which empties the slot; that is why the work is tested again
    // before it runs.
    LoadResourceAgentHelperUpdate(_kind, 1);
    const std::function<void()> work = std::exchange(_work, nullptr); // it plans the next
    if (work && !Guarded(work)) Fail(LoadResourceStatus::AssetError, "Can not read the asset.");
}

void DefaultLoadResourceAgentHelper::Reset() {
    // Drops work that is planned already, while the next line deals with a fetch that has yet to
    // plan its own.
    _work = nullptr;
    EndRefs(); // bytes that are on their way are not heard
}

void DefaultResourceHelper::LoadBytes(const std::string& fileUri, LoadBytesCallback loadBytesCallback) {
    if (loadBytesCallback) Fetch(fileUri, this, std::move(loadBytesCallback));
}

void DefaultResourceHelper::UnloadScene(const std::string& sceneAssetName, UnloadSceneCallbacks callbacks,
                                        UserData userData) {
    const std::optional<std::string> sceneName = KeyOfAsset(sceneAssetName);
    // The scene is removed at once, whether or not a callback is set. Failure is called within
    // this call, success in a later frame.
    if (!sceneName || !AddedScenes::Instance().Remove(*sceneName)) {
        if (callbacks.Failure) callbacks.Failure(sceneAssetName, userData);
    } else if (callbacks.Success) {
        StartRoutine(this, InNextFrame([=] { callbacks.Success(sceneAssetName, userData); }));
    }
}

} // namespace Morvell::Framework
