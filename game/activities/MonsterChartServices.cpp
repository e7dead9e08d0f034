/*
 * Computes a monster's attributes from the player's record of it. The overload by monster id finds
 * that record and hands it to the other, which sets base values by level, adds the rates of the
 * earned stars and recalculates once at the end. The caller owns the result, and null comes back
 * when the record or its chart row is missing.
 */
#include "game/activities/MonsterChartServices.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/Log.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/MonsterRows.h"

#include <ranges>

namespace Morvell {

std::unique_ptr<PropertityData> MonsterChartServices::GetPropertity(int monsterID) {
    const MonsterConfig* monster = ConfigService::Get<MonsterConfig>(monsterID);
    const LocalMonsterChartData* record = monster ? Player().GetMonsterChartData(monster->MonsterChartID) : nullptr;
    if (record) return GetPropertity(*record);
    Log::Error("获取属性错误");
    return nullptr;
}

std::unique_ptr<PropertityData> MonsterChartServices::GetPropertity(const LocalMonsterChartData& record) {
    const MonsterChartConfig* entry = ConfigService::Get<MonsterChartConfig>(record.MonsterChartID);
    if (!entry) return nullptr;
    auto data = std::make_unique<PropertityData>();
    // Level 1 gives the begin value itself; with 100 to begin, 10 per level and level 5 the base
    // is 140.
    for (std::size_t i = 0; i < entry->PropertyType.size(); ++i)
        data->GetBaseData(static_cast<PropertityType>(entry->PropertyType[i])).BaseVal =
            entry->PropertyBeginValue.at(i) + entry->PropertyAddValue.at(i) * (record.Level - 1);
    // The first star comes with the entry; each further one has a row.
    for (int starId : entry->StarID | std::views::take(std::max(record.Star - 1, 0))) {
        // Star 3 applies the first two rows, Star 0 or 1 none.
        const MonsterChartStarConfig& star = *ConfigService::Get<MonsterChartStarConfig>(starId);
        for (std::size_t i = 0; i < star.PropertyType.size(); ++i)
            PropertityServices::AddData(*data, star.PropertyType[i], star.PropertyRate.at(i), false);
    }
    data->ReCalAllData();
    return data;
}

} // namespace Morvell
