#include "game/pets/PetData.h"

#include "game/app/helpers/IdGenerate.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/equipment/Equip.h"
#include "game/pets/PetServices.h"

#include <algorithm>

namespace Morvell {

PetSaveData::PetSaveData(int configId, int qualityId)
    : EquipSaveData(IdGenerate::GenerateId(), configId, 1, qualityId) {}

PetData::PetData(const PetSaveData& saveData) : SaveData(saveData) { Refresh(); }

std::shared_ptr<PetData> PetData::Copy(bool isCopyIdentify) const {
    PetSaveData saveData = SaveData;
    if (!isCopyIdentify) saveData.Identify = NoIdentify;
    return std::make_shared<PetData>(saveData);
}

void PetData::Refresh() {
    Config = ConfigService::Get<PetConfig>(SaveData.EquipId);
    if (!Config) throw Error("no such pet: " + std::to_string(SaveData.EquipId));
    const int quality = SaveData.EquipQuality;
    QualityConfig = ConfigService::Get<PetQualityConfig>(
        PetServices::GetPetQualityId(quality, Config->AttributeType, Config->Element, Config->Grade));
    QualityLevelConfig = ConfigService::Get<PetQualityLevelConfig>(quality);

    CurrentAttrs.clear();
    if (!QualityConfig) return;
    AttrValues growth;
    PropertityServices::ParseProperty(QualityConfig->BaseProper, CurrentAttrs);
    PropertityServices::ParseProperty(QualityConfig->GrowProper, growth);
    for (auto& [type, attribute] : CurrentAttrs) attribute.second += growth[type].second * (SaveData.Level - 1);
}

int PetData::UnlockedSkillCount() const {
    const int quality = SaveData.EquipQuality;
    return static_cast<int>(std::ranges::count_if(Config->UnlockSkillQuality, [=](int at) { return quality >= at; }));
}

} // namespace Morvell
