#pragma once
// What the rules of battle need of a monster's row, beyond ids that exist.

#include "game/config/RowText.h"

namespace Morvell {

struct MonsterConfig;

void CheckMonster(const MonsterConfig& row, const TableReport& report);

} // namespace Morvell
