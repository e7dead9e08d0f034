#include "game/app/sound/Repeats.h"

#include "engine/base/Random.h"
#include "engine/base/Time.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace Morvell {

namespace {

struct Manner {
    int FirstId, LastId;
    double Gap; ///< seconds between two of them at least
    bool IsTuned;
};
constexpr Manner Manners[] = {
    {11008, 11009, 0.08, false}, // coins and gems
    {11037, 11037, 2, false},    // the highest combo, which a great volley reaches again and again
    {12001, 12011, 0.05, true},  // balls
    {12015, 12015, 0.08, true},  // walls
    {13018, 13018, 0.2, false},  // monsters' steps
};
constexpr Manner Usual{0, 0, 0.05, false};

const Manner& MannerOf(int id) {
    const auto found = std::ranges::find_if(Manners, [id](const Manner& m) { return id >= m.FirstId && id <= m.LastId; });
    return found == std::end(Manners) ? Usual : *found;
}

/// The clip, played so many half steps higher, and faster.
std::shared_ptr<AudioClip> Tuned(const AudioClip& clip, int halfSteps) {
    const double pitch = std::exp2(halfSteps / 12.);
    const auto length = static_cast<std::size_t>(static_cast<double>(clip.FrameCount()) / pitch);
    std::string samples;
    const auto add = [&samples](float value) {
        const auto sample = static_cast<std::int16_t>(std::lround(value * 32767));
        samples.append(reinterpret_cast<const char*>(&sample), sizeof sample);
    };
    for (std::size_t i = 0; i < length; ++i) {
        const double place = static_cast<double>(i) * pitch;
        const auto frame = static_cast<std::size_t>(place);
        const float share = static_cast<float>(place - static_cast<double>(frame));
        float left, right, nextLeft, nextRight;
        clip.Read(frame, left, right);
        clip.Read(std::min(frame + 1, clip.FrameCount() - 1), nextLeft, nextRight);
        add(std::lerp(left, nextLeft, share));
        add(std::lerp(right, nextRight, share));
    }
    return std::make_shared<AudioClip>(clip.Name(), std::move(samples), 2);
}

} // namespace

bool Repeats::MayBegin(int id) const {
    const auto next = _nextStarts.find(id);
    return next == _nextStarts.end() || Time::Now() >= next->second;
}

Repeats::Take Repeats::Begin(int id, std::shared_ptr<AudioClip> clip) {
    constexpr int halfSteps[Steps] = {0, 3, 5, -2}; // balls are tuned to A or D: from there these suit a battle's chords
    constexpr float latest = 1.8f; // times the gap: a steady beat would be a machine, too
    _nextStarts[id] = Time::Now() + MannerOf(id).Gap * LooksRandom::Range(1.f, latest);
    if (!MannerOf(id).IsTuned || !clip->PackedFile().empty()) return {std::move(clip)};
    constexpr double memory = 0.2, few = 3; // seconds; so many are as loud as they are
    _crowd = _crowd * std::exp((_crowdTime - Time::Now()) / memory) + 1;
    _crowdTime = Time::Now();
    _step = (_step + LooksRandom::Range(1, Steps)) % Steps;
    std::shared_ptr<AudioClip>& tuned = _tuned[id][static_cast<std::size_t>(_step)];
    if (!tuned) tuned = Tuned(*clip, halfSteps[_step]);
    constexpr float softest = 0.7f, latestStart = 0.035f; // shots leave by the clock, and their hits follow them
    const auto share = static_cast<float>(std::sqrt(few / std::max(few, _crowd)));
    return {tuned, share * LooksRandom::Range(softest, 1.f), LooksRandom::Range(0.f, latestStart)};
}

} // namespace Morvell
