#pragma once
// The numbers in the rows of buffs mean what their effects and conditions make of them: this finds rows that the rules
// can't use.

#include "game/config/RowText.h"

namespace Morvell {

/// Looks at the tables that the registry holds.
void CheckBuffs(const TableReport& report);

} // namespace Morvell
