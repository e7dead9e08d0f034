/*
 * Collects the figures of one battle as running sums and highest values. Kills wait in a counter
 * until they are handed to the tasks in one report.
 */
#include "game/app/account/OnBattleData.h"

#include "game/activities/tasks/TaskService.h"
#include "game/config/BattleEnums.h"

#include <algorithm>

namespace Morvell {

void OnBattleData::AddHarmValue(bool isBoss, double addValue) {
    HarmValue_ToMonster += addValue;
    if (isBoss) HarmValue_ToBoss += addValue;
}

void OnBattleData::ClearKillNum() {
    // Without new kills there is no report. Resetting after the report keeps a second call from
    // counting the same kills again.
    if (KilledNum < 1) return;
    TaskService::Instance().AddTaskValue(TaskType::KillMonster, 0, KilledNum);
    KilledNum = 0;
}

void OnBattleData::SetMaxComboCount(int value) { MaxComboCount = std::max(MaxComboCount, value); }

void OnBattleData::SetPropertityMax(int propertityType, double value) {
    if (propertityType == static_cast<int>(PropertityType::ATK)) MaxRoleATK = std::max(MaxRoleATK, value);
    if (propertityType == static_cast<int>(PropertityType::Hp)) MaxRoleHP = std::max(MaxRoleHP, value);
}

} // namespace Morvell
