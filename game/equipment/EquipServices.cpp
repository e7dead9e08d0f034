#include "game/equipment/EquipServices.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/Log.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/Equip.h"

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

} // namespace Morvell
