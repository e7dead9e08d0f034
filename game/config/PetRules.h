#pragma once
// How pets grow and merge: asked by the windows that offer it, and by the server that does it.

#include "game/config/Enums.h"

namespace Morvell {

struct PetConfig;
struct PetQualityConfig;

namespace PetRules {

constexpr int SlotCount = 3;
/// Merging all at once takes pets up to this quality.
constexpr int MostQuickQuality = 2;

/// PetQualityConfig.ComposePetType: which pets a merge draws its material from.
enum class Kinship { SamePet = 1, SameElement, Any };

int QualityRowId(int quality, int attributeType, PetElement element, PetGrade grade);
int QualityRowId(const PetConfig& pet, int quality);

/// The highest level of a pet at a quality.
int MaxLevel(const PetConfig& pet, int quality);

struct LevelPrice {
    int Gold = 0;
    int Food = 0; ///< of the pet's GradeItem
};
/// What the levels from one to another cost.
LevelPrice PriceOfLevels(const PetConfig& pet, int from, int to);

/// Whether a pet of this kind and quality is material for the merge of `main` by its row `rule`. Besides, material is
/// never the pet itself, nor one in a battle slot.
bool IsMaterial(const PetConfig& main, const PetQualityConfig& rule, const PetConfig& material, int materialQuality);
/// Whether one of these items may stand in for a material pet.
bool IsStandIn(const PetQualityConfig& rule, int itemId);

/// Whether a pet of this row can be taken back to its LowSelfQuality.
bool CanLower(const PetQualityConfig& row);

} // namespace PetRules
} // namespace Morvell
