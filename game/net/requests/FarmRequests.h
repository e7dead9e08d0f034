#pragma once
// The farm. FarmService has taken the reply when `OnSuccess` runs.

#include "game/net/ServerHelper.h"
#include "game/net/records/FarmRecords.h"

namespace Morvell::ServerHelper {

void UnlockFarm(int farmId, Action OnSuccess = {});
/// `pType`: FarmPlant_SendData::Plant or Stop.
void PlantFarm(int farmId, int pType, int itemID, int growTime, Action OnSuccess = {});
/// `reapType`: FarmReap_SendData::One or All.
void ReapFarm(int farmId, int reapType, Action OnSuccess = {});
void WaterFarm(Action OnSuccess = {});
/// A watering that costs nothing; only developers' servers answer it.
void WaterFarmTest(Action OnSuccess = {});

} // namespace Morvell::ServerHelper
