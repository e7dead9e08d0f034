/*
 * The game's side of sound playback. A source hands its settings to an AudioVoice that it shares
 * with the mixer, and shared fields are written under Mixer::Lock once the mixer has the voice.
 * AudioDevice::BeginFrame copies position and end back from the voice. When the mixer is not open,
 * a source has no voice and counts its position by frame time, so game code sees sounds end all
 * the same.
 */
#include "engine/sound/Mixer.h"

#include <algorithm>
#include <cmath>

namespace Engine {

/// All sources there are. A source may outlive everything else, so the list is never destroyed.
static std::vector<AudioSource*>& Sources() {
    static auto* sources = new std::vector<AudioSource*>;
    return *sources;
}

// The whole device's pause. Inside AudioSource the member of the same name hides it.
static bool _isPaused = false;

AudioSource::AudioSource() {
    Sources().push_back(this);
}

AudioSource::~AudioSource() {
    Stop();
    std::erase(Sources(), this);
}

void AudioSource::SetClip(std::shared_ptr<AudioClip> clip) {
    Stop();
    _clip = std::move(clip);
}

void AudioSource::SetLoop(bool isLooping) {
    _isLooping = isLooping;
    Tell();
}

void AudioSource::SetVolume(float volume) {
    _volume = std::clamp(volume, 0.f, 1.f);
    Tell();
}

void AudioSource::SetPan(float pan) {
    _pan = std::clamp(pan, -1.f, 1.f);
    Tell();
}

void AudioSource::SetMute(bool isMuted) {
    _isMuted = isMuted;
    Tell();
}

void AudioSource::Play(float delay) {
    Stop();
    _hasFinished = false;
    if (!_clip) return;
    _isPlaying = true;
    if (!Mixer::IsOpen()) return;
    // A voice from TakeUp only gets this source's settings below; it is not added to the mixer
    // again.
    if (_isLooping) _voice = Mixer::TakeUp(*_clip);
    const bool isNew = !_voice;
    if (isNew) {
        _voice = std::make_shared<AudioVoice>();
        _voice->Clip = _clip;
        _voice->Delay = static_cast<std::size_t>(delay * AudioClip::SampleRate);
        if (!_clip->PackedFile().empty()) _voice->Stream = std::make_unique<MusicStream>(_clip);
    }
    // Must come before the gain is set, because it fills in Wanted.
    Tell();
    if (!isNew) return;
    if (!_isLooping) _voice->Gain = _voice->Wanted; // a clip begins with its own attack
    const Mixer::Lock lock;
    Mixer::AddVoice(_voice);
}

void AudioSource::Restart() {
    _position = 0;
    if (!_voice) return;
    const Mixer::Lock lock;
    _voice->Frame = 0;
    if (_voice->Stream) _voice->Stream->Rewind();
}

void AudioSource::Pause() {
    _isPaused = true;
    Tell();
}

void AudioSource::Resume() {
    _isPaused = false;
    Tell();
}

void AudioSource::Stop() {
    // The voice is not cut off but marked as leaving, with the step for its fade; the source lets
    // go of it at once.
    if (_voice) {
        const Mixer::Lock lock;
        _voice->IsLeaving = true;
        _voice->Step = _isLooping ? AudioVoice::MusicStep : AudioVoice::QuickStep;
    }
    _voice = nullptr;
    _isPlaying = _isPaused = false;
    _position = 0;
}

float AudioSource::Position() const {
    return static_cast<float>(_position / AudioClip::SampleRate);
}

void AudioSource::Tell() const {
    if (!_voice) return;
    const Mixer::Lock lock;
    _voice->Step = _isLooping ? AudioVoice::MusicStep : AudioVoice::QuickStep; // music comes and goes softly
    // Muting leaves _volume alone, so unmuting brings the old volume back.
    _voice->Wanted = _isMuted ? 0 : _volume;
    _voice->Pan = _pan;
    _voice->IsLooping = _isLooping;
    _voice->IsPaused = _isPaused;
}

// Needs a clip, which Play makes sure of before it sets _isPlaying. With 100 frames, position 250
// goes to 50 in a loop. An empty clip finishes even when looping, since fmod by 0 gives no number.
void AudioSource::Advance(double frames) {
    _position += frames;
    const double length = static_cast<double>(_clip->FrameCount());
    if (_position < length) return;
    if (_isLooping && length > 0) _position = std::fmod(_position, length);
    else _hasFinished = true;
}

void AudioDevice::Start(bool isSilent) {
    Stop();
    _isPaused = false;
    // When silent, the mixer stays closed and sources run on frame time.
    if (!isSilent) Mixer::Open();
}

void AudioDevice::Stop() {
    // Sources let go of their voices before the mixer closes.
    for (AudioSource* source : Sources()) source->Stop();
    Mixer::Close();
}

void AudioDevice::SetPaused(bool isPaused) {
    _isPaused = isPaused;
    Mixer::SetPaused(isPaused);
}

void AudioDevice::BeginFrame(float delta) {
    Mixer::RecordFrame(delta);
    const Mixer::Lock lock;
    for (AudioSource* source : Sources()) {
        if (!source->_isPlaying) continue;
        if (source->_voice) {
            source->_position = static_cast<double>(source->_voice->Frame);
            source->_hasFinished = source->_voice->HasEnded;
        } else if (!source->_isPaused && !_isPaused) {
            source->Advance(static_cast<double>(delta) * AudioClip::SampleRate);
        }
        // _hasFinished stays true until the next Play, while position and voice are reset.
        if (source->_hasFinished) {
            source->_isPlaying = false;
            source->_position = 0;
            source->_voice = nullptr;
        }
    }
}

} // namespace Engine
