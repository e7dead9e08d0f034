/*
 * Gives access to a sound's 16-bit samples, or carries a packed file for streaming, and builds
 * clips from bundle entries. Views point into memory that _storage keeps alive.
 */
#include "engine/sound/Sound.h"

#include "engine/base/Log.h"
#include "engine/bundles/Bundle.h"

#include <cstdint>
#include <cstring>

namespace Engine {

// A frame is one sample per channel, so 8 bytes of stereo are 2 frames. _frames uses _channels and
// must be declared after it.
AudioClip::AudioClip(std::string name, std::shared_ptr<const void> storage, std::string_view samples, int channels)
    : _name(std::move(name)), _storage(std::move(storage)), _samples(samples), _channels(channels == 2 ? 2 : 1),
      _frames(samples.size() / (2 * _channels)) {}

AudioClip::AudioClip(std::string name, std::string samples, int channels)
    : AudioClip(std::move(name), nullptr, {}, channels) {
    // The view is taken after the move, because a short string's characters lie inside the string
    // object itself.
    const auto kept = std::make_shared<const std::string>(std::move(samples));
    _samples = *kept;
    _frames = kept->size() / (2 * _channels);
    _storage = kept;
}

AudioClip::AudioClip(std::string name, std::shared_ptr<const void> storage, std::string_view file, int channels,
                     std::size_t frames)
    : AudioClip(std::move(name), std::move(storage), {}, channels) {
    // _samples stays empty here, so Read must not be used on a packed clip.
    _packedFile = file;
    _frames = frames;
}

void AudioClip::Read(std::size_t frame, float& left, float& right) const {
    std::int16_t samples[2];
    // `frame` must be below the frame count. Copying avoids reading from an unaligned address.
    std::memcpy(samples, _samples.data() + frame * 2 * _channels, 2 * _channels);
    left = samples[0] / 32768.f;
    right = _channels == 2 ? samples[1] / 32768.f : left;
}

std::shared_ptr<AudioClip> ReadBundleEntry(const Bundle& bundle, const BundleEntry& entry, AudioClip*) {
    constexpr std::size_t headSize = 8, packedHeadSize = 12;
    const std::string_view bytes = entry.Bytes;
    const bool isPlain = bytes.starts_with("SND1") && bytes.size() >= headSize;
    const bool isPacked = bytes.starts_with("OGG1") && bytes.size() > packedHeadSize;
    // The size checks come first, so byte 4, the channel count, exists when it is read.
    if (!(isPlain || isPacked) || (bytes[4] != 1 && bytes[4] != 2)) {
        LogOnce(LogLevel::Error, "The sound " + entry.Key + " of the bundle " + bundle.Name() + " is unreadable.");
        return nullptr;
    }
    if (isPlain) return std::make_shared<AudioClip>(entry.Key, bundle.Storage(), bytes.substr(headSize), bytes[4]);
    std::uint32_t frames = 0;
    std::memcpy(&frames, bytes.data() + headSize, sizeof frames);
    return std::make_shared<AudioClip>(entry.Key, bundle.Storage(), bytes.substr(packedHeadSize), bytes[4], frames);
}

} // namespace Engine
