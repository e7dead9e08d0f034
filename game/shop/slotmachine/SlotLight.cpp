/*
 * Turns the prizes' places into a queue of step numbers and walks towards them as Advance is fed
 * time. Pace scales that time by how near the first or last step is.
 */
#include "game/shop/slotmachine/SlotLight.h"

#include "game/app/settings/GameConfigService.h"

namespace Morvell {

SlotLight::SlotLight(int ringSize, const std::vector<int>& prizes)
    : _ringSize(ringSize), _speed(prizes.size() == 1 ? 0.05f : 0.025f) {
    int laps = 0;
    // On a ring of 16, a prize at place 3 stops at step 3 + 16 + 1 = 20, which lights (20 - 1) %
    // 16 = 3. A second prize there stops at step 36.
    for (const int place : prizes) _stops.push_back(place + ringSize * ++laps + 1);
}

float SlotLight::Pace() const {
    constexpr float curveSteps = 10;
    const GameConfigService& settings = GameConfigService::Instance();
    const auto done = static_cast<float>(_step), left = static_cast<float>(_stops.back() - _step);
    if (done < curveSteps) return settings.GetSlotMachineAnim().Evaluate(done / curveSteps);
    // On the last step `left` is 0, and the 0.1 still gives the curve 0.01 rather than 0.
    if (left < curveSteps) return settings.GetSlotDownMachineAnim().Evaluate((left + 0.1f) / curveSteps);
    return 1;
}

std::optional<SlotLight::Move> SlotLight::Advance(float seconds) {
    constexpr float restOnPrize = 0.2f;
    if (IsOver()) return {};
    if (_rest > 0) {
        _rest -= seconds;
        return {};
    }
    _gathered += seconds * Pace();
    if (_gathered <= _speed) return {};
    // The surplus is dropped, so one call moves the light by one step at most.
    _gathered = 0;
    const Move move{(_step - 1) % _ringSize, _step == _stops.front()};
    ++_step;
    if (move.IsPrize) {
        _stops.pop_front();
        _rest = restOnPrize;
    }
    return move;
}

} // namespace Morvell
