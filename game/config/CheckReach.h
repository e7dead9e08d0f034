#pragma once
// Follows the buffs from what players get (cards, gear, pets, souls, conditions) through the effects of battle: finds
// rows that nothing gives, and kinds that the rules build and nobody ever meets.

#include "game/config/RowText.h"

namespace Morvell {

/// Does nothing while one of the tables that it goes through is missing.
void CheckReach(const TableReport& report);

} // namespace Morvell
