#pragma once

#include "engine/base/Math.h"
#include "engine/ui/UiParts.h"
#include "game/Engine.h"

namespace Morvell {

/// White when the player can pay, and otherwise red.
constexpr Color PriceColor(bool canPay) { return canPay ? Color{1, 1, 1, 1} : Color{1, 0, 0, 1}; }

constexpr Color PriceInk{0.102f, 0.078f, 0.2f, 1};
constexpr Color ShortageRim{1, 0.722f, 0.769f, 1}; ///< the palette's light rose

/// Colours an outlined number. Red gets a rose rim: with the usual dark one it sinks into the panels, white glares.
inline void SetPriceColor(const Ref<UiText>& number, Color color) {
    number->SetColor(color);
    number->SetOutline(color == PriceColor(false) ? ShortageRim : PriceInk, number->Style().OutlineWidth);
}
inline void SetPriceColor(const Ref<UiText>& number, bool canPay) { SetPriceColor(number, PriceColor(canPay)); }

/// On a gold plate a price is dark and plain; red and outlined as everywhere while the player can't pay.
inline void SetPlatePriceColor(const Ref<UiText>& number, bool canPay) {
    constexpr float outline = 4;
    number->SetColor(canPay ? PriceInk : PriceColor(false));
    number->SetOutline(ShortageRim, canPay ? 0 : outline);
}

} // namespace Morvell
