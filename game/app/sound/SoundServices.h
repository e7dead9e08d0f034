#pragma once
// Finds the clips of the sound table's rows and keeps them.

#include "engine/sound/Sound.h"
#include "game/app/framework/Singleton.h"
#include "game/config/rows/SkillRows.h"

#include <functional>
#include <string>
#include <unordered_map>

namespace Morvell {

class SoundServices : public Singleton<SoundServices> {
public:
    /// Takes a clip out of a bundle; throws when there is no such bundle. Set at start.
    using ClipLoader = std::function<std::shared_ptr<AudioClip>(const std::string& bundle, const std::string& clip)>;
    void SetClipLoader(ClipLoader loader) { _load = std::move(loader); }

    /// None, logged, when the bundle has no such clip. Without the bundle the default sound stands in.
    std::shared_ptr<AudioClip> TryGetAudioClip(const SoundConfig& config);
    std::shared_ptr<AudioClip> GetDefaultSound();
    /// The same out of the common bundle, which comes with the program, whichever the row names. None is kept, too.
    std::shared_ptr<AudioClip> TryGetAudioClipFromResource(int id);

private:
    ClipLoader _load;
    std::unordered_map<int, std::shared_ptr<AudioClip>> _audioClips;
    std::shared_ptr<AudioClip> _defaultAudioClip;
};

} // namespace Morvell
