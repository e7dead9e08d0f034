#pragma once
// What a pet is worth when it is handed in. The game and the server both count with this.

#include "game/config/ConfigService.h"
#include "game/config/rows/ArenaRows.h"

#include <optional>

namespace Morvell {

/// None: such a pet is not taken.
inline std::optional<int> TradeInPoints(PetGrade grade, int quality) {
    for (const ExchangePointsConfig* row : ConfigService::GetAll<ExchangePointsConfig>())
        if (row->Grade == grade && row->Quality <= quality && quality <= row->QualityMAx) return row->Points;
    return std::nullopt;
}

} // namespace Morvell
