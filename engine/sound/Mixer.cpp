/*
 * Sums the playing voices into stereo float blocks, asked for either by SDL's audio thread through
 * Fill or by the game through RecordFrame. Both go through Mix, which clears the block, lets the
 * voices add themselves, drops those that are done and passes the sum through one limiter. The
 * voice list is shared with the audio thread, so while a device is open it must be changed under
 * Mixer::Lock; Close shuts the device before it clears the list.
 */
#include "engine/sound/Mixer.h"

#include "engine/base/Log.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <utility>

namespace Engine {

using Clock = std::chrono::steady_clock;

constexpr int BlockSize = 1024;
static SDL_AudioDeviceID _device = 0;
static Clock::time_point _lastBlock; ///< when the device asked last

static void Fill(void*, Uint8* bytes, int size) {
    _lastBlock = Clock::now();
    Mixer::Mix(reinterpret_cast<float*>(bytes), static_cast<std::size_t>(size) / (2 * sizeof(float)));
}

bool Mixer::Open() {
    if (_device) return true;
    SDL_AudioSpec wanted{};
    wanted.freq = AudioClip::SampleRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = BlockSize;
    wanted.callback = Fill;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) _device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!_device) {
        LogInfo("No sound: {}", SDL_GetError());
        return false;
    }
    // SDL opens a device paused, so Fill is not called before this.
    SDL_PauseAudioDevice(_device, 0);
    return true;
}

