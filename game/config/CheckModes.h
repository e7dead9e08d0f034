#pragma once
// Names what a player can have in a mode though it can never act there.

#include "game/config/RowText.h"

namespace Morvell {

void CheckModes(const TableReport& report);

} // namespace Morvell
