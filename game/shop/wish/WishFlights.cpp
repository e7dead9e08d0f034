/*
 * Moves a set of icons at the same time and reports once when the whole set has ended. Each flight
 * borrows an effect component from a pool that grows when needed and is reused by later sets. A
 * single delay, tied to the first effect, stands for the end of the set, so Stop cancels the
 * report together with the movements.
 */
#include "game/shop/wish/WishFlights.h"

#include "engine/ui/UiPackages.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiTween.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

// Adds one effect at most, so new indices must come in order: with two made, index 2 makes the
// third, while index 3 would throw.
Ref<UiComponent> WishFlights::Effect(std::size_t index) {
    constexpr float scale = 150;
    if (index == _effects.size()) {
        const Ref<UiComponent> made = UiPackages::Create("ui://Main/Com_WishEffect").As<UiComponent>();
        made->GetGraph("Graph_Effect")
            ->SetSceneObject(ResourcesService::Instance().GetSceneObject(AssetsBundles::UIEffect, "FX_Fountain_01"),
                             scale);
        _content->AddChild(made);
        _effects.push_back(made);
    }
    return _effects.at(index);
}

void WishFlights::Play(const std::vector<Flight>& flights, std::function<void()> onLanded) {
    constexpr float flying = 0.5f, fading = 0.8f;
    float seconds = flying;
    for (std::size_t i = 0; i < flights.size(); ++i) {
        const Flight& flight = flights[i];
        const Ref<UiComponent> effect = Effect(i);
        SetPart(effect->GetLoader("Loader_Icon"), flight.Icon);
        effect->SetVisible(true);
        effect->SetAlpha(1);
        effect->SetPosition(flight.From);
        UiTween::Move(effect, flight.To, flying);
        if (!flight.Fades) continue;
        UiTween::Fade(effect, 0, fading).After(flying);
        // One fading flight makes the whole set last 1.3 seconds instead of 0.5.
        seconds = flying + fading;
    }
    UiTween::Delay(Effect(0), seconds, [this, onLanded = std::move(onLanded)] {
        const auto then = onLanded; // this tween ends with the others
        // Stop comes before the callback, so that a new Play started from there is not killed at
        // once.
        Stop();
        then();
    });
}

void WishFlights::Stop() {
    for (const Ref<UiComponent>& effect : _effects) {
        UiTween::KillAll(effect.Get());
        effect->SetVisible(false);
    }
}

} // namespace Morvell
