#include "game/pets/PetData.h"

#include "game/app/helpers/IdGenerate.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/equipment/Equip.h"
#include "game/pets/PetServices.h"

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
}

} // namespace Morvell
