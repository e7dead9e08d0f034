#pragma once
// What a recipe or score says, line by line. The words stand in assets/sounds/README.md.

#include "tools/AssetTool/Chord.h"
#include "tools/AssetTool/Synth.h"

#include "engine/base/Files.h"

#include <map>
#include <string>
#include <vector>

namespace AssetTool {

using Instruments = std::map<std::string, Instrument>;

/// Reads "instrument <name>" blocks. Faults are reported with file and line.
Instruments ReadInstruments(const Engine::Path& file, const std::string& text);

/// A note of a part: when it begins and how long it is held, in beats.
struct Note {
    float Start = 0, Length = 0;
    std::string Name; ///< "C5", "2", "*", "b"; several with "+"
    int Line = 0;
};

struct Part {
    const Instrument* Player = nullptr;
    float Volume = 1; ///< how loud it is in the whole, as the ear hears it
    float Pan = 0, Strum = 0;
    int Octave = 4, First = 1, Last = 10000; ///< bars, from 1
    std::vector<Note> Notes;
    float Beats = 0; ///< length of what is written; it repeats until the end
};

struct Score {
    float Tempo = 120, BeatsInBar = 4, Volume = 1;
    float HallAmount = 0, HallSeconds = 2, EchoBeats = 0, EchoAmount = 0;
    bool IsLoop = false;
    std::vector<std::pair<float, Chord>> Chords; ///< from this beat on
    float ChordBeats = 0;
    std::vector<Part> Parts;

    float Beats() const;
    const Chord* ChordAt(float beat) const;
};

Score ReadScore(const Engine::Path& file, const std::string& text, const Instruments& instruments);

} // namespace AssetTool
