#pragma once
// Things from outside the game's own bundles: what is built into the program, and pictures and sounds from the web,
// which are kept on the device.
//
//     ResourcesHelper::DownLoad(this, notice.Url, notice.Id, [this](std::shared_ptr<const Picture> picture) { ... });

#include "engine/bundles/Bundle.h"
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/Sound.h"
#include "game/Engine.h"

#include <functional>
#include <memory>
#include <string>

namespace Morvell {

class ResourcesHelper {
public:
    // --- built into the program: the bundle of the login window, which is always there ---

    template <class T> static std::shared_ptr<T> Load(const std::string& path) {
        const std::shared_ptr<Bundle> bundle = BuiltIn();
        return bundle ? bundle->Load<T>(path) : nullptr;
    }
    static std::shared_ptr<const Picture> LoadSprite(const std::string& path);
    static std::shared_ptr<Bundle> BuiltIn();

    // --- new scene objects; an Error when there is no such template ---

    static Ref<SceneObject> GetAsset(const std::string& bundle, const std::string& prefabName,
                                     Ref<SceneObject> parent = nullptr);
    static Ref<SceneObject> GetAsset(const std::string& prefabName, Ref<SceneObject> parent = nullptr);

    // --- from the web ---
    // The second time they come from the device, at once. `identifyId` names the kept file. The callback gets none when
    // there is no network or the file is unreadable, and is left out when `host` is gone by then.

    using OnTexture = std::function<void(std::shared_ptr<Texture>)>;
    using OnSprite = std::function<void(std::shared_ptr<const Picture>)>;
    using OnClip = std::function<void(std::shared_ptr<AudioClip>)>; ///< WAV files
    static void DownLoad(Ref<RefTarget> host, const std::string& url, const std::string& identifyId,
                         OnTexture callback);
    static void DownLoad(Ref<RefTarget> host, const std::string& url, const std::string& identifyId, OnSprite callback);
    static void DownLoad(Ref<RefTarget> host, const std::string& url, const std::string& identifyId, OnClip callback);
    /// The bytes of an address; none when they did not come.
    using OnBytes = std::function<void(const std::string* bytes)>;
    static void DownLoadByWebRequest(Ref<RefTarget> host, const std::string& url, OnBytes callback);

private:
    static void Fetch(Ref<RefTarget> host, const std::string& url, const std::string& identifyId, OnBytes callback);
};

} // namespace Morvell
