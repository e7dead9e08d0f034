/*
 * Reckons the pass's level counts, gem prices and bank gold from its table rows, and parses the
 * bonus cell. The row count doubles as the highest level id, so ids must run from 1 without gaps.
 */
#include "game/config/PassRules.h"

#include "game/config/ConfigService.h"
#include "game/config/rows/OfferRows.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

namespace Morvell::PassRules {

int MaxLevel() { return static_cast<int>(ConfigService::GetAll<WarLevelConfig>().size()); }

int LastShownLevel() {
    return static_cast<int>(std::ranges::count(ConfigService::GetAll<WarLevelConfig>(), 1, &WarLevelConfig::IsShowUp));
}

int LevelPrice(int level, int exp) {
    constexpr float expForAGem = 20;
    const WarLevelConfig* row = ConfigService::Get<WarLevelConfig>(level);
    // Rounds up to whole gems: 45 missing points cost ceil(45 / 20) = 3.
    return row ? static_cast<int>(std::ceil(static_cast<float>(row->ExpCon - exp) / expForAGem)) : 0;
}

int BankGold(int level, int chapterIndex) {
    const WarBaseConfig* base = ConfigService::Get<WarBaseConfig>(BaseRow);
    // Levels past the end use the last row.
    const WarLevelConfig* row = ConfigService::Get<WarLevelConfig>(std::min(level, MaxLevel()));
    if (!base || !row) return 0;
    const float growth = base->BonusCoef * static_cast<float>(chapterIndex) + 1;
    // With BonusCoef 0.5, chapter 3 and 100 gold: (0.5 * 3 + 1) * 100 = 250.
    return static_cast<int>(std::ceil(growth * static_cast<float>(row->BonusGoldNum)));
}

std::optional<Bonus> ReadBonus(std::string_view payGet) {
    Bonus bonus;
    // Skipped words don't count toward the result, so 2 means both numbers were read. Nine digits
    // fit an int.
    if (std::sscanf(std::string(payGet).c_str(), "%*[^_|]_%9d|%*[^_|]_%9d", &bonus.MaxEnergy, &bonus.IdlePercent) != 2)
        return std::nullopt;
    return bonus;
}

} // namespace Morvell::PassRules
