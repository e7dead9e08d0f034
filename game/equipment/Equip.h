#pragma once
// A piece of equipment: what is stored of it, and the table rows that follow from that.

#include "game/app/account/EquipSaveData.h"
#include "game/config/BattleEnums.h"
#include "game/config/Enums.h"

#include <memory>

namespace Morvell {

struct EquipConfig;
struct EquipQualityConfig;
struct EquipQualityLevelConfig;

/// The first digit of a row of RecyclingConfig.
enum class RecycleType { Equip = 1, Pet = 2 };

class Equip {
public:
    static constexpr Morvell::RecycleType RecycleType = Morvell::RecycleType::Equip;

    const EquipConfig* Config = nullptr;
    const EquipQualityConfig* QualityConfig = nullptr;           ///< of its grade, part and quality
    const EquipQualityLevelConfig* QualityLevelConfig = nullptr; ///< of its quality
    std::shared_ptr<EquipSaveData> SaveData;
    int CurAdditionCount = 0; ///< how many of its powers are awake

    /// Its main attribute at its level.
    struct MainProperty {
        PropertityType Type = {};
        int Value = 0;
    } PropertityValue;

    /// An owned piece. Throws when the tables lack it.
    explicit Equip(std::shared_ptr<EquipSaveData> saveData);
    /// A piece that nobody owns, to be shown.
    Equip(const EquipConfig& equipConfig, int equipQuality);
    Equip(int configId, int equipQuality);

    std::int64_t Identify() const { return SaveData->Identify; }
    int Level() const { return SaveData->Level; }
    int QualityIndex() const { return SaveData->EquipQuality; }
    MainProperty PropertityAt(int level) const;
    /// Its row of RecyclingConfig.
    int GetRecycleConfigId() const;

    /// The same piece with a record of its own. Without its identity it counts as nobody's.
    std::shared_ptr<Equip> Copy(bool isCopyIdentify) const;
    /// Nobody's copy, as the piece would be.
    std::shared_ptr<Equip> CopyAt(int equipQuality, int level) const;

    /// Works out again what follows from the record.
    void Refresh(bool quality = true, bool property = true, bool addition = true);
    void RefreshQuality();
    void RefreshPropertity() { PropertityValue = PropertityAt(Level()); }
};

using EquipPtr = std::shared_ptr<Equip>;

/// Nobody's piece or pet has this identity.
inline constexpr std::int64_t NoIdentify = -1;

} // namespace Morvell
