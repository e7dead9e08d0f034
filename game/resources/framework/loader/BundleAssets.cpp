/*
 * Turns an asset's name into the key and kind of a bundle's entry and loads that entry as the
 * class for its kind. Scenes take another way: AddedScenes instantiates their template and
 * remembers the root under the key, so that it can be destroyed by name later.
 */
#include "game/resources/framework/loader/BundleAssets.h"

#include "engine/bundles/Bundle.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Puppet.h"
#include "engine/draw/PuppetShape.h"
#include "engine/draw/SceneTemplate.h"
#include "engine/sound/Sound.h"

namespace Morvell::Framework {

std::optional<std::string> KeyOfAsset(const std::string& assetName) {
    const std::size_t slash = assetName.rfind('/'), point = assetName.rfind('.');
    // "Ball/Ball_1.object" has its slash at 4 and its point at 11, which gives the 6 letters
    // "Ball_1". "a.b/c" gives none, as its point belongs to the folder.
    if (slash == 0 || slash == std::string::npos || point == std::string::npos || point < slash) return {};
    return assetName.substr(slash + 1, point - slash - 1);
}

AnyObject LoadFromBundle(const std::shared_ptr<Bundle>& bundle, const std::string& assetName) {
    const std::optional<std::string> key = KeyOfAsset(assetName);
    if (!key) return {};
    const std::string kind = assetName.substr(assetName.rfind('.') + 1);
    if (kind == "object") return bundle->Load<SceneTemplate>(*key, kind);
    if (kind == "unit") return bundle->Load<PuppetShape>(*key, kind);
    if (kind == "clips") return bundle->Load<ClipSet>(*key, kind);
    if (kind == "effect") return bundle->Load<ParticleEffect>(*key, kind);
    if (kind == "sound") return bundle->Load<AudioClip>(*key, kind);
    const BundleEntry* entry = bundle->Find(*key, kind);
    // The pointer shares ownership of the bundle while it points at the entry, so the bundle stays
    // open as long as the entry is in use.
    return entry ? std::shared_ptr<const BundleEntry>(bundle, entry) : nullptr;
}

bool AddedScenes::Add(const Bundle& bundle, const std::string& sceneName) {
    const std::shared_ptr<SceneTemplate> scene = bundle.Load<SceneTemplate>(sceneName, "object");
    // The same scene may be added repeatedly; a multimap puts equal keys in order of insertion,
    // which Remove relies on to find the oldest.
    if (scene) _roots.emplace(sceneName, scene->Instantiate());
    return scene != nullptr;
}

bool AddedScenes::Remove(const std::string& sceneName) {
    const auto [oldest, end] = _roots.equal_range(sceneName);
    if (oldest == end) return false;
    if (oldest->second) oldest->second->Destroy(); // else it went with the scene that it was added to
    _roots.erase(oldest);
    return true;
}

} // namespace Morvell::Framework
