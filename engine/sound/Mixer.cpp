#include "engine/sound/Mixer.h"

#include "engine/base/Log.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

namespace Engine {

static SDL_AudioDeviceID _device = 0;

static void Fill(void*, Uint8* bytes, int size) {
    Mixer::Mix(reinterpret_cast<float*>(bytes), static_cast<std::size_t>(size) / (2 * sizeof(float)));
}

bool Mixer::Open() {
    if (_device) return true;
    SDL_AudioSpec wanted{};
    wanted.freq = AudioClip::SampleRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = Fill;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!_device) {
        LogInfo("No sound: {}", SDL_GetError());
        return false;
    }
    SDL_PauseAudioDevice(_device, 0);
    return true;
}

void Mixer::Close() {
    if (!_device) return;
    SDL_CloseAudioDevice(_device);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    _device = 0;
    _voices.clear();
}

bool Mixer::IsOpen() { return _device != 0; }

void Mixer::SetPaused(bool isPaused) {
    if (_device) SDL_PauseAudioDevice(_device, isPaused);
}

Mixer::Lock::Lock() {
    if (_device) SDL_LockAudioDevice(_device);
}

Mixer::Lock::~Lock() {
    if (_device) SDL_UnlockAudioDevice(_device);
}

void Mixer::AddVoice(std::shared_ptr<AudioVoice> voice) { _voices.push_back(std::move(voice)); }

/// True while the voice has something to say.
static bool MixVoice(AudioVoice& voice, float* samples, std::size_t frames) {
    constexpr float step = 1.f / 256; // from silent to full in 6 milliseconds
    const float wanted = voice.IsPaused || voice.IsLeaving ? 0 : voice.Wanted;
    for (std::size_t i = 0; i < frames; ++i) {
        voice.Gain += std::clamp(wanted - voice.Gain, -step, step);
        if (voice.Gain <= 0 && voice.IsLeaving) return false;
        if (voice.Gain <= 0 && voice.IsPaused) return true;
        if (voice.Frame >= voice.Clip->FrameCount()) {
            voice.Frame = 0;
            voice.HasEnded = !voice.IsLooping || voice.Clip->FrameCount() == 0;
            if (voice.HasEnded) return false;
            if (voice.Stream) voice.Stream->Rewind();
        }
        float left, right;
        if (voice.Stream)
            voice.Stream->Next(left, right);
        else
            voice.Clip->Read(voice.Frame, left, right);
        ++voice.Frame;
        samples[i * 2] += left * voice.Gain * std::min(1.f, 1 - voice.Pan);
        samples[i * 2 + 1] += right * voice.Gain * std::min(1.f, 1 + voice.Pan);
    }
    return true;
}

/// The highest level of late: it follows a peak at once and sinks back within a third of a second.
static float _level = 0;

/// Many sounds at once are turned down together, so that their waves keep their form.
static void Limit(float* samples, std::size_t frames) {
    constexpr float ceiling = 0.9f, kept = 1 - 3.f / AudioClip::SampleRate;
    for (float* frame = samples; frame != samples + frames * 2; frame += 2) {
        _level = std::max({_level * kept, std::abs(frame[0]), std::abs(frame[1])});
        if (_level <= ceiling) continue;
        frame[0] *= ceiling / _level;
        frame[1] *= ceiling / _level;
    }
}

void Mixer::Mix(float* samples, std::size_t frames) {
    if (_voices.empty()) _level = 0;
    std::fill(samples, samples + frames * 2, 0.f);
    std::erase_if(_voices, [&](const auto& voice) { return !MixVoice(*voice, samples, frames); });
    Limit(samples, frames);
}

} // namespace Engine
