#pragma once
// The one loader of the game's bundles. Objects are named by their bundle and their key in it:
//
//     ResourcesService& resources = ResourcesService::Instance();
//     Ref<SceneObject> slime = resources.GetSceneObject("Monstr_100", "Slime");
//     resources.LoadBundleAsync(AssetsBundles::Ball, [] { ... }); // in a later frame
//
// A bundle is loaded at once when something is asked of it, or in the background: of those one is finished a frame, so
// that no frame waits long. Its pictures go to the graphics device in the frames after that. A bundle that is missing
// or damaged is logged, and its load ends without it.

#include "engine/base/Math.h"
#include "engine/base/Routine.h"
#include "engine/bundles/Bundle.h"
#include "game/app/framework/Singleton.h"
#include "game/resources/AssetVersionInfo.h"

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

namespace Engine {
class SceneObject;
}

namespace Morvell {

/// Where bundles come from. Auto is the same as LocalPackage.
enum class ResourceType {
    Editor,       ///< nowhere: nothing is loaded
    LocalPackage, ///< the folder that came with the game
    WebPackage,   ///< the content server; nothing is loaded at once
    Auto
};

class ResourcesService : public Singleton<ResourcesService> {
public:
    /// A setting of the build.
    static inline ResourceType Mode = ResourceType::LocalPackage;
    static ResourceType GetResourceType() { return Mode == ResourceType::Auto ? ResourceType::LocalPackage : Mode; }

    ResourcesService();

    /// The list of bundles is there: loads may begin.
    bool IsInit = false;
    void ParseVersionInfo(const std::string& data);
    std::string GetFullName(const std::string& assetBundleName) const;

    // --- loading ---

    /// Loads a bundle in the background, or joins its load. `onComplete` runs in a later frame, also when the bundle is
    /// there already or there is no such bundle.
    void LoadBundleAsync(const std::string& assetBundleName, std::function<void()> onComplete = {});
    /// Loads a bundle now. Only bundles that came with the game can be.
    void LoadBundle(const std::string& assetBundleName, bool sendsPictures = true);
    /// The same in every mode: some bundles come with the game also where the others are downloaded.
    void LoadDependenciesBundle(const std::string& assetBundleName);
    /// The same for a file that is named like its bundle, without a hash.
    void LoadSoundBundle(const std::string& assetBundleName);
    void LoadAllAsset();
    void LoadAllMonster();
    bool IsABLoaded(const std::string& assetBundleName) const;
    /// No background load is under way.
    bool AsyncLoadCompleted() const { return _asyncLoadCompleted; }
    int NeedLoadCount() const { return static_cast<int>(_loading.size()); }

    // --- what is in a bundle ---

    /// Loads it when needed; none, logged, when there is no such bundle.
    std::shared_ptr<Bundle> FindBundle(const std::string& assetBundleName);
    /// The same, but throws.
    std::shared_ptr<Bundle> GetAsset(const std::string& assetBundleName);
    /// The object of this key; none, logged, when the bundle has no such key.
    template <class T> std::shared_ptr<T> GetAsset(const std::string& assetName, const std::string& assetBundleName) {
        std::shared_ptr<T> asset = GetAsset(assetBundleName)->template Load<T>(assetName);
        if (!asset) ReportMissing(assetName, assetBundleName);
        return asset;
    }

    // --- scene objects ---

    /// A new object from a template; none, logged, when the bundle has no such template.
    Ref<SceneObject> GetSceneObject(const std::string& assetBundleName, const std::string& prefabName);
    Ref<SceneObject> GetSceneObject(const std::string& assetBundleName, const std::string& prefabName, Vec3 position);
    /// From the template that has the bundle's own name.
    Ref<SceneObject> GetSceneObject(const std::string& assetBundleName);
    /// From the pool "asset@bundle", which is made when it is first needed. SceneObjectPoolHelper takes it back.
    Ref<SceneObject> GetObjFromBundlePool(const std::string& assetName, const std::string& assetsBundleName,
                                          Vec3 position = Vec3(0), Vec3 eulerAngles = Vec3(0),
                                          Ref<SceneObject> parent = nullptr);
    Ref<SceneObject> GetObjFromPool(const std::string& assetsBundleName);
    /// From the template "path/name" that is built into the program.
    Ref<SceneObject> GetObjFromResourcesPool(const std::string& name, const std::string& path);

    // --- unloading ---

    /// Objects that somebody holds stay usable, and so do pools of its objects.
    void UnloadBundle(const std::string& assetBundleName);
    /// Unloads monsters and maps, one bundle a frame.
    Routine UnloadAssetWhenEndGame();

    /// Finishes at most one background load. Called first in every frame.
    void Update();

private:
    struct Load {
        std::string Name;
        std::vector<std::function<void()>> OnComplete;
    };
    /// False while it is under way. `bundle` is none when there is no such bundle.
    bool IsDone(const Load& load, std::shared_ptr<Bundle>& bundle) const;
    static std::shared_ptr<Bundle> OpenFile(const std::string& name, const std::string& fileName);
    void Keep(const std::string& name, std::shared_ptr<Bundle> bundle, bool sendsPictures = true);
    static void ReportMissing(const std::string& assetName, const std::string& assetBundleName);

    AssetVersionInfo _assetVersionInfo;
    std::unordered_map<std::string, std::shared_ptr<Bundle>> _loaded; ///< by lower-case names
    std::unordered_map<std::string, std::weak_ptr<Bundle>> _everLoaded;
    std::vector<Load> _loading;                                       ///< in the order in which they were asked for
    bool _asyncLoadCompleted = true;
};

} // namespace Morvell
