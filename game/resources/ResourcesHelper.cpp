/*
 * Finds things in the login bundle and brings files from the web through a folder on the device.
 * The three DownLoad overloads differ only in how they decode: all go through Fetch, which looks
 * for a kept file first and otherwise asks DownLoadByWebRequest and keeps what came. The GetAsset
 * overloads meet in PutUnder, which turns a missing template into an Error.
 */
#include "game/resources/ResourcesHelper.h"

#include "engine/base/Http.h"
#include "engine/draw/SceneTemplate.h"
#include "engine/sound/WavFile.h"
#include "game/app/Define.h"
#include "game/app/helpers/PathHelper.h"
#include "game/resources/ResourcesService.h"

#include <algorithm>
#include <cctype>

namespace Morvell {

// FindBundle alone would not do in WebPackage mode, where it loads nothing by itself;
// LoadDependenciesBundle opens the file that came with the game. In Editor mode neither loads, and
// the result is null unless the bundle is already there.
std::shared_ptr<Bundle> ResourcesHelper::BuiltIn() {
    ResourcesService::Instance().LoadDependenciesBundle("Login");
    return ResourcesService::Instance().FindBundle("Login");
}

std::shared_ptr<const Picture> ResourcesHelper::LoadSprite(const std::string& path) {
    const std::shared_ptr<Bundle> bundle = BuiltIn();
    return bundle ? Pictures::TryFindNear(*bundle, path) : nullptr;
}

namespace {
Ref<SceneObject> PutUnder(const Ref<SceneObject>& object, Ref<SceneObject> parent, const std::string& name) {
    // Checked before the parent is touched, so a failed call changes nothing in the scene.
    if (!object) throw Error("Prefabs " + name + " not found!");
    object->SetParent(parent ? std::move(parent) : Define::Root());
    return object;
}
} // namespace

Ref<SceneObject> ResourcesHelper::GetAsset(const std::string& bundle, const std::string& prefabName,
                                           Ref<SceneObject> parent) {
    return PutUnder(ResourcesService::Instance().GetSceneObject(bundle, prefabName), std::move(parent), prefabName);
}

Ref<SceneObject> ResourcesHelper::GetAsset(const std::string& prefabName, Ref<SceneObject> parent) {
    const std::shared_ptr<SceneTemplate> found = Load<SceneTemplate>(prefabName);
    return PutUnder(found ? found->Instantiate() : nullptr, std::move(parent), prefabName);
}

void ResourcesHelper::DownLoadByWebRequest(Ref<RefTarget> host, const std::string& url, OnBytes callback) {
    SendHttp({.Url = url}, std::move(host), [callback = std::move(callback)](HttpResponse& response) {
        // The pointer leads into the response itself; a callback that needs the bytes later has to
        // copy them.
        callback(response.IsOk() ? &response.Body : nullptr);
    });
}

// An empty address ends here without a callback. A kept file is found by identifyId and ending
// alone, so another address with the same two gives the bytes kept before.
void ResourcesHelper::Fetch(Ref<RefTarget> host, const std::string& url, const std::string& identifyId,
                            OnBytes callback) {
    if (url.empty()) return;
    // The address comes from outside: of its ending only letters and digits name a folder.
    std::string ending = url.substr(url.rfind('.') + 1);
    // Cuts at the first other character: "a/b.png?v=2" gives "png?v=2" and then "png". Without a
    // dot, rfind gives npos, which plus 1 is 0, so "a/b" is taken whole and cut to "a".
    ending.erase(std::ranges::find_if_not(ending, [](unsigned char c) { return std::isalnum(c); }), ending.end());
    const std::optional<Path> file = JoinInside(PathHelper::cachePath() / ending, identifyId + "." + ending);
    // A kept file is answered before Fetch returns, without a look at the host.
    if (const std::optional<std::string> kept = file ? ReadFile(*file) : std::nullopt) return callback(&*kept);
    DownLoadByWebRequest(std::move(host), url, [file, callback = std::move(callback)](const std::string* bytes) {
        // Without a usable path, or when the folder cannot be made, the bytes are still handed on,
        // just not kept.
        if (bytes && file && MakeFolder(file->parent_path())) WriteFileWhole(*file, *bytes);
        callback(bytes);
    });
}

void ResourcesHelper::DownLoad(Ref<RefTarget> host, const std::string& url, const std::string& identifyId,
                               OnTexture callback) {
    // Wrapping the lambda in OnSprite chooses the overload that decodes a picture; its surface is
    // then passed on.
    DownLoad(std::move(host), url, identifyId, OnSprite([callback = std::move(callback)](const auto& picture) {
                 callback(picture ? picture->Surface : nullptr);
             }));
}

void ResourcesHelper::DownLoad(Ref<RefTarget> host, const std::string& url, const std::string& identifyId,
                               OnSprite callback) {
    Fetch(std::move(host), url, identifyId, [callback = std::move(callback)](const std::string* bytes) {
        callback(bytes ? Pictures::Decode(*bytes) : nullptr);
    });
}

void ResourcesHelper::DownLoad(Ref<RefTarget> host, const std::string& url, const std::string& identifyId,
                               OnClip callback) {
    // identifyId is copied into the lambda because the answer may come after this call has
    // returned.
    Fetch(std::move(host), url, identifyId, [identifyId, callback = std::move(callback)](const std::string* bytes) {
        callback(bytes ? DecodeWav(identifyId, *bytes) : nullptr);
    });
}

} // namespace Morvell
