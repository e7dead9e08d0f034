/*
 * Loads clips through the loader set at start and keeps them by sound id, in one map for both
 * lookups. When loading throws or no loader is set, TryGetAudioClip answers with a tick computed
 * in memory.
 */
#include "game/app/sound/SoundServices.h"

#include "engine/base/Log.h"
#include "game/config/ConfigService.h"

#include <cmath>
#include <cstdint>

namespace Morvell {

std::shared_ptr<AudioClip> SoundServices::TryGetAudioClip(const SoundConfig& config) {
    const auto known = _audioClips.find(config.Id);
    if (known != _audioClips.end()) return known->second;

    std::shared_ptr<AudioClip> clip;
    if (!_load || !Guarded([&] { clip = _load(config.ABName, config.ClipName); })) {
        LogError("没有成功获取到id:{} name:{} 的音频！ ", config.Id, config.ClipName);
        return GetDefaultSound();
    }
    if (clip) _audioClips[config.Id] = clip;
    else LogError("加载音频失败！id:{} name:{} ", config.Id, config.ClipName);
    return clip;
}

std::shared_ptr<AudioClip> SoundServices::TryGetAudioClipFromResource(int id) {
    if (const auto known = _audioClips.find(id); known != _audioClips.end()) return known->second;
    // The entry is made before loading, so a failure stays as a null clip and is not tried again.
    std::shared_ptr<AudioClip>& clip = _audioClips[id];
    const SoundConfig* config = ConfigService::Get<SoundConfig>(id);
    if (config && _load) Guarded([&] { clip = _load("Sound", config->ClipName); });
    return clip;
}

std::shared_ptr<AudioClip> SoundServices::GetDefaultSound() {
    if (_defaultAudioClip) return _defaultAudioClip;
    // A soft tick.
    constexpr int length = AudioClip::SampleRate / 20;
    std::string samples;
    for (int i = 0; i < length; ++i) {
        const float time = static_cast<float>(i) / AudioClip::SampleRate, fade = 1 - static_cast<float>(i) / length;
        // The fade is squared: halfway through, the peak of 6000 is down to a quarter, 1500.
        const auto value = static_cast<std::int16_t>(6000 * fade * fade * std::sin(time * 2 * 3.14159f * 660));
        samples.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
    return _defaultAudioClip = std::make_shared<AudioClip>("Nor", std::move(samples), 1);
}

} // namespace Morvell