void Mixer::Close() {
    if (!IsOpen()) return;
    if (_device) {
        SDL_CloseAudioDevice(_device);
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    _device = 0;
    _recorder = {};
    _voices.clear();
}

bool Mixer::IsOpen() {
    return _device != 0 || _recorder.OnMix;
}

void Mixer::Record(MixRecorder recorder) {
    // Ends a running device first, so that its thread does not take blocks from the same voices as
    // the recorder.
    Close();
    _recorder = std::move(recorder);
}

void Mixer::RecordFrame(float delta) {
    if (!_recorder.OnMix) return;
    // A frame of 1/60 second gives 735 pairs, which are 1470 floats.
    const auto frames = static_cast<std::size_t>(std::lround(delta * AudioClip::SampleRate));
    std::vector<float> samples(frames * 2);
    Mix(samples.data(), frames);
    _recorder.OnMix(samples.data(), frames);
}

void Mixer::SetPaused(bool isPaused) {
    if (_device) SDL_PauseAudioDevice(_device, isPaused);
}

Mixer::Lock::Lock() {
    if (_device) SDL_LockAudioDevice(_device);
}

Mixer::Lock::~Lock() {
    if (_device) SDL_UnlockAudioDevice(_device);
}

void Mixer::AddVoice(std::shared_ptr<AudioVoice> voice) {
    if (_device) { // as far into the next block as the game is into this one
        // A sound added 10 ms after the last request begins 441 samples into the next block.
        // Without this, sounds of the same block would all start together at its edge. The cap
        // keeps the added wait below one block when the last request is long ago.
        const std::chrono::duration<double> since = Clock::now() - _lastBlock;
        voice->Delay += static_cast<std::size_t>(std::min(since.count() * AudioClip::SampleRate, BlockSize - 1.));
    }
    if (_recorder.OnMix) _recorder.OnSound(*voice->Clip);
    _voices.push_back(std::move(voice));
}

std::shared_ptr<AudioVoice> Mixer::TakeUp(const AudioClip& clip) {
    const Lock lock;
    // Finds the faded voice that MixVoice kept because it loops. Its Frame is untouched, so the
    // music goes on there and its gain climbs again from where it is.
    const auto found = std::ranges::find_if(
        _voices, [&](const auto& voice) { return voice->Clip.get() == &clip && voice->IsLooping && voice->IsLeaving; });
    if (found == _voices.end()) return nullptr;
    if (_recorder.OnMix) _recorder.OnSound(clip);
    (*found)->IsLeaving = false;
    return *found;
}

/// True while the voice has something to say.
static bool MixVoice(AudioVoice& voice, float* samples, std::size_t frames) {
    const float wanted = voice.IsPaused || voice.IsLeaving ? 0 : voice.Wanted;
    // A delay may span blocks: 1500 with blocks of 1024 skips one whole block, then 476 samples of
    // the next.
    const std::size_t start = std::min(voice.Delay, frames);
    voice.Delay -= start;
    for (std::size_t i = start; i < frames; ++i) {
        voice.Gain += std::clamp(wanted - voice.Gain, -voice.Step, voice.Step);
        // Asked before the pause, so that a paused voice can leave too. A voice that is merely
        // turned down to 0 passes both tests and keeps its time.
        if (voice.Gain <= 0 && voice.IsLeaving) return voice.IsLooping;
        if (voice.Gain <= 0 && voice.IsPaused) return true;
        if (voice.Frame >= voice.Clip->FrameCount()) {
            voice.Frame = 0;
            // An empty clip ends even when it loops, since it has no sample to read.
            voice.HasEnded = !voice.IsLooping || voice.Clip->FrameCount() == 0;
            if (voice.HasEnded) return false;
            if (voice.Stream) voice.Stream->Rewind();
        }
        float left, right;
        if (voice.Stream) voice.Stream->Next(left, right);
        else voice.Clip->Read(voice.Frame, left, right);
        ++voice.Frame;
        // Panning only lowers the far side: 0.5 leaves the left at half and the right at full, and
        // 0 leaves both at full.
        samples[i * 2] += left * voice.Gain * std::min(1.f, 1 - voice.Pan);
        samples[i * 2 + 1] += right * voice.Gain * std::min(1.f, 1 + voice.Pan);
    }
    return true;
}

namespace {
/// Many sounds at once are turned down together, so that their waves keep their form. What is heard lies two
/// milliseconds behind, and the level has risen by the time that a peak comes out.
class Limiter {
public:
    /// The least that was left.
    float Work(float* samples, std::size_t frames) {
        constexpr float ceiling = 0.9f, kept = 1 - 3.f / AudioClip::SampleRate; // it sinks within a third of a second
        float least = 1;
        for (float* frame = samples; frame != samples + frames * 2; frame += 2) {
            const float peak = std::max(std::abs(frame[0]), std::abs(frame[1]));
            if (peak > _highest) {
                _highest = peak;
                // The slope that brings the level up to the peak in Ahead (88) samples: from 0 to
                // 1.76 it is 0.02 a sample. A steeper rise already under way is kept, because an
                // earlier peak depends on it.
                _rise = std::max(_rise, (_highest - _level) / Ahead);
            }
            _highest *= kept;
            _level += _rise;
            if (_level >= _highest) _level = _highest, _rise = 0;
            // The array is a ring of 88 pairs: the new pair goes in and the one from 88 samples
            // ago comes out, to be scaled by the level of now.
            std::swap(frame[0], _waiting[_next]), std::swap(frame[1], _waiting[_next + 1]);
            _next = (_next + 2) % _waiting.size();
            if (_level <= ceiling) continue;
            // A level of 1.8 leaves half, so the peak comes out at 0.9.
            const float left = ceiling / _level;
            frame[0] *= left, frame[1] *= left;
            least = std::min(least, left);
        }
        return least;
    }

private:
    static constexpr std::size_t Ahead = AudioClip::SampleRate / 500;
    std::array<float, Ahead * 2> _waiting{};
    std::size_t _next = 0;
    float _highest = 0, _level = 0, _rise = 0;
};
} // namespace

// Outlives each Mix, because the waiting samples and the level carry over into the next block.
static Limiter _limiter;

void Mixer::Mix(float* samples, std::size_t frames) {
    std::fill(samples, samples + frames * 2, 0.f);
    // The predicate does the mixing as well: it runs once for each voice, and a voice that ends
    // inside the block has already added its last samples.
    std::erase_if(_voices, [&](const auto& voice) { return !MixVoice(*voice, samples, frames); });
    _pull = _limiter.Work(samples, frames);
}

} // namespace Engine
