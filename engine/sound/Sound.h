#pragma once
// Sounds: clips and the sources that play them. Without a sound device (and in tests) sources keep time silently: a
// clip ends when the frame clock has passed its length.

#include "engine/base/Ref.h"

#include <memory>
#include <string>

namespace Engine {

class Bundle;
struct BundleEntry;

/// One sound, decoded: 44100 Hz, 16 bit, mono or stereo.
class AudioClip {
public:
    AudioClip(std::string name, std::string samples, int channels);
    const std::string& Name() const { return _name; }
    float Length() const; ///< seconds
    const std::string& Samples() const { return _samples; }
    int Channels() const { return _channels; }

private:
    std::string _name;
    std::string _samples;
    int _channels;
};

std::shared_ptr<AudioClip> ReadBundleEntry(const Bundle& bundle, const BundleEntry& entry, AudioClip*);

class AudioSource : public RefTarget {
public:
    AudioSource();
    ~AudioSource() override;

    void SetClip(std::shared_ptr<AudioClip> clip);
    const std::shared_ptr<AudioClip>& Clip() const { return _clip; }
    void SetLoop(bool isLooping) { _isLooping = isLooping; }
    void SetVolume(float volume); ///< 0 to 1
    void SetMute(bool isMuted);

    void Play(); ///< from the start
    void Pause();
    void Resume();
    void Stop();
    bool IsPlaying() const { return _isPlaying; }
    /// True once a clip that does not loop has come to its end; Play makes it false.
    bool HasFinished() const { return _hasFinished; }
    /// Seconds into the clip; 0 after its end.
    float Position() const;

private:
    friend class AudioDevice;
    std::shared_ptr<AudioClip> _clip;
    double _position = 0; ///< in samples per channel
    float _volume = 1;
    bool _isMuted = false;
    bool _isLooping = false;
    bool _isPlaying = false;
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
