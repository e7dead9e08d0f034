#pragma once
// All that the loader asks of the machine. DefaultHelpers.h has the real ones.

#include "engine/base/Signal.h"
#include "game/resources/framework/loader/LoadCallbacks.h"

namespace Morvell::Framework {

/// Behind one load agent, for one piece of work at a time. Each ends in its event or in the error.
class ILoadResourceAgentHelper {
public:
    virtual ~ILoadResourceAgentHelper() = default;

    Engine::Signal<LoadResourceProgress, float> LoadResourceAgentHelperUpdate;
    Engine::Signal<const AnyObject&> LoadResourceAgentHelperReadFileComplete;   ///< the bundle
    Engine::Signal<std::string&> LoadResourceAgentHelperReadBytesComplete;      ///< the handler may take them
    Engine::Signal<const AnyObject&> LoadResourceAgentHelperParseBytesComplete; ///< the bundle
    Engine::Signal<const AnyObject&> LoadResourceAgentHelperLoadComplete;       ///< the asset, or a SceneAsset
    Engine::Signal<LoadResourceStatus, const std::string&> LoadResourceAgentHelperError;

    virtual void ReadFile(const std::string& fullPath) = 0;
    virtual void ReadBytes(const std::string& fullPath) = 0;
    virtual void ParseBytes(std::string bytes) = 0;
    virtual void LoadAsset(const AnyObject& resource, const std::string& assetName,
                           std::optional<std::type_index> assetType, bool isScene) = 0;
    virtual void Update(float elapseSeconds, float realElapseSeconds) = 0;
    /// Drops what runs.
    virtual void Reset() = 0;
};

using LoadBytesCallback =
    std::function<void(const std::string& fileUri, std::string bytes, const std::string& errorMessage)>;

class IResourceHelper {
public:
    virtual ~IResourceHelper() = default;
    /// From "file:///..." or a web address, in a later frame.
    virtual void LoadBytes(const std::string& fileUri, LoadBytesCallback loadBytesCallback) = 0;
    virtual void UnloadScene(const std::string& sceneAssetName, UnloadSceneCallbacks callbacks, UserData userData) = 0;
    /// A pool has let go of this bundle or asset.
    virtual void Release(const AnyObject& objectToRelease) = 0;
};

} // namespace Morvell::Framework
