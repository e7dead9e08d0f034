#include "tools/AssetTool/Sounds.h"

#include "tools/AssetTool/NumberBytes.h"
#include "tools/AssetTool/Score.h"
#include "tools/AssetTool/Vorbis.h"

#include "engine/base/Codec.h"

#include <algorithm>
#include <cmath>

namespace AssetTool {

/// Raise this when the same recipe would sound different: kept sounds are played again.
constexpr int SoundForm = 5;

constexpr const char* InstrumentFile = "sounds/instruments.txt";
/// Shorter sounds are small, and many of them play at once: they need no decoding.
constexpr float PackedFromSeconds = 1;

static const Instruments& AllInstruments(const Assets& assets) {
    static const Instruments instruments = [&] {
        const auto found = assets.find(InstrumentFile);
        return found == assets.end() ? Instruments() : ReadInstruments(found->second.File, found->second.Bytes);
    }();
    return instruments;
}

static std::string PlayingDigest(const Assets& assets) {
    const auto found = assets.find(InstrumentFile);
    return std::to_string(SoundForm) + (found == assets.end() ? "" : found->second.Digest);
}

static std::string PackingDigest() { return std::to_string(PackedFromSeconds); }

std::string SharedSoundDigest(const Assets& assets) { return PlayingDigest(assets) + PackingDigest(); }

/// "SND1", the number of channels (one byte), 3 empty bytes, then 16-bit samples, left and right in turn.
static std::string Encode(const StereoSound& sound) {
    const bool isMono = sound.Left == sound.Right;
    std::string bytes = "SND1";
    bytes += isMono ? '\1' : '\2';
    bytes.append(3, '\0');
    const auto add = [&](float sample) {
        const int value = std::clamp(static_cast<int>(std::lround(sample * 32767)), -32767, 32767);
        bytes += static_cast<char>(value & 0xFF);
        bytes += static_cast<char>((value >> 8) & 0xFF);
    };
    for (std::size_t i = 0; i < sound.Length(); ++i) {
        add(sound.Left[i]);
        if (!isMono) add(sound.Right[i]);
    }
    return bytes;
}

/// From what Encode gave: "OGG1", the same 4 bytes, the number of samples a channel, then an Ogg Vorbis file.
static std::string PackIfLong(const std::string& plain) {
    const int channels = plain[4];
    const std::string_view samples = std::string_view(plain).substr(8);
    const std::size_t frames = samples.size() / (2 * channels);
    if (frames < PackedFromSeconds * SampleRate) return plain;
    return "OGG1" + NumberBytes(channels) + NumberBytes(frames) + PackVorbis(samples, channels);
}

std::string RenderSound(const Asset& recipe, const Assets& assets, const Cache& cache) {
    const Instruments& instruments = AllInstruments(assets);
    const std::string played = Engine::Md5Hex(recipe.Digest + PlayingDigest(assets));
    const auto play = [&] { return Encode(PlayScore(recipe.File, recipe.Bytes, instruments)); };
    return cache.Get("sound-entries", Engine::Md5Hex(played + PackingDigest()),
                     [&] { return PackIfLong(cache.Get("sounds", played, play)); });
}

} // namespace AssetTool
