/*
 * Does the two things that activity modes share: it sets up the drops when a battle starts and
 * keeps the server's reply when it ends. SendReport in the header passes OnEndActivityBattleBack
 * on as the callback for that reply.
 */
#include "game/battle/modes/ActivityBattle.h"

#include "game/activities/hall/ActivityServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/battle/drops/DropService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ActivityRows.h"

namespace Morvell {

const ActivityConfig& ActivityBattle::RowOf(ActivityType type) {
    return *ActivityServices::Instance().GetActivity(type).Config;
}

void ActivityBattle::InitActivityDrops(DropSrcType source) const {
    // The cast comes before the division, so 150 gives 1.5 and not 1.
    const auto share = [](int perCent) { return static_cast<float>(perCent) / 100; };
    DropService::Instance().InitByChapterID(source, DifficultyID);
    // Without a row for the player's activity, the scales are not touched here.
    if (const ActivityConfig* row = ConfigService::Get<ActivityConfig>(Player().ActivityId))
        DropService::Instance().InitDropScale(share(row->ExpIndex), share(row->GoldIndex), share(row->EquipIndex),
                                              share(row->PropIndex), share(row->TurnplateIndex));
}

void ActivityBattle::OnEndActivityBattleBack(const std::vector<ItemData>& changeItems,
                                             const ServerHelper::EndChallengeDay_RecvData& endData) {
    EndFight_WebBack(changeItems);
    EndChallengeData = endData;
}

} // namespace Morvell
