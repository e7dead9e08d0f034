#pragma once
// Sounds from outside the game's bundles.

#include "engine/sound/Sound.h"

namespace Engine {

/// The bytes of a WAV file as a clip; none when they are unreadable.
std::shared_ptr<AudioClip> DecodeWav(std::string name, std::string_view bytes);

} // namespace Engine
