#pragma once
// The game is laid out for phones held upright, and a desktop's window may have any shape.

#include "engine/base/Math.h"

namespace Engine {

/// The largest area in the middle of a window that is no flatter and no slimmer than a phone, in whole pixels.
Rect UprightArea(int windowWidth, int windowHeight);

} // namespace Engine
