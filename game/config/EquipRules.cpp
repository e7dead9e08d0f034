/*
 * Answers questions about equipment from table rows and changes nothing. Merging passes two gates:
 * CanAdvance reads the rule alone, and IsMaterial asks it first, before comparing a candidate with
 * the target. The Config of a Piece is dereferenced unchecked and must not be null.
 */
#include "game/config/EquipRules.h"

#include "game/config/ConfigService.h"
#include "game/config/rows/EquipRows.h"

#include <algorithm>
#include <limits>

namespace Morvell::EquipRules {

namespace {
// These stand for the numbers in ComposeEquipGradeType, so their order is bound to the table.
enum GradeComparison { SameGrade, AtLeastGrade, AtMostGrade };
} // namespace

int MainValue(const EquipQualityConfig& row, int level) { return row.BaseProper + row.GrowProper * (level - 1); }

int MaxLevel(EquipGrade grade, int quality) {
    const auto* row = ConfigService::Get<EquipQualityLevelConfig>(quality);
    if (!row) return 0;
    return grade == EquipGrade::Deity ? row->SequipMaxLevel : row->MaxLevel;
}

LevelCost CostOfReaching(int level) {
    LevelCost sum;
    for (const EquipGradeConfig* step : ConfigService::GetAll<EquipGradeConfig>()) {
        // Row n holds the price of leaving level n: level 4 sums rows 1, 2 and 3, and level 1
        // costs nothing.
        if (step->Id < 1 || step->Id >= level) continue;
        sum.Gold += step->NeedCoin;
        sum.Material += step->NeedMat;
    }
    return sum;
}

bool CanAdvance(const EquipQualityConfig& rule) {
    return rule.IsCompose >= 1 && (rule.ComposeType == SamePiece || rule.ComposeType == SamePart);
}

bool IsMaterial(const EquipQualityConfig& rule, const EquipConfig& target, Piece material) {
    if (!CanAdvance(rule) || material.Quality != rule.ComposeUseQuality) return false;
    if (rule.ComposeType == SamePiece ? material.Config->Id != target.Id : material.Config->Part != target.Part)
        return false;
    const int grade = static_cast<int>(material.Config->Grade);
    switch (rule.ComposeEquipGradeType) {
    case SameGrade:
        return grade == rule.ComposeUseGrade;
    case AtLeastGrade:
        return grade >= rule.ComposeUseGrade;
    case AtMostGrade:
        return grade <= rule.ComposeUseGrade;
    default:
        return false;
    }
}

bool CanDecompose(const EquipQualityConfig& rule, int quality) {
    const auto* row = ConfigService::Get<EquipQualityLevelConfig>(quality);
    return rule.IsLowQuality == 1 && row && row->ShowQualityLevel > 0;
}

Suit SuitOf(std::span<const Piece> worn) {
    constexpr int firstQualityThatCounts = 8;
    int count = 0, weakest = std::numeric_limits<int>::max();
    for (const Piece& piece : worn) {
        if (piece.Config->Grade != EquipGrade::Deity) continue;
        ++count;
        weakest = std::min(weakest, piece.Quality);
    }
    Suit suit{count, count == PartCount};
    // Six divine pieces with the weakest at quality 9 give 6 + (9 - 8 + 1) = 8; at 7 the bonus is
    // 0. The loop then steps down to a row that exists, or to 0.
    if (suit.IsComplete) suit.Step += std::max(0, weakest - firstQualityThatCounts + 1);
    while (suit.Step > 0 && !ConfigService::Get<EquipSuitConfig>(suit.Step)) --suit.Step;
    return suit;
}

} // namespace Morvell::EquipRules
