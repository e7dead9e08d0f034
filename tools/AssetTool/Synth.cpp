#include "tools/AssetTool/Synth.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <numeric>

namespace AssetTool {

constexpr float LongestNote = 14; ///< seconds

static float SineAt(float phase) {
    static const std::array<float, 4097> table = [] {
        std::array<float, 4097> values{};
        for (std::size_t i = 0; i < values.size(); ++i) {
            values[i] = static_cast<float>(std::sin(i * 2 * std::numbers::pi / 4096));
        }
        return values;
    }();
    const float place = phase * 4096;
    const int index = static_cast<int>(place);
    return table[index] + (table[index + 1] - table[index]) * (place - index);
}

/// Rounds the jump of a saw or square wave off, which would otherwise ring with wrong tones.
static float JumpAt(float phase, float step) {
    if (phase < step) {
        const float t = phase / step;
        return t + t - t * t - 1;
    }
    if (phase > 1 - step) {
        const float t = (phase - 1) / step;
        return t * t + t + t + 1;
    }
    return 0;
}

static float WaveAt(Wave shape, float phase, float step) {
    switch (shape) {
    case Wave::Triangle: return 4 * std::abs(phase - 0.5f) - 1;
    case Wave::Saw: return 2 * phase - 1 - JumpAt(phase, step);
    case Wave::Square: {
        const float half = phase < 0.5f ? phase + 0.5f : phase - 0.5f;
        return (phase < 0.5f ? 1.f : -1.f) + JumpAt(phase, step) - JumpAt(half, step);
    }
    default: return SineAt(phase);
    }
}

namespace {

/// A filter of the second order without a peak at its edge.
class Filter {
public:
    void SetEdge(float hertz) {
        const double g = std::tan(std::numbers::pi * std::clamp<double>(hertz, 10, SampleRate * 0.45) / SampleRate);
        const double damping = std::numbers::sqrt2;
        _a1 = 1 / (1 + g * (g + damping));
        _a2 = g * _a1;
        _a3 = g * _a2;
    }
    /// What is below the edge; the rest is `above`.
    float Pass(float input, float& above) {
        const double v3 = input - _second;
        const double v1 = _a1 * _first + _a2 * v3;
        const double v2 = _second + _a2 * _first + _a3 * v3;
        _first = 2 * v1 - _first;
        _second = 2 * v2 - _second;
        above = static_cast<float>(input - std::numbers::sqrt2 * v1 - v2);
        return static_cast<float>(v2);
    }

private:
    double _a1 = 0, _a2 = 0, _a3 = 0, _first = 0, _second = 0;
};

/// How loud a voice is at each moment.
class Envelope {
public:
    Envelope(const Voice& voice, float seconds)
        : _attack(std::max(1.f, voice.Attack * SampleRate)), _end(std::max(seconds, voice.Attack) * SampleRate),
          _sustain(voice.Sustain), _fall(std::exp(-6.9f / (std::max(voice.Decay, 0.001f) * SampleRate))),
          _release(std::exp(-6.9f / (std::max(voice.Release, 0.001f) * SampleRate))) {}

