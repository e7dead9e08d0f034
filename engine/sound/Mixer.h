#pragma once
// What the sound device plays. It asks for samples on a thread of its own, so everything here is shared under one lock;
// only AudioSource and AudioDevice use it.

#include "engine/sound/MusicStream.h"
#include "engine/sound/Sound.h"

#include <vector>

namespace Engine {

struct AudioVoice {
    std::shared_ptr<const AudioClip> Clip;
    std::unique_ptr<MusicStream> Stream; ///< of a packed clip
    std::size_t Frame = 0;
    float Gain = 0; ///< now; it moves to Wanted within a few milliseconds, so that nothing clicks
    float Wanted = 1;
    float Pan = 0; ///< -1 left to 1 right
    bool IsLooping = false;
    bool IsPaused = false;
    bool HasEnded = false;  ///< came to the clip's end
    bool IsLeaving = false; ///< its source has stopped: it fades out and goes
};

class Mixer {
public:
    /// False when there is no sound device.
    static bool Open();
    static void Close();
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

    /// Adds all voices up: `frames` pairs of left and right, from -1 to 1.
    static void Mix(float* samples, std::size_t frames);

private:
    static inline std::vector<std::shared_ptr<AudioVoice>> _voices;
};

} // namespace Engine
