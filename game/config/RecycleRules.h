#pragma once
// What can be recycled and which row says what it yields, for the game and the server alike.

#include "game/config/rows/EquipRows.h"
#include "game/config/rows/PetRows.h"

namespace Morvell::RecycleRules {

/// Of an unworn piece or pet, by its row of EquipQualityConfig or PetQualityConfig.
template <class QualityRow> bool CanRecycle(const QualityRow& row, int quality, int level) {
    constexpr int leastQuality = 3, firstKeptGrade = 2;
    return level == 1 && quality >= leastQuality && static_cast<int>(row.Grade) < firstKeptGrade;
}

/// The id of its row of RecyclingConfig.
inline int YieldRowId(const EquipQualityConfig& row) { return 1000 + 100 * static_cast<int>(row.Grade) + row.Quality; }
inline int YieldRowId(const PetQualityConfig& row) { return 2000 + 100 * static_cast<int>(row.Grade) + row.Quality; }

} // namespace Morvell::RecycleRules
