/*
 * Builds a piece from its record and holds what the tables derive from it. The other constructors
 * and both copies first make a record and then pass through the constructor that takes one, so
 * they too end in Refresh. The rows, the main attribute and the power count are stored, not looked
 * up on reading, so whoever changes the record must call Refresh afterwards.
 */
#include "game/equipment/Equip.h"

#include "game/app/helpers/IdGenerate.h"
#include "game/config/ConfigService.h"
#include "game/config/EquipRules.h"
#include "game/config/RecycleRules.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/EquipServices.h"

namespace Morvell {

// Config is declared before SaveData, so the id is read before the record is moved away; swapping
// the two members would read a null pointer.
Equip::Equip(std::shared_ptr<EquipSaveData> saveData)
    : Config(ConfigService::Get<EquipConfig>(saveData->EquipId)), SaveData(std::move(saveData)) {
    if (!Config) throw Error("no such equipment: " + std::to_string(SaveData->EquipId));
    Refresh();
}

Equip::Equip(const EquipConfig& equipConfig, int equipQuality) : Equip(equipConfig.Id, equipQuality) {}

Equip::Equip(int configId, int equipQuality)
    : Equip(std::make_shared<EquipSaveData>(IdGenerate::GenerateId(), configId, 1, equipQuality)) {}

Equip::MainProperty Equip::PropertityAt(int level) const {
    return {QualityConfig->ProperType, EquipRules::MainValue(*QualityConfig, level)};
}

int Equip::GetRecycleConfigId() const { return RecycleRules::YieldRowId(*QualityConfig); }

EquipPtr Equip::Copy(bool isCopyIdentify) const {
    auto saveData = std::make_shared<EquipSaveData>(*SaveData);
    if (!isCopyIdentify) saveData->Identify = NoIdentify;
    return std::make_shared<Equip>(std::move(saveData));
}

EquipPtr Equip::CopyAt(int equipQuality, int level) const {
    return std::make_shared<Equip>(std::make_shared<EquipSaveData>(NoIdentify, Config->Id, level, equipQuality));
}

// Quality goes first: the main attribute is worked out from QualityConfig and the power count from
// QualityLevelConfig.
void Equip::Refresh(bool quality, bool property, bool addition) {
    if (quality) RefreshQuality();
    if (property) RefreshPropertity();
    if (addition) CurAdditionCount = QualityLevelConfig->SkillNum;
}

void Equip::RefreshQuality() {
    // Both rows are looked up before either is stored, so a throw leaves the former pair in place.
    const auto* row = EquipServices::GetEquipQuality(Config->Grade, QualityIndex(), Config->Part);
    const auto* levelRow = EquipServices::GetEquipQualityLevelConfig(QualityIndex());
    if (!row || !levelRow) throw Error("no such quality of equipment: " + std::to_string(QualityIndex()));
    QualityConfig = row;
    QualityLevelConfig = levelRow;
}

} // namespace Morvell
