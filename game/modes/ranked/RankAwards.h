#pragma once
// What the ranked seasons pay. A grade or a place that the table lacks gets nothing.

#include "game/app/items/ItemData.h"

#include <vector>

namespace Morvell::RankAwards {

/// At a season's end.
std::vector<ItemData> OfPlace(RankGradeType grade, int place);
/// Once, for reaching it.
std::vector<ItemData> OfGrade(RankGradeType grade);

} // namespace Morvell::RankAwards
