#pragma once
// What the rules of battle need of an element effect's row, beyond ids that exist.

#include "game/config/RowText.h"

namespace Morvell {

struct ElementEffectConfig;

void CheckElementEffect(const ElementEffectConfig& row, const TableReport& report);

} // namespace Morvell
