/*
 * Derives a pet's quality row from its traits, sums the cost of levels and decides which pets or
 * items a merge accepts. Nothing is kept between calls: callers pass in the rows, and level limits
 * and prices are looked up by id. IsMaterial joins the two private checks, kinship and grade, with
 * an exact match of quality.
 */
#include "game/config/PetRules.h"

#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"

#include <algorithm>

namespace Morvell::PetRules {

namespace {
bool IsKin(const PetConfig& main, const PetQualityConfig& rule, const PetConfig& material) {
    switch (static_cast<Kinship>(rule.ComposePetType)) {
    case Kinship::SamePet: return material.Id == main.Id;
    case Kinship::SameElement: return material.Element == main.Element;
    case Kinship::Any: return true;
    }
    // Reached when the table holds a number outside the enum: then no pet is kin.
    return false;
}

bool HasGrade(const PetQualityConfig& rule, const PetConfig& material) {
    // The numbers 0, 1 and 2 are the table's own values, so the order here must not change.
    enum Comparison { Equal, AtLeast, AtMost };
    const int grade = static_cast<int>(material.Grade);
    switch (rule.ComposePetGradeType) {
    case Equal: return grade == rule.ComposePetGrade;
    case AtLeast: return grade >= rule.ComposePetGrade;
    case AtMost: return grade <= rule.ComposePetGrade;
    default: return false;
    }
}
} // namespace

int QualityRowId(int quality, int attributeType, PetElement element, PetGrade grade) {
    // Gives each trait its own decimal place: grade 1, element 2, attribute type 3 and quality 4
    // make 510000 + 10000 + 2000 + 300 + 4 = 522304. Ids stay distinct only while element and
    // attribute type are below 10 and quality is below 100.
    return 510000 + static_cast<int>(grade) * 10000 + static_cast<int>(element) * 1000 + attributeType * 100 + quality;
}

int QualityRowId(const PetConfig& pet, int quality) {
    return QualityRowId(quality, pet.AttributeType, pet.Element, pet.Grade);
}

int MaxLevel(const PetConfig& pet, int quality) {
    const auto* row = ConfigService::Get<PetQualityLevelConfig>(quality);
    if (!row) return 1;
    return pet.Grade == PetGrade::A ? row->MaxLevel : row->SpetMaxLevel;
}

LevelPrice PriceOfLevels(const PetConfig& pet, int from, int to) {
    LevelPrice price;
    // Each row prices the step up from its own level: going from 3 to 5 adds rows 3 and 4.
    for (int level = from; level < to; ++level) {
        const auto* row = ConfigService::Get<PetGradeConfig>(level);
        // A missing row ends the sum, which then covers only the levels before it.
        if (!row) break;
        price.Gold += row->NeedCoin;
        if (pet.GradeItem > 0) price.Food += row->NeedMat;
    }
    return price;
}

bool IsMaterial(const PetConfig& main, const PetQualityConfig& rule, const PetConfig& material, int materialQuality) {
    return materialQuality == rule.ComposePetQuality && IsKin(main, rule, material) && HasGrade(rule, material);
}

bool IsStandIn(const PetQualityConfig& rule, int itemId) {
    return std::ranges::find(rule.ComposeReplaceItem, itemId) != rule.ComposeReplaceItem.end();
}

bool CanLower(const PetQualityConfig& row) {
    const auto* level = ConfigService::Get<PetQualityLevelConfig>(row.Quality);
    return row.IsLowQuality == 1 && level && level->ShowQualityLevel > 0;
}

} // namespace Morvell::PetRules
