#pragma once
// Colours from texts.

#include "engine/base/Math.h"
#include "game/Engine.h"

#include <string>

namespace Morvell {

class ColorHelper {
public:
    /// "ff5e5e". White, logged, when it is no colour.
    static Color GetHexRGBColor(const std::string& hexColorString);
};

} // namespace Morvell
