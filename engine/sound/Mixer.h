#pragma once
// What the sound device plays. It asks for samples on a thread of its own, so everything here is shared under one lock;
// only AudioSource and AudioDevice use it.

#include "engine/sound/MusicStream.h"
#include "engine/sound/Sound.h"

#include <functional>
#include <vector>

namespace Engine {

struct AudioVoice {
    static constexpr float QuickStep = 1.f / 256; ///< from silent to full in 6 milliseconds
    static constexpr float MusicStep = 1 / (0.6f * AudioClip::SampleRate);

    std::shared_ptr<const AudioClip> Clip;
    std::unique_ptr<MusicStream> Stream; ///< of a packed clip
    std::size_t Delay = 0; ///< samples until it begins
    std::size_t Frame = 0;
    float Gain = 0;      ///< now; it moves to Wanted by Step, so that nothing clicks
    float Wanted = 1;
    float Step = QuickStep;
    float Pan = 0;       ///< -1 left to 1 right
    bool IsLooping = false;
    bool IsPaused = false;
    bool HasEnded = false;  ///< came to the clip's end
    bool IsLeaving = false; ///< its source has stopped: it fades out and goes; what loops waits for TakeUp
};

/// Hears, in place of a device, what each frame of the game adds to the mix. For tests and measurements.
struct MixRecorder {
    std::function<void(const AudioClip&)> OnSound = [](const AudioClip&) {}; ///< a clip begins
    std::function<void(const float* samples, std::size_t frames)> OnMix;
};

class Mixer {
public:
    /// False when there is no sound device.
    static bool Open();
    static void Close();
    /// True while somebody listens.
    static bool IsOpen();
    static void SetPaused(bool isPaused);

    /// Changes voices while the device waits.
    class Lock {
    public:
        Lock();
        ~Lock();
        Lock(const Lock&) = delete;
    };
    static void AddVoice(std::shared_ptr<AudioVoice> voice); ///< under a lock
    /// The voice of music that a source has left, if there is one: it goes on from there.
    static std::shared_ptr<AudioVoice> TakeUp(const AudioClip& clip);

    /// Adds all voices up: `frames` pairs of left and right, from -1 to 1.
    static void Mix(float* samples, std::size_t frames);
    /// The least that was left of the loudest moment in the last Mix: 1 while nothing had to be turned down.
    static float Pull() { return _pull; }

    /// Begins without a device.
    static void Record(MixRecorder recorder);
    static void RecordFrame(float delta); ///< nothing without a recorder

private:
    static inline std::vector<std::shared_ptr<AudioVoice>> _voices;
    static inline MixRecorder _recorder;
    static inline float _pull = 1;
};

} // namespace Engine
