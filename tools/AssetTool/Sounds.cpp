#include "tools/AssetTool/Sounds.h"

#include "tools/AssetTool/Score.h"

#include "engine/base/Codec.h"

#include <algorithm>
#include <cmath>

namespace AssetTool {

/// Raise this when the same recipe would sound different: kept sounds are then made again.
constexpr int SoundForm = 2;

constexpr const char* InstrumentFile = "sounds/instruments.txt";

static const Instruments& AllInstruments(const Assets& assets) {
    static const Instruments instruments = [&] {
        const auto found = assets.find(InstrumentFile);
        return found == assets.end() ? Instruments() : ReadInstruments(found->second.File, found->second.Bytes);
    }();
    return instruments;
}

std::string SharedSoundDigest(const Assets& assets) {
    const auto found = assets.find(InstrumentFile);
    return std::to_string(SoundForm) + (found == assets.end() ? "" : found->second.Digest);
}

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

std::string RenderSound(const Asset& recipe, const Assets& assets, const Cache& cache) {
    const Instruments& instruments = AllInstruments(assets);
    return cache.Get("sounds", Engine::Md5Hex(recipe.Digest + SharedSoundDigest(assets)),
                     [&] { return Encode(PlayScore(recipe.File, recipe.Bytes, instruments)); });
}

} // namespace AssetTool