    float Next() {
        const float now = _at++;
        if (now < _attack) return _level = 0.5f - 0.5f * std::cos(std::numbers::pi_v<float> * now / _attack);
        if (_sustain > 0 && now > _end) return _level *= _release;
        return _level = _sustain + (_level - _sustain) * _fall;
    }
    bool IsOver() const { return _at > _attack && _level < 0.0003f && (_sustain == 0 || _at > _end); }

private:
    float _attack, _end, _sustain, _fall, _release;
    float _at = 0, _level = 0;
};

} // namespace

/// A plucked string: a burst that runs round in a loop as long as the string and loses its brightness there.
static std::vector<float> PluckString(const Voice& voice, float hertz, std::minstd_rand& random) {
    const float period = SampleRate / hertz - 0.5f; // the mean of two neighbours below takes half a sample
    std::vector<float> string(static_cast<std::size_t>(period));
    const float tune = period - static_cast<float>(string.size());
    Filter soft;
    soft.SetEdge(voice.Low > 0 ? voice.Low : 5000);
    std::uniform_real_distribution<float> noise(-1, 1);
    for (int round = 0; round < 2; ++round) { // twice, so that the burst joins itself without a step
        for (float& sample : string) {
            float above;
            sample = soft.Pass(noise(random), above);
        }
    }
    // The loop would keep the burst's mean as a direct offset.
    const float mean = std::accumulate(string.begin(), string.end(), 0.0f) / static_cast<float>(string.size());
    for (float& sample : string) sample -= mean;
    const float loss = std::exp(-6.9f / (voice.Decay * hertz));
    std::vector<float> result(static_cast<std::size_t>(std::min(voice.Decay * 1.2f, LongestNote) * SampleRate));
    float last = 0, before = 0;
    std::size_t at = 0;
    for (float& sample : result) {
        const float current = string[at];
        const float tuned = current + (last - current) * tune; // between two samples, for the true pitch
        string[at] = loss * (0.5f * tuned + 0.5f * before);
        before = tuned, last = current;
        sample = current;
        at = (at + 1) % string.size();
    }
    return result;
}

/// Adds the voice to the sound, as loud on each side as `left` and `right` say.
static void PlayVoice(const Voice& voice, float hertz, float seconds, float cents, float left, float right,
                      StereoSound& sound, std::minstd_rand& random) {
    const float pitch = (voice.Hertz > 0 ? voice.Hertz : hertz * voice.At) * std::exp2(cents / 1200);
    if (pitch > SampleRate * 0.45f) return;
    std::vector<float> string;
    std::size_t longest = static_cast<std::size_t>(LongestNote * SampleRate);
    Voice shape = voice;
    if (voice.Shape == Wave::Pluck) {
        string = PluckString(voice, pitch, random);
        longest = string.size();
        shape.Sustain = 1; // the string falls silent by itself
        if (voice.Sustain == 0) seconds = LongestNote;
    }
    Envelope envelope(shape, seconds);
    Filter low, high;
    if (voice.Low > 0) low.SetEdge(voice.Low);
    if (voice.High > 0) high.SetEdge(voice.High);
    std::uniform_real_distribution<float> noise(-1, 1);
    float phase = 0;
    for (std::size_t i = 0; i < longest && !envelope.IsOver(); ++i) {
        const float time = static_cast<float>(i) / SampleRate;
        float step = pitch / SampleRate;
        if (time < voice.BendTime) step *= voice.BendFrom + (1 - voice.BendFrom) * time / voice.BendTime;
        if (voice.VibratoDepth > 0) {
            const float turn = time * voice.VibratoSpeed;
            step *= 1 + voice.VibratoDepth * 0.000578f * std::min(1.f, time * 2) * SineAt(turn - std::floor(turn));
        }
        float sample = voice.Shape == Wave::Noise   ? noise(random)
                       : voice.Shape == Wave::Pluck ? string[i]
                                                    : WaveAt(voice.Shape, phase, step);
        phase += step;
        phase -= std::floor(phase);
        float above = 0;
        if (voice.Low > 0 && voice.Shape != Wave::Pluck) sample = low.Pass(sample, above);
        if (voice.High > 0) high.Pass(sample, above), sample = above;
        sample *= envelope.Next() * voice.Level;
        if (i >= sound.Length()) {
            sound.Left.resize(i + SampleRate);
            sound.Right.resize(i + SampleRate);
        }
        sound.Left[i] += sample * left;
        sound.Right[i] += sample * right;
    }
}

StereoSound PlayNote(const Instrument& instrument, float hertz, float seconds) {
    std::minstd_rand random(static_cast<unsigned>(hertz * 16) + 1); // the same note always sounds the same
    StereoSound sound;
    for (const Voice& voice : instrument.Voices) {
        if (voice.Detune > 0) { // two of it lean to the sides; both are still heard everywhere
            PlayVoice(voice, hertz, seconds, -voice.Detune / 2, 0.75f, 0.35f, sound, random);
            PlayVoice(voice, hertz, seconds, voice.Detune / 2, 0.35f, 0.75f, sound, random);
        } else {
            PlayVoice(voice, hertz, seconds, 0, 1, 1, sound, random);
        }
    }
    return sound;
}

} // namespace AssetTool
