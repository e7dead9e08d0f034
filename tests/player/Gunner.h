#pragma once
// A hand that aims in the turret game.

#include "engine/run/Hand.h"

#include <functional>
#include <vector>

namespace Morvell::Gunner {

/// Those that are still on the carrier.
std::vector<Engine::Vec3> Cubes();
void TapWorld(Engine::Hand& hand, Engine::Vec3 point);
/// At the lowest cube that the obstacle will not cover; false when there is none.
bool ShootAimed(Engine::Hand& hand);
/// Until its result is on screen; `shoot` says whether it has fired. True when no cube is left.
bool PlayLevel(Engine::Hand& hand, const std::function<bool(Engine::Hand&)>& shoot = ShootAimed);

} // namespace Morvell::Gunner
