/*
 * Looks up config rows to tell how far war souls and the shrine can rise, and parses rate entries.
 */
#include "game/config/WarSoulRules.h"

#include "game/config/ConfigService.h"

#include <charconv>

namespace Morvell::WarSoulRules {

const WarSpiritLevelConfig* PriceOfLevel(PetGrade grade, int level) {
    // Level 5 is row 1005 for grade S and row 5 for the others.
    return ConfigService::Get<WarSpiritLevelConfig>(LevelRows(grade) + level);
}

bool HasNextLevel(const WarSpiritConfig& soul, int level) {
    const bool isCapped = soul.Grade != PetGrade::SS && level >= HighestLevel;
    return !isCapped && level < std::ssize(soul.PetSkills) && PriceOfLevel(soul.Grade, level + 1);
}

bool NeedsGrade(int shrineLevel, int shrineGrade) {
    const ShrineConfig* next = ConfigService::Get<ShrineConfig>(shrineLevel + 1);
    // Also false when no next row exists.
    return next && next->GradeLimit > shrineGrade;
}

Odds ReadOdds(const std::string& entry) {
    Odds odds;
    const char* end = entry.data() + entry.size();
    const char* separator = std::from_chars(entry.data(), end, odds.Group).ptr;
    // "3_12.5" gives 3 and 12.5; a lone "3" ends here, leaving PerCent 0.
    if (separator != end) std::from_chars(separator + 1, end, odds.PerCent);
    return odds;
}

} // namespace Morvell::WarSoulRules
