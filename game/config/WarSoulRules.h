#pragma once
// What the game and the server both must know about war souls and the shrine.

#include "game/config/rows/WarSoulRows.h"

#include <string>

namespace Morvell::WarSoulRules {

inline constexpr int OpenLevel = 10;   ///< the highest open chapter must be above it
inline constexpr int Places = 3;       ///< of a line-up
inline constexpr int HighestLevel = 50;
inline constexpr int GradeRows = 2000; ///< the shrine's grade N is the row GradeRows + N

/// The row before that of level 1.
constexpr int LevelRows(PetGrade grade) { return grade == PetGrade::S ? 1000 : 0; }
/// What it costs to reach a level; level 1 wakes the soul. None when there is no such row.
const WarSpiritLevelConfig* PriceOfLevel(PetGrade grade, int level);
/// False at the highest level, and where the tables have no skill or no price for the next one.
bool HasNextLevel(const WarSpiritConfig& soul, int level);

/// Whether the shrine's grade must rise before its level can.
bool NeedsGrade(int shrineLevel, int shrineGrade);

/// An entry of a box's QualityShowValue: what is shown is what is drawn with.
struct Odds {
    int Group = 0;
    double PerCent = 0;
};
Odds ReadOdds(const std::string& entry);

} // namespace Morvell::WarSoulRules
