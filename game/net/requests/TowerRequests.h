#pragma once
// The trial tower between its battles.

#include "game/net/ServerHelper.h"

namespace Morvell::ServerHelper {

/// Back to the foot of the tower, without skills.
void resetTower(Action onSuccess = {});
/// The sweep: passes the floors that were passed before, and holds these skills.
void clearanceTower(std::vector<int> skills, OnItems onSuccess);
/// Those that the last climb ended with.
void getLastTowerSkill(std::function<void(const std::vector<int>& skills)> onComplete);
/// Puts one of the offered skills into a slot.
void chooseTowerSkill(int index, int skillId, Action onComplete, OnError onError = {});

} // namespace Morvell::ServerHelper
