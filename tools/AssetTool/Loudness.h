#pragma once
// How loud a sound is to the ear, which hardly hears the lowest tones.

#include "tools/AssetTool/Synth.h"

namespace AssetTool {

/// Of music the mean of its louder moments, of a short sound its loudest one.
float LoudnessOf(const StereoSound& sound, bool isMusic);
/// Makes it as loud as wanted. Peaks bend instead of breaking.
void SetLoudness(StereoSound& sound, float wanted, bool isMusic);

} // namespace AssetTool
