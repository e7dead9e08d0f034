#pragma once
// What the room adds to a sound.

#include "tools/AssetTool/Synth.h"

namespace AssetTool {

/// Repeats that grow quieter: after each `seconds`, `amount` of the one before, from side to side.
void AddEcho(StereoSound& sound, float seconds, float amount, bool isLoop);
/// The long soft answer of a hall. A loop hears the end of itself at its start.
void AddHall(StereoSound& sound, float amount, float seconds, bool isLoop);

} // namespace AssetTool
