#pragma once
// The loader's helpers over the engine's files, bundles and web requests.

#include "game/resources/framework/loader/ResourceHelpers.h"

namespace Morvell::Framework {

/// Bundles are mapped and open at once, so each piece of work is done whole by the next Update.
class DefaultLoadResourceAgentHelper : public ILoadResourceAgentHelper, public Engine::RefTarget {
public:
    void ReadFile(const std::string& fullPath) override;
    void ReadBytes(const std::string& fullPath) override;
    void ParseBytes(std::string bytes) override;
    void LoadAsset(const AnyObject& resource, const std::string& assetName, std::optional<std::type_index> assetType,
                   bool isScene) override;
    void Update(float elapseSeconds, float realElapseSeconds) override;
    void Reset() override;

private:
    bool HasHandlers(bool isCompletionUnheard) const;
    void Fail(LoadResourceStatus status, const std::string& message) const {
        LoadResourceAgentHelperError(status, message);
    }
    void Plan(LoadResourceProgress kind, std::function<void()> work);

    LoadResourceProgress _kind = LoadResourceProgress::Unknown;
    std::function<void()> _work;
};

class DefaultResourceHelper : public IResourceHelper, public Engine::RefTarget {
public:
    void LoadBytes(const std::string& fileUri, LoadBytesCallback loadBytesCallback) override;
    void UnloadScene(const std::string& sceneAssetName, UnloadSceneCallbacks callbacks, UserData userData) override;
    /// A bundle closes, with all that was loaded from it, when its record lets go of it: nothing is left to do.
    void Release(const AnyObject&) override {}
};

} // namespace Morvell::Framework
