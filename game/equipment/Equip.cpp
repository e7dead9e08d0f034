#include "game/equipment/Equip.h"

#include "game/app/helpers/IdGenerate.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/EquipServices.h"

namespace Morvell {

Equip::Equip(std::shared_ptr<EquipSaveData> saveData)
    : Config(ConfigService::Get<EquipConfig>(saveData->EquipId)), SaveData(std::move(saveData)) {
    if (!Config) throw Error("no such equipment: " + std::to_string(SaveData->EquipId));
    Refresh();
}

Equip::Equip(const EquipConfig& equipConfig, int equipQuality)
    : Equip(std::make_shared<EquipSaveData>(IdGenerate::GenerateId(), equipConfig.Id, 1, equipQuality)) {}

std::shared_ptr<Equip> Equip::Copy(bool isCopyIdentify) const {
    auto saveData = std::make_shared<EquipSaveData>(*SaveData);
    if (!isCopyIdentify) saveData->Identify = NoIdentify;
    return std::make_shared<Equip>(std::move(saveData));
}

void Equip::Refresh(bool quality, bool property, bool addition) {
    if (quality) {
        QualityConfig = EquipServices::GetEquipQuality(Config->Grade, SaveData->EquipQuality, Config->Part);
        QualityLevelConfig = EquipServices::GetEquipQualityLevelConfig(SaveData->EquipQuality);
    }
    if (property && QualityConfig)
        PropertyValue = {QualityConfig->ProperType,
                         QualityConfig->BaseProper + QualityConfig->GrowProper * (SaveData->Level - 1)};
    if (addition && QualityLevelConfig) CurAdditionCount = QualityLevelConfig->SkillNum;
}

} // namespace Morvell
