#pragma once
// The hero's figures in the running battle, from which the server sees whether it is plausible.

#include "game/net/records/FightRecords.h"

namespace Morvell {

/// All zero and empty without a hero.
ServerHelper::VerifyRoleData TakeFightFigures();

} // namespace Morvell
