#pragma once
// What an event brings along, as an object that the pool keeps for the next one.

#include "game/app/framework/ReferencePool.h"

namespace Morvell {

class GameEventArgs : public IReference {};

} // namespace Morvell
