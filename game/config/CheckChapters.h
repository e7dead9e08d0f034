#pragma once
// What a battle needs of its chapter and levels.

#include "game/config/RowText.h"

namespace Morvell {

void CheckChapters(const TableReport& report);

} // namespace Morvell
