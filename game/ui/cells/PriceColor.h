#pragma once

#include "engine/base/Math.h"
#include "game/Engine.h"

namespace Morvell {

/// White when the player can pay, and otherwise a red that is light enough for the dark panels.
constexpr Color PriceColor(bool canPay) { return canPay ? Color{1, 1, 1, 1} : Color{1, 0.42f, 0.42f, 1}; }

} // namespace Morvell
