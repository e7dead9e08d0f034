#pragma once
// What is stored of an owned piece of equipment. The player's list and the live piece share one record.

#include "game/app/save/HideValue.h"

namespace Morvell {

struct EquipSaveData {
    HideInt EquipId;   ///< EquipConfig row
    HideLong Identify; ///< the piece's own id; -1: only for show
    HideInt Level = 1;
    HideInt EquipQuality; ///< EquipQualityLevelConfig row

    EquipSaveData() = default;
    EquipSaveData(std::int64_t id, int configId, int level, int qualityId)
        : EquipId(configId), Identify(id), Level(level), EquipQuality(qualityId) {}
};

} // namespace Morvell
