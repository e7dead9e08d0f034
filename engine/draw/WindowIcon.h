#pragma once
// The picture by which the desktop shows the game's window.

#include "engine/base/Files.h"

namespace Engine {

/// From a PNG file. Without a window nothing happens; a file that cannot be read is a warning.
void SetWindowIcon(const Path& pngFile);

} // namespace Engine
