#pragma once
// Plays recipes and scores.

#include "tools/AssetTool/ScoreText.h"

namespace AssetTool {

/// Music that has a `loop` comes back to its start without a seam. Faults are reported with file and line; the sound is
/// then silent.
StereoSound PlayScore(const Engine::Path& file, const std::string& text, const Instruments& instruments);

} // namespace AssetTool
