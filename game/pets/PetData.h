#pragma once
// A pet: what is stored of it, and the table rows and attributes that follow from that.

#include "game/app/account/EquipSaveData.h"
#include "game/config/BattleEnums.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Morvell {

struct PetConfig;
struct PetGradeConfig;
struct PetQualityConfig;
struct PetQualityLevelConfig;

/// The same record as that of equipment; EquipId is a PetConfig row.
struct PetSaveData : EquipSaveData {
    using EquipSaveData::EquipSaveData;
    /// A pet that nobody owns, to be shown.
    PetSaveData(int configId, int qualityId);
    /// Without its identity it counts as nobody's.
    PetSaveData Copy(bool isCopyIdentify) const;
};

struct PetSkillInfo {
    int SkillId = 0;         ///< PetSkillConfig row
    bool LockStatus = false; ///< true: it is unlocked
    int UnLockQuality = 0;
};

class PetData {
public:
    /// For each attribute an id and its value.
    using Attrs = std::map<PropertityType, std::pair<int, int>>;

    const PetConfig* Config = nullptr;
    const PetQualityConfig* QualityConfig = nullptr;
    const PetQualityLevelConfig* QualityLevelConfig = nullptr;
    const PetGradeConfig* GradeConfig = nullptr; ///< the price of its next level
    PetSaveData SaveData;
    Attrs BaseAttrs, GrowAttrs; ///< at level 1, and what each level adds
    Attrs CurrentAttrs;         ///< what it gives the hero at its level

    /// Throws when the tables lack the pet or its quality.
    explicit PetData(const PetSaveData& saveData);
    std::shared_ptr<PetData> Copy(bool isCopyIdentify) const;

    std::int64_t Identify() const { return SaveData.Identify; }
    int Level() const { return SaveData.Level; }
    int Quality() const { return SaveData.EquipQuality; }
    /// Its value in CurrentAttrs; 0 when it has none.
    int Attr(PropertityType type) const;

    /// Works out again what follows from the record.
    void Refresh();
    void RefreshProperty();
    void UpdateLevel(int level);
    void UpdateQuality(int quality);

    std::vector<PetSkillInfo> GetSkillInfos() const;
    /// How many of its skills its quality has woken: the first ones.
    int UnlockedSkillCount() const;
    /// Its row of RecyclingConfig.
    int GetRecycleConfigId() const;
    /// For logs.
    std::string ToString() const;
};

} // namespace Morvell
