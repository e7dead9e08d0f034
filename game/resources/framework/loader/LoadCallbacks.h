#pragma once
// What a load tells its caller. Only the success callback is needed; the user data come back as they were given.

#include "game/resources/framework/lists/ResourceTables.h"
#include "game/resources/framework/pools/AnyObject.h"

#include <any>

namespace Morvell::Framework {

enum class LoadResourceStatus { Success, NotReady, NotExist, DependencyError, TypeError, AssetError };
enum class LoadResourceProgress { Unknown, ReadResource, LoadResource, LoadAsset, LoadScene };

using UserData = std::any;

/// What assets and scenes have in common.
struct LoadCallbacks {
    /// Without it a failure that shows at once throws, and a later one is not told.
    std::function<void(const std::string& name, LoadResourceStatus, const std::string& errorMessage, const UserData&)>
        Failure;
    std::function<void(const std::string& name, float progress, const UserData&)> Update;
    std::function<void(const std::string& name, const std::string& dependencyAssetName, int loadedCount, int totalCount,
                       const UserData&)>
        DependencyAsset;
};

template <class Asset> struct LoadCallbacksOf {
    std::function<void(const std::string& assetName, Asset asset, float duration, const UserData&)> Success;
    LoadCallbacks Others = {};
};
template <class T> using LoadAssetCallbacks = LoadCallbacksOf<std::shared_ptr<T>>;
using LoadAnyCallbacks = LoadCallbacksOf<AnyObject>;

struct LoadSceneCallbacks {
    std::function<void(const std::string& sceneAssetName, float duration, const UserData&)> Success;
    LoadCallbacks Others = {};
};

struct UnloadSceneCallbacks {
    std::function<void(const std::string&sceneAssetName, const UserData&)> Success, Failure;
};

/// Makes the bytes of a scrambled file those of a bundle, in place.
using DecryptResourceCallback = std::function<void(const ResourceInfo& resource, std::string& bytes)>;

/// A load as it is asked for.
struct LoadRequest {
    std::string AssetName;
    std::optional<std::type_index> AssetType; ///< none: whatever it is
    bool IsScene = false;
    int Priority = 0;
    LoadAnyCallbacks Callbacks;
    Framework::UserData UserData;
};

} // namespace Morvell::Framework
