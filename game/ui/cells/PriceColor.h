#pragma once

#include "engine/base/Math.h"
#include "engine/ui/UiParts.h"
#include "game/Engine.h"

namespace Morvell {

/// White when the player can pay, and otherwise red.
constexpr Color PriceColor(bool canPay) { return canPay ? Color{1, 1, 1, 1} : Color{1, 0, 0, 1}; }

/// Colours an outlined number. Red gets a white outline: with the usual dark one it sinks into the panels.
inline void SetPriceColor(const Ref<UiText>& number, Color color) {
    constexpr Color ink{0.102f, 0.078f, 0.2f, 1}, white{1, 1, 1, 1};
    number->SetColor(color);
    number->SetOutline(color == PriceColor(false) ? white : ink, number->Style().OutlineWidth);
}

} // namespace Morvell
