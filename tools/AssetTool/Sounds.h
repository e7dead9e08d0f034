#pragma once
// Sounds and music from the recipes in assets/sounds; how they are written stands in assets/sounds/README.md.

#include "tools/AssetTool/BundlePlan.h"

namespace AssetTool {

/// The bytes of a sound's bundle entry. Faults are reported with file and line; the sound is then silent.
std::string RenderSound(const Asset& recipe, const Assets& assets, const Cache& cache);
/// Stands for what all sounds share: the instruments and the way in which they are played.
std::string SharedSoundDigest(const Assets& assets);

} // namespace AssetTool
