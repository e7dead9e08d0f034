#pragma once
// Answers about equipment: the rows of a quality, the signs of the parts, what the hero wears.

#include "game/app/framework/Singleton.h"
#include "game/config/Enums.h"

#include <string>

namespace Morvell {

class Equip;
struct EquipQualityConfig;
struct EquipQualityLevelConfig;
struct EquipSuitConfig;

/// The suit that the worn gear makes.
struct EquipSuitInfo {
    const Morvell::EquipSuitConfig* EquipSuitConfig = nullptr; ///< none without a suit
    int accomplish = 0;
};

class EquipServices : public Singleton<EquipServices> {
public:
    /// None, logged, when there is no such row.
    static const EquipQualityConfig* GetEquipQuality(EquipGrade grade, int quality, EquipPart part);
    static const EquipQualityLevelConfig* GetEquipQualityLevelConfig(int equipQuality);
    /// The colour that is shown for a quality.
    static Quality EquipQualityToQuality(int equipQuality);
    /// The sign of an empty slot; empty for what is no part.
    static std::string GetDefaultPartIcon(EquipPart part);

    Morvell::EquipSuitInfo EquipSuitInfo;
    /// Whether the hero wears this very piece.
    bool IsEquipped(const Equip& equip) const;
};

} // namespace Morvell
