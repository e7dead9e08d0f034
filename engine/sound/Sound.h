#pragma once
// Sounds: clips and the sources that play them. Without a sound device (and in tests) sources keep time silently: a
// clip ends when the frame clock has passed its length.
//
//     AudioSource source;
//     source.SetClip(bundle->Load<AudioClip>("button"));
//     source.Play();
//
// What a source says of its clip (place, end) changes only at the beginning of a frame, so all that happens in one
// frame sees the same.

#include "engine/base/Ref.h"

#include <memory>
#include <string>
#include <string_view>

namespace Engine {

class Bundle;
struct BundleEntry;

/// One sound: 44100 Hz, mono or stereo. Short ones are 16-bit samples (left and right in turn); music stays packed and
/// is decoded while it plays (MusicStream).
class AudioClip {
public:
    static constexpr int SampleRate = 44100;

    AudioClip(std::string name, std::string samples, int channels);
    /// Samples that lie elsewhere; `storage` keeps them there.
    AudioClip(std::string name, std::shared_ptr<const void> storage, std::string_view samples, int channels);
    /// An Ogg Vorbis file of this length.
    AudioClip(std::string name, std::shared_ptr<const void> storage, std::string_view file, int channels,
              std::size_t frames);

    const std::string& Name() const { return _name; }
    float Length() const { return static_cast<float>(_frames) / SampleRate; } ///< seconds
    std::size_t FrameCount() const { return _frames; } ///< samples a channel
    std::string_view PackedFile() const { return _packedFile; } ///< empty when it is not packed
    /// One moment of a clip that is not packed, from -1 to 1.
    void Read(std::size_t frame, float& left, float& right) const;

private:
    std::string _name;
    std::shared_ptr<const void> _storage;
    std::string_view _samples, _packedFile;
    int _channels;
    std::size_t _frames;
};

/// An entry is "SND1", the number of channels in one byte, 3 empty bytes and the samples; a packed one "OGG1", the same
/// 4 bytes, the number of samples a channel in 4 more, and the file. An unreadable one gives none.
std::shared_ptr<AudioClip> ReadBundleEntry(const Bundle& bundle, const BundleEntry& entry, AudioClip*);

class AudioSource : public RefTarget {
public:
    AudioSource();
    ~AudioSource() override; ///< what it plays fades out at once

    void SetClip(std::shared_ptr<AudioClip> clip); ///< stops what it plays
    const std::shared_ptr<AudioClip>& Clip() const { return _clip; }
    void SetLoop(bool isLooping);
    bool IsLooping() const { return _isLooping; }
    void SetVolume(float volume); ///< 0 to 1
    float Volume() const { return _volume; }
    void SetPan(float pan); ///< -1: only on the left, 0: on both sides, 1: only on the right
    void SetMute(bool isMuted); ///< goes on without being heard

    /// From the start, which is heard after `delay` seconds. Music that has only given way goes on where it was.
    void Play(float delay = 0);
    void Restart(); ///< goes on from the clip's start
    void Pause();
    void Resume();
    void Stop();
    /// Playing or paused.
    bool IsPlaying() const { return _isPlaying; }
    /// True once a clip that does not loop has come to its end, however short it is; Play makes it false.
    bool HasFinished() const { return _hasFinished; }
    /// Seconds into the clip; 0 after its end.
    float Position() const;

private:
    friend class AudioDevice;
    void Tell() const;         ///< hands its settings to the mixer
    void Advance(double frames); ///< without a device

    std::shared_ptr<AudioClip> _clip;
    std::shared_ptr<struct AudioVoice> _voice; ///< what the device plays for it; none without a device
    double _position = 0; ///< in samples per channel
    float _volume = 1;
    float _pan = 0;
    bool _isMuted = false;
    bool _isLooping = false;
    bool _isPlaying = false;
    bool _isPaused = false;
    bool _hasFinished = false;
};

/// The mixer. Started by the runtime; `isSilent` never opens a device.
class AudioDevice {
public:
    static void Start(bool isSilent);
    static void Stop();
    static void SetPaused(bool isPaused);
    /// Moves the sources on by the frame's time when there is no device, and notes which have ended.
    static void BeginFrame(float delta);
};

} // namespace Engine
