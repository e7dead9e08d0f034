#pragma once
// Scores and recipes of sounds: text in, samples out. How they are written stands in assets/sounds/README.md.

#include "tools/AssetTool/Synth.h"

#include "engine/base/Files.h"

#include <map>

namespace AssetTool {

using Instruments = std::map<std::string, Instrument>;

/// Reads "instrument <name>" blocks. Faults are reported with file and line.
Instruments ReadInstruments(const Engine::Path& file, const std::string& text);

/// Plays a score or recipe: music that has a `loop` comes back to its start without a seam.
StereoSound PlayScore(const Engine::Path& file, const std::string& text, const Instruments& instruments);

} // namespace AssetTool
