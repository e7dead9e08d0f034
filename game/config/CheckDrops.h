#pragma once
// What the rules of dropping need of their rows.

#include "game/config/RowText.h"

namespace Morvell {

/// The drop tables of all modes, and the turntable's.
void CheckDrops(const TableReport& report);

} // namespace Morvell
