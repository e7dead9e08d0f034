/*
 * Adds echo and hall to a finished stereo sound by running it through delay lines sample by
 * sample. Both functions keep a dry copy, write dry plus answer over the sound and leave its
 * length alone, so the caller must append silence if the answer is to ring out. For a loop they
 * run twice with the delay lines kept, and the second pass replaces the first.
 */
#include "tools/AssetTool/Room.h"

#include <cmath>

namespace AssetTool {

void AddEcho(StereoSound& sound, float seconds, float amount, bool isLoop) {
    const std::size_t delay = static_cast<std::size_t>(seconds * SampleRate), length = sound.Length();
    // A delay of 0 would divide by zero below, and one as long as the sound would bring no echo
    // within it.
    if (delay == 0 || delay >= length) return;
    const StereoSound dry = sound;
    std::vector<float> left(delay), right(delay);
    for (int pass = 0; pass < (isLoop ? 2 : 1); ++pass) { // the second time starts with the echoes of the end
        for (std::size_t i = 0; i < length; ++i) {
            // Counting on across the passes keeps the ring unbroken at the seam, even when
            // `length` is no multiple of `delay`.
            const std::size_t at = (pass * length + i) % delay;
            const float echoLeft = left[at], echoRight = right[at];
            // Each side stores the other's echo. With an amount of 0.5 a click of 1 on the left
            // returns as 0.35 left and 0.15 right, then as 0.075 left and 0.175 right.
            left[at] = (dry.Left[i] * 0.7f + dry.Right[i] * 0.3f + echoRight) * amount;
            right[at] = (dry.Right[i] * 0.7f + dry.Left[i] * 0.3f + echoLeft) * amount;
            sound.Left[i] = dry.Left[i] + echoLeft;
            sound.Right[i] = dry.Right[i] + echoRight;
        }
    }
}

namespace {

/// A delay that feeds itself through a soft filter.
struct Comb {
    std::vector<float> Line;
    float Back = 0, Soft = 0;
    std::size_t At = 0;

    // `Back` lets the sound fall to a thousandth within `seconds`: a line a tenth that long gets
    // 10^-0.3, about 0.5, and ten rounds make 0.001.
    Comb(std::size_t length, float seconds) : Line(length), Back(std::pow(10.f, -3.f * length / SampleRate / seconds)) {}
    float Next(float input) {
        const float output = Line[At];
        // The two weights add up to 1, so low tones pass whole and high ones die sooner.
        Soft = output * 0.65f + Soft * 0.35f;
        Line[At] = input + Soft * Back;
        At = At + 1 == Line.size() ? 0 : At + 1;
        return output;
    }
};

/// Spreads a sound over time and keeps its tone.
struct Spread {
    std::vector<float> Line;
    std::size_t At = 0;

    explicit Spread(std::size_t length) : Line(length) {}
    float Next(float input) {
        const float kept = Line[At], output = kept - input;
        Line[At] = input + kept * 0.5f;
        At = At + 1 == Line.size() ? 0 : At + 1;
        return output;
    }
};

// The combs run side by side and are summed; the spreads follow one another. Unequal lengths keep
// the repeats from falling together.
struct HallSide {
    std::vector<Comb> Combs;
    std::vector<Spread> Spreads;

    HallSide(std::size_t shift, float seconds) {
        for (const std::size_t length : {1557, 1617, 1491, 1422, 1277, 1356, 1188, 1116}) {
            Combs.emplace_back(length + shift, seconds);
        }
        for (const std::size_t length : {225, 556, 441, 341}) Spreads.emplace_back(length + shift);
    }
    float Next(float input) {
        float sum = 0;
        for (Comb& comb : Combs) sum += comb.Next(input);
        for (Spread& spread : Spreads) sum = spread.Next(sum);
        return sum;
    }
};

} // namespace

void AddHall(StereoSound& sound, float amount, float seconds, bool isLoop) {
    // The shift of 23 samples makes the sides answer differently, which gives the hall its width.
    HallSide left(0, seconds), right(23, seconds);
    const StereoSound dry = sound;
    for (int pass = 0; pass < (isLoop ? 2 : 1); ++pass) {
        for (std::size_t i = 0; i < dry.Length(); ++i) {
            const float input = (dry.Left[i] + dry.Right[i]) * 0.06f;
            const float a = left.Next(input), b = right.Next(input);
            sound.Left[i] = dry.Left[i] + (a * 0.8f + b * 0.2f) * amount;
            sound.Right[i] = dry.Right[i] + (b * 0.8f + a * 0.2f) * amount;
        }
    }
}

} // namespace AssetTool
