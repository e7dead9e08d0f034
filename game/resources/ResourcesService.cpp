/*
 * Keeps the loaded bundles by lower-case name and makes scene objects from them, directly or
 * through pools. Background loads wait in _loading until Update finishes them; direct loads go
 * through OpenFile at once. Both end in Keep, which puts the bundle into _loaded. Update does
 * nothing until ParseVersionInfo has set IsInit, but loads may be queued before that.
 */
#include "game/resources/ResourcesService.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/Picture.h"
#include "engine/draw/SceneTemplate.h"
#include "game/app/Define.h"
#include "game/app/helpers/LogHelper.h"
#include "game/app/helpers/PathHelper.h"
#include "game/app/scene/SceneObjectPoolHelper.h"
#include "game/resources/DownloadServices.h"
#include "game/resources/ResourcesHelper.h"

#include <algorithm>

namespace Morvell {

namespace {
/// They come just before their battle, and leave after it.
bool IsOfBattle(std::string_view bundle) { return bundle.starts_with("monstr_") || bundle.starts_with("map_"); }
} // namespace

ResourcesService::ResourcesService() {
    DownloadServices::Instance().InitVersionInfo([this](const std::string& data) { ParseVersionInfo(data); });
}

// Empty data leaves an empty list and still sets IsInit, so that queued loads are worked off
// instead of waiting for good.
void ResourcesService::ParseVersionInfo(const std::string& data) {
    _assetVersionInfo = {};
    if (!data.empty()) _assetVersionInfo.Parse(data);
    IsInit = true;
}

std::string ResourcesService::GetFullName(const std::string& assetBundleName) const {
    return _assetVersionInfo.GetAssetName(assetBundleName);
}

bool ResourcesService::IsABLoaded(const std::string& assetBundleName) const {
    return _loaded.contains(ToLower(assetBundleName));
}

void ResourcesService::LoadBundleAsync(const std::string& assetBundleName, std::function<void()> onComplete) {
    // In Editor mode nothing is queued, and onComplete is dropped without being called.
    if (GetResourceType() == ResourceType::Editor) return;
    const std::string name = ToLower(assetBundleName);
    auto load = std::ranges::find(_loading, name, &Load::Name);
    if (load == _loading.end()) {
        // A bundle that is already loaded still gets an entry, so that its callback runs in Update
        // and not inside this call, but it does not count as loading under way.
        if (!_loaded.contains(name)) _asyncLoadCompleted = false;
        load = _loading.insert(load, Load{name, {}});
    }
    // Requests for one bundle share an entry: "Monstr_100" and "monstr_100" give one load with two
    // callbacks, run in the order in which they were added.
    if (onComplete) load->OnComplete.push_back(std::move(onComplete));
}

// Names that are loaded or queued already do no harm, since LoadBundleAsync joins them. The queue
// shrinks by at most one an Update, so 30 names need at least 30.
void ResourcesService::LoadAllAsset() {
    for (const std::string& name : _assetVersionInfo.NamesWith("")) LoadBundleAsync(name);
}

void ResourcesService::LoadAllMonster() {
    for (const std::string& name : _assetVersionInfo.NamesWith("monstr_")) LoadBundleAsync(name);
}

void ResourcesService::Update() {
    if (!IsInit) return;
    if (GetResourceType() == ResourceType::WebPackage) DownloadServices::Instance().Update();
    if (Pictures::AreWaiting()) return; // so whoever waits for the loads waits for their pictures, too
    std::shared_ptr<Bundle> bundle;
    // IsDone also fills in the bundle. The search stops at the first load that is done, so the
    // bundle belongs to that one. From the content server a later load may overtake an earlier
    // one.
    const auto done = std::ranges::find_if(_loading, [&](const Load& load) { return IsDone(load, bundle); });
    if (done == _loading.end()) return;
    // Taken out of the queue before the callbacks run: they may call LoadBundleAsync, which can
    // grow _loading and make the iterator invalid.
    const Load load = std::move(*done);
    _loading.erase(done);
    // Kept before the callbacks, so that they find the bundle loaded. For a null bundle Keep does
    // nothing, and the callbacks run all the same.
    Keep(load.Name, std::move(bundle));
    for (const auto& onComplete : load.OnComplete) Guarded(onComplete);
    // Set after the callbacks, so that loads they have asked for are counted.
    _asyncLoadCompleted = _loading.empty();
}

bool ResourcesService::IsDone(const Load& load, std::shared_ptr<Bundle>& bundle) const {
    // It may have been loaded directly while it was queued. The bundle then stays null, and Keep
    // leaves the loaded one as it is.
    if (_loaded.contains(load.Name)) return true;
    if (GetResourceType() == ResourceType::WebPackage) return DownloadServices::Instance().Take(load.Name, bundle);
    // From the local folder the file is opened right here, within the frame, so the first load in
    // the queue is always the one that is done.
    bundle = OpenFile(load.Name, GetFullName(load.Name));
    return true;
}

std::shared_ptr<Bundle> ResourcesService::OpenFile(const std::string& name, const std::string& fileName) {
    // This text is logged when JoinInside refuses the name; otherwise Bundle::Open is given the
    // string for its own reason.
    std::string error = "its name leads out of the folder";
    const std::optional<Path> file = JoinInside(PathHelper::AtreamingAssetsPath(), fileName);
    std::shared_ptr<Bundle> bundle = file ? Bundle::Open(*file, &error) : nullptr;
    if (!bundle) LogOnce(LogLevel::Error, "the bundle " + name + " could not be opened: " + error);
    return bundle;
}

void ResourcesService::Keep(const std::string& name, std::shared_ptr<Bundle> bundle, bool sendsPictures) {
    if (!bundle) return;
    // A UI package keeps its bundle for the layouts, and it is that one's pictures that it will show again.
    std::weak_ptr<Bundle>& known = _everLoaded[name];
    // Say "monstr_100" was unloaded while somebody still holds its bundle: on the next load lock()
    // gives that one, and the newly opened copy is let go. With another Name() the new bundle
    // takes its place. The pointers are weak, so this map keeps no bundle alive.
    if (const auto held = known.lock(); held && held->Name() == bundle->Name()) bundle = held;
    known = bundle;
    if (sendsPictures && IsOfBattle(name)) Pictures::UploadSoon(*bundle);
    // Must come after the upload, as the pointer is moved away here. try_emplace does not replace
    // a bundle that is already loaded.
    _loaded.try_emplace(name, std::move(bundle));
}

void ResourcesService::LoadBundle(const std::string& assetBundleName, bool sendsPictures) {
    const std::string name = ToLower(assetBundleName);
    // In the other modes this returns silently; whoever needs the bundle has to look for it
    // afterwards, as FindBundle does.
    if (_loaded.contains(name) || GetResourceType() != ResourceType::LocalPackage) return;
    Keep(name, OpenFile(name, GetFullName(name)), sendsPictures);
}

void ResourcesService::LoadDependenciesBundle(const std::string& assetBundleName) {
    if (GetResourceType() != ResourceType::WebPackage) return LoadBundle(assetBundleName);
    const std::string name = ToLower(assetBundleName);
    if (_loaded.contains(name)) return;
    // The content server's list may be newer than the files that came with the game.
    AssetVersionInfo cameWithGame;
    cameWithGame.Parse(DownloadServices::ReadLocalVersionInfo());
    Keep(name, OpenFile(name, cameWithGame.GetAssetName(name)));
}

// The file is opened under the name as given, upper case included, while the key is in lower case.
// The mode is not asked.
void ResourcesService::LoadSoundBundle(const std::string& assetBundleName) {
    const std::string name = ToLower(assetBundleName);
    if (!_loaded.contains(name)) Keep(name, OpenFile(name, assetBundleName));
}

// May open a file within the call. A failed load leaves no mark, so the next call tries again. In
// WebPackage mode it finds only what is loaded already.
std::shared_ptr<Bundle> ResourcesService::FindBundle(const std::string& assetBundleName) {
    const std::string name = ToLower(assetBundleName);
    auto found = _loaded.find(name);
    if (found == _loaded.end()) {
        LoadBundle(name);
        found = _loaded.find(name);
    }
    return found == _loaded.end() ? nullptr : found->second;
}

std::shared_ptr<Bundle> ResourcesService::GetAsset(const std::string& assetBundleName) {
    std::shared_ptr<Bundle> bundle = FindBundle(assetBundleName);
    if (!bundle) throw Error("not found asset: " + ToLower(assetBundleName));
    return bundle;
}

void ResourcesService::ReportMissing(const std::string& assetName, const std::string& assetBundleName) {
    LogHelper::LogError(assetName + " not in " + assetBundleName);
}

/// By its kind too: an object often has the name of its effect or its unit.
static std::shared_ptr<SceneTemplate> FindTemplate(const std::string& assetBundleName, const std::string& prefabName) {
    auto found = ResourcesService::Instance().GetAsset(assetBundleName)->Load<SceneTemplate>(prefabName, "object");
    if (!found) LogHelper::LogError(prefabName + " not in " + assetBundleName);
    return found;
}

// A missing bundle throws in FindTemplate; a bundle without the template is logged and gives null.
Ref<SceneObject> ResourcesService::GetSceneObject(const std::string& assetBundleName, const std::string& prefabName) {
    const std::shared_ptr<SceneTemplate> found = FindTemplate(assetBundleName, prefabName);
    return found ? found->Instantiate() : nullptr;
}

Ref<SceneObject> ResourcesService::GetSceneObject(const std::string& assetBundleName, const std::string& prefabName,
                                                  Vec3 position) {
    const Ref<SceneObject> object = GetSceneObject(assetBundleName, prefabName);
    if (object) object->SetPosition(position);
    return object;
}

Ref<SceneObject> ResourcesService::GetSceneObject(const std::string& assetBundleName) {
    // The template's name ends before the first dot: "Slime.ab" gives "Slime", and a name without
    // a dot is taken whole.
    return GetSceneObject(assetBundleName, assetBundleName.substr(0, assetBundleName.find('.')));
}

Ref<SceneObject> ResourcesService::GetObjFromBundlePool(const std::string& assetName,
                                                        const std::string& assetsBundleName, Vec3 position,
                                                        Vec3 eulerAngles, Ref<SceneObject> parent) {
    // "Hit" from "Battle" has the pool "Hit@Battle". Case is kept here, so "battle" would get a
    // pool of its own.
    const std::string poolName = assetName + "@" + assetsBundleName;
    SceneObjectPoolHelper& pools = SceneObjectPoolHelper::Instance();
    if (!pools.HasPool(poolName)) {
        // Looked up before the pool is made, so that a missing template leaves no pool behind that
        // later calls would take for a good one.
        if (!FindTemplate(assetsBundleName, assetName)) return nullptr;
        // By name: the bundle may be unloaded and come back while the pool lives.
        pools.AddPool(poolName, [assetName, assetsBundleName] {
            return ResourcesService::Instance().GetSceneObject(assetsBundleName, assetName);
        });
    }
    return pools.Pop(poolName, position, eulerAngles, parent ? std::move(parent) : Define::Root());
}

Ref<SceneObject> ResourcesService::GetObjFromPool(const std::string& assetsBundleName) {
    return GetObjFromBundlePool(assetsBundleName.substr(0, assetsBundleName.find('.')), assetsBundleName);
}

Ref<SceneObject> ResourcesService::GetObjFromResourcesPool(const std::string& name, const std::string& path) {
    const std::string poolName = path + "@" + name;
    SceneObjectPoolHelper& pools = SceneObjectPoolHelper::Instance();
    if (!pools.HasPool(poolName)) {
        const auto found = ResourcesHelper::Load<SceneTemplate>(path + "/" + name);
        if (!found) return nullptr;
        // Here the pool holds the template itself, so making more objects does not need the bundle
        // again.
        pools.AddPool(poolName, [found] { return found->Instantiate(); });
    }
    return pools.Pop(poolName, Vec3(0), Vec3(0), Define::Root());
}

void ResourcesService::UnloadBundle(const std::string& assetBundleName) {
    const std::string name = ToLower(assetBundleName);
    LogInfo("卸载资源：{}", name);
    // Gives up only this service's share of the bundle. A background load of the same name stays
    // in the queue.
    _loaded.erase(name);
}

Routine ResourcesService::UnloadAssetWhenEndGame() {
    // The names are copied first, because UnloadBundle erases from _loaded and other code may
    // change the map between frames. A bundle loaded after this point stays, and a name that is
    // gone by its turn is simply not found.
    std::vector<std::string> names;
    for (const auto& [name, bundle] : _loaded)
        if (IsOfBattle(name)) names.push_back(name);
    for (const std::string& name : names) {
        UnloadBundle(name);
        co_await NextFrame();
    }
}

} // namespace Morvell
