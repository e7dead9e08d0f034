#pragma once
// What is asked of the turret game's map records (assets/settings/ShootMapConfig.json).

#include "game/app/settings/GameSettings.h"

#include <set>

namespace Morvell::ShootBall {

/// Draws the group for a dot; none when the map has nothing for it.
const CubeGroupData* HaveDotData(const ShootMapData& map, const std::string& dotName);
bool HaveShootMap(const ShootMapConfig& maps, int id);

/// For authors: the ids of maps without a carrier, and of those with no group or with one that is not among the names.
void CheckData(const ShootMapConfig& maps, const std::vector<std::string>& cubeGropuName,
               std::vector<int>& carrierModel, std::set<int>& cubeGroup);
/// Removes the groups that are not among the names.
void CheckData(ShootMapConfig& maps, const std::vector<std::string>& cubeGropuName);

} // namespace Morvell::ShootBall
