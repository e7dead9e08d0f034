#pragma once
// A piece of equipment: what is stored of it, and the table rows that follow from that.

#include "game/config/BattleEnums.h"
#include "game/config/Enums.h"
#include "game/app/account/EquipSaveData.h"

#include <memory>

namespace Morvell {

struct EquipConfig;
struct EquipQualityConfig;
struct EquipQualityLevelConfig;

class Equip {
public:
    const EquipConfig* Config = nullptr;
    const EquipQualityConfig* QualityConfig = nullptr;           ///< of its grade, part and quality
    const EquipQualityLevelConfig* QualityLevelConfig = nullptr; ///< of its quality
    std::shared_ptr<EquipSaveData> SaveData;
    int CurAdditionCount = 0; ///< how many of its powers are awake

    /// Its main attribute at its level.
    struct MainProperty {
        PropertityType Type = {};
        int Value = 0;
    } PropertyValue;

    /// An owned piece. Throws when the table lacks it.
    explicit Equip(std::shared_ptr<EquipSaveData> saveData);
    /// A piece that nobody owns, to be shown.
    Equip(const EquipConfig& equipConfig, int equipQuality);

    /// The same piece with a record of its own. Without its identity it counts as nobody's.
    std::shared_ptr<Equip> Copy(bool isCopyIdentify) const;
    /// Works out again what follows from the record.
    void Refresh(bool quality = true, bool property = true, bool addition = true);
};

/// Nobody's piece or pet has this identity.
inline constexpr std::int64_t NoIdentify = -1;

} // namespace Morvell
