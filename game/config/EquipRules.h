#pragma once
// The rules of equipment. The game asks them to choose its buttons and red dots, the server to allow a request.

#include "game/config/Enums.h"

#include <span>

namespace Morvell {

struct EquipConfig;
struct EquipQualityConfig;

namespace EquipRules {

constexpr int PartCount = 6;
/// "Merge all" raises only pieces below this quality.
constexpr int LowQualityEnd = 3;

/// A piece as the rules see it.
struct Piece {
    const EquipConfig* Config = nullptr;
    int Quality = 0;
};

/// The id of a row of EquipQualityConfig.
constexpr int QualityRowId(EquipGrade grade, EquipPart part, int quality) {
    return 1000 + 1000 * static_cast<int>(grade) + 100 * static_cast<int>(part) + quality;
}

// --- levels ---

constexpr GoodsId UpgradeMaterial(EquipPart part) {
    return static_cast<GoodsId>(static_cast<int>(GoodsId::WeaponMat) + static_cast<int>(part));
}
/// Of the piece's main attribute.
int MainValue(const EquipQualityConfig& row, int level);
/// 0 for a quality that the table lacks.
int MaxLevel(EquipGrade grade, int quality);

struct LevelCost {
    int Gold = 0, Material = 0;
};
/// What it has cost to raise a piece from level 1.
LevelCost CostOfReaching(int level);

// --- qualities: `rule` is the row of the piece that changes ---

/// Where materials come from.
enum ComposeType { SamePiece = 1, SamePart = 2 };

bool CanAdvance(const EquipQualityConfig& rule);
/// Whether such a piece can be merged into the target, provided that it is another one and not worn.
bool IsMaterial(const EquipQualityConfig& rule, const EquipConfig& target, Piece material);
bool CanDecompose(const EquipQualityConfig& rule, int quality);

// --- suits ---

struct Suit {
    int Step = 0;            ///< a row of EquipSuitConfig; 0: none
    bool IsComplete = false; ///< all parts are divine
};
/// Each divine piece is a step. A complete suit climbs on with the quality of its weakest piece.
Suit SuitOf(std::span<const Piece> worn);

} // namespace EquipRules
} // namespace Morvell
