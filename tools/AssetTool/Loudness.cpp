/*
 * Measures how loud a sound is and scales it to a wanted loudness, with both sides sharing one
 * factor so that their balance stays.
 */
#include "tools/AssetTool/Loudness.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace AssetTool {

float LoudnessOf(const StereoSound& sound, bool isMusic, float share) {
    constexpr std::size_t window = SampleRate / 20;
    constexpr float edge = 1 - 2 * 3.14159f * 160 / SampleRate; // tones below 160 Hz count less and less
    std::vector<double> moments(sound.Length() / window + 1);
    for (const std::vector<float>* side : {&sound.Left, &sound.Right}) {
        float last = 0, heard = 0;
        for (std::size_t i = 0; i < side->size(); ++i) {
            heard = edge * (heard + (*side)[i] - last);
            last = (*side)[i];
            moments[i / window] += heard * heard / (2. * window);
        }
    }
    std::sort(moments.begin(), moments.end(), std::greater<>());
    // Music is judged by its loudest windows, other sounds by the single loudest. With 201 windows
    // and a share of 1 that is 50 + 1; the 1 avoids a division by zero.
    const std::size_t count = isMusic ? static_cast<std::size_t>(moments.size() * share / 4) + 1 : 1;
    return static_cast<float>(std::sqrt(std::accumulate(moments.begin(), moments.begin() + count, 0.) / count));
}

void SetLoudness(StereoSound& sound, float wanted, bool isMusic, float share) {
    const float loudness = LoudnessOf(sound, isMusic, share);
    // Silence would be divided by zero.
    if (loudness < 1e-6f) return;
    for (std::vector<float>* side : {&sound.Left, &sound.Right}) {
        for (float& sample : *side) {
            sample *= wanted / loudness;
            const float size = std::abs(sample);
            // Sizes up to 0.6 stay; larger ones bend smoothly towards 0.95 and never pass it: 0.95
            // becomes about 0.87.
            if (size > 0.6f) sample = std::copysign(0.6f + 0.35f * std::tanh((size - 0.6f) / 0.35f), sample);
        }
    }
}

} // namespace AssetTool
