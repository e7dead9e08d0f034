#pragma once
// Cells with a form of their own, which only the rules that use them read.

#include "game/config/RowText.h"

namespace Morvell {

void CheckCells(const TableReport& report);

} // namespace Morvell
