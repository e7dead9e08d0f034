#pragma once
// Instruments: each note of one is a few simple voices that sound together.

#include <random>
#include <string>
#include <vector>

namespace AssetTool {

constexpr int SampleRate = 44100;

struct StereoSound {
    std::vector<float> Left, Right;

    explicit StereoSound(std::size_t length = 0) : Left(length), Right(length) {}
    std::size_t Length() const { return Left.size(); }
};

enum class Wave { Sine, Triangle, Saw, Square, Pluck, Noise };

struct Voice {
    Wave Shape = Wave::Sine;
    float At = 1;        ///< times the pitch of the note
    float Hertz = 0;     ///< a pitch of its own; 0: the note's
    float Level = 1;
    float Attack = 0.002f; ///< seconds
    float Decay = 1;       ///< seconds until it is 60 dB below what it falls to
    float Sustain = 0;     ///< the level that it falls to and keeps while the note is held; 0: it rings out by itself
    float Release = 0.1f;  ///< seconds until silence once the note has ended
    float Detune = 0;      ///< cents between the left and the right side: makes it wide
    float Low = 0, High = 0; ///< filters: what stays below, and above, this pitch; 0: all
    float BendFrom = 1, BendTime = 0; ///< starts at this part of its pitch and glides to the whole
    float VibratoSpeed = 0, VibratoDepth = 0; ///< a second, and cents
};

struct Instrument {
    std::string Name;
    std::vector<Voice> Voices;
};

/// One note: `hertz`, held for `seconds`; it is longer where a voice rings on.
StereoSound PlayNote(const Instrument& instrument, float hertz, float seconds);

} // namespace AssetTool
