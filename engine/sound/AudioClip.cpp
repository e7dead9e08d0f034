#include "engine/sound/Sound.h"

#include "engine/base/Log.h"
#include "engine/bundles/Bundle.h"

#include <cstdint>
#include <cstring>

namespace Engine {

AudioClip::AudioClip(std::string name, std::shared_ptr<const void> storage, std::string_view samples, int channels)
    : _name(std::move(name)), _storage(std::move(storage)), _samples(samples), _channels(channels == 2 ? 2 : 1),
      _frames(samples.size() / (2 * _channels)) {}

AudioClip::AudioClip(std::string name, std::string samples, int channels)
    : AudioClip(std::move(name), nullptr, {}, channels) {
    const auto kept = std::make_shared<const std::string>(std::move(samples));
    _samples = *kept;
    _frames = kept->size() / (2 * _channels);
    _storage = kept;
}

void AudioClip::Read(std::size_t frame, float& left, float& right) const {
    std::int16_t samples[2];
    std::memcpy(samples, _samples.data() + frame * 2 * _channels, 2 * _channels);
    left = samples[0] / 32768.f;
    right = _channels == 2 ? samples[1] / 32768.f : left;
}

std::shared_ptr<AudioClip> ReadBundleEntry(const Bundle& bundle, const BundleEntry& entry, AudioClip*) {
    constexpr std::size_t headSize = 8;
    const std::string_view bytes = entry.Bytes;
    if (!bytes.starts_with("SND1") || bytes.size() < headSize || (bytes[4] != 1 && bytes[4] != 2)) {
        LogOnce(LogLevel::Error, "The sound " + entry.Key + " of the bundle " + bundle.Name() + " is unreadable.");
        return nullptr;
    }
    return std::make_shared<AudioClip>(entry.Key, bundle.Storage(), bytes.substr(headSize), bytes[4]);
}

} // namespace Engine
