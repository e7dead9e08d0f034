#pragma once
// Answers about equipment: the rows of a quality, the signs of the parts, what the hero wears.

#include "game/app/framework/Singleton.h"
#include "game/config/Enums.h"

#include <memory>
#include <string>
#include <vector>

namespace Morvell {

class Equip;
struct EquipQualityConfig;
struct EquipQualityLevelConfig;
struct EquipSuitConfig;
namespace ServerHelper {
struct sEquipP;
}

/// The suit that the worn pieces make, as the server has it.
struct EquipSuitInfo {
    const Morvell::EquipSuitConfig* EquipSuitConfig = nullptr; ///< none: no suit
    int configId = 0;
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

    /// Whether the hero wears this very piece.
    bool IsEquipped(const Equip& equip) const;
    /// The worn pieces in the order of the parts.
    std::vector<std::shared_ptr<Equip>> GetMyEquipeds() const;
    /// The row of the piece that is worn there, or 0.
    int GetMyEquipId(EquipPart part) const;

    Morvell::EquipSuitInfo EquipSuitInfo;
    void SyncEquipSuitInfo(const ServerHelper::sEquipP& info);
};

} // namespace Morvell
