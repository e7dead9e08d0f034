#pragma once
// The encyclopedia of monsters: how strong the player's own copy of a monster is.

#include "game/app/framework/Singleton.h"

#include <memory>

namespace Morvell {

class PropertityData;
struct LocalMonsterChartData;

class MonsterChartServices : public Singleton<MonsterChartServices> {
public:
    /// By its level and stars. None, logged, when the player has no entry of this row of MonsterConfig.
    static std::unique_ptr<PropertityData> GetPropertity(int monsterID);
    static std::unique_ptr<PropertityData> GetPropertity(const LocalMonsterChartData& record);
};

} // namespace Morvell
