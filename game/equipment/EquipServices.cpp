#include "game/equipment/EquipServices.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/Log.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/Equip.h"
#include "game/net/records/ItemRecords.h"

#include <array>

namespace Morvell {

const EquipQualityConfig* EquipServices::GetEquipQuality(EquipGrade grade, int quality, EquipPart part) {
    const int id = 1000 + static_cast<int>(grade) * 1000 + static_cast<int>(part) * 100 + quality;
    const EquipQualityConfig* row = ConfigService::Get<EquipQualityConfig>(id);
    if (!row) Log::ErrorFormat("EquipQualityConfig配置为空:\n{0}", {id});
    return row;
}

const EquipQualityLevelConfig* EquipServices::GetEquipQualityLevelConfig(int equipQuality) {
    return ConfigService::Get<EquipQualityLevelConfig>(equipQuality);
}

Quality EquipServices::EquipQualityToQuality(int equipQuality) {
    const EquipQualityLevelConfig* row = GetEquipQualityLevelConfig(equipQuality);
    return static_cast<Quality>(row ? row->ShowQuality : 0);
}

std::string EquipServices::GetDefaultPartIcon(EquipPart part) {
    static constexpr std::array Icons = {"fazhang", "jiezhi", "huwan", "maozi", "yifu", "xiezi"}; // by part
    const auto index = static_cast<std::size_t>(part);
    return index < Icons.size() ? std::string("ui://Public/") + Icons[index] : "";
}

bool EquipServices::IsEquipped(const Equip& equip) const {
    return equip.SaveData->Identify != NoIdentify &&
           PlayerDataServices::Instance().IsEquipedEquip(equip.Config->Part, equip.SaveData->Identify);
}

std::vector<std::shared_ptr<Equip>> EquipServices::GetMyEquipeds() const {
    std::vector<std::shared_ptr<Equip>> worn;
    for (const auto& [part, identify] : Player().PlayerEquipGear)
        if (auto record = Player().GetEquip(identify)) worn.push_back(std::make_shared<Equip>(std::move(record)));
    return worn;
}

int EquipServices::GetMyEquipId(EquipPart part) const {
    for (const auto& equip : GetMyEquipeds())
        if (equip->Config->Part == part) return equip->Config->Id;
    return 0;
}

void EquipServices::SyncEquipSuitInfo(const ServerHelper::sEquipP& info) {
    EquipSuitInfo = {ConfigService::Get<EquipSuitConfig>(info.configId), info.configId, info.accomplish};
    PropertityServices::Instance().SetChangeLabel(AddProType::EquipSuit);
}

} // namespace Morvell
