#pragma once
// How the framework's assets lie in the engine's bundles. An asset's name ends with "/<key>.<kind>" of its entry:
// "Ball/Ball_1.object". A scene is an object template that is added to the current scene under its key.

#include "engine/base/Ref.h"
#include "game/app/framework/Singleton.h"
#include "game/resources/framework/pools/AnyObject.h"

#include <map>
#include <optional>

namespace Engine {
class Bundle;
class SceneObject;
} // namespace Engine

namespace Morvell::Framework {

/// The text between the last "/", which is not the first letter, and the last "." behind it.
std::optional<std::string> KeyOfAsset(const std::string& assetName);
/// As the class that the engine has for its kind (SceneTemplate, AudioClip, ...), or else as its BundleEntry; none when
/// the bundle does not have it.
AnyObject LoadFromBundle(const std::shared_ptr<Engine::Bundle>& bundle, const std::string& assetName);

/// Stands for a loaded scene where an asset is needed.
struct SceneAsset {
    int Id;
    std::string ToString() const { return "SceneAsset " + std::to_string(Id); }
};

class AddedScenes : public Singleton<AddedScenes> {
public:
    AnyObject NewSceneAsset() { return std::make_shared<SceneAsset>(SceneAsset{_serialId++}); }
    /// False when the bundle has no such scene.
    bool Add(const Engine::Bundle& bundle, const std::string& sceneName);
    /// The oldest of that name; false when there is none.
    bool Remove(const std::string& sceneName);

private:
    int _serialId = 0;
    std::multimap<std::string, Engine::Ref<Engine::SceneObject>> _roots;
};

} // namespace Morvell::Framework
