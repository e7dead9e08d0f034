#pragma once
// How loud a sound is to the ear, which hardly hears the lowest tones.

#include "tools/AssetTool/Synth.h"

namespace AssetTool {

/// Of music the mean of its louder moments, of a short sound its loudest one.
/// `share` is the part of its length in which it plays at all.
float LoudnessOf(const StereoSound& sound, bool isMusic, float share = 1);
/// Makes it as loud as wanted. Peaks bend instead of breaking.
void SetLoudness(StereoSound& sound, float wanted, bool isMusic, float share = 1);

} // namespace AssetTool
