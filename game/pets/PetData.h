#pragma once
// A pet: what is stored of it, and the table rows that follow from that.

#include "game/app/account/EquipSaveData.h"
#include "game/config/BattleEnums.h"

#include <map>
#include <memory>

namespace Morvell {

struct PetConfig;
struct PetQualityConfig;
struct PetQualityLevelConfig;

/// The same record as that of equipment; EquipId is a PetConfig row.
struct PetSaveData : EquipSaveData {
    using EquipSaveData::EquipSaveData;
    /// A pet that nobody owns, to be shown.
    PetSaveData(int configId, int qualityId);
};

class PetData {
public:
    const PetConfig* Config = nullptr;
    const PetQualityConfig* QualityConfig = nullptr;
    const PetQualityLevelConfig* QualityLevelConfig = nullptr;
    PetSaveData SaveData;
    /// What it gives the hero at its level: for each attribute an id and its value.
    std::map<PropertityType, std::pair<int, int>> CurrentAttrs;

    /// Throws when the table lacks the pet.
    explicit PetData(const PetSaveData& saveData);
    std::shared_ptr<PetData> Copy(bool isCopyIdentify) const;
    /// Works out again what follows from the record.
    void Refresh();
    /// How many of its skills its quality has woken.
    int UnlockedSkillCount() const;
};

} // namespace Morvell
