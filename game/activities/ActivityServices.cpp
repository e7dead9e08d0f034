/*
 * Turns the buff ids that belong to the running battle into rows a window can show. ShownBuffIds
 * chooses the id list by battle type, and GetBuff_Challenge looks each id up in the config and
 * keeps the list's order. Having no list is logged as an error and gives an empty result, while an
 * id without a row is skipped silently.
 */
#include "game/activities/ActivityServices.h"

#include "engine/base/Log.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/ChapterRows.h"

namespace Morvell {

namespace {
/// None when the battle lacks what they are read from.
const std::vector<int>* ShownBuffIds(bool onBattle) {
    const BattleServices& battle = BattleServices::Instance();
    if (!battle.InBattle()) return nullptr;
    if (battle.NowBattleType() == BattleType::Activity_ElementArena) return nullptr; // NotBuilt: the season's Buffs
    if (battle.NowBattleType() != BattleType::ChallengeDay) return &LevelService::Instance().ChapterConfig->ShowBuffId;
    // The chosen challenge and the offers searched for it must come from the same side, battle or
    // player, since they are matched by pointer.
    const ChallengeDayConfig* chosen = onBattle ? battle.SelectChallengeDayConfig : Player().SelectChallengeDayConfig;
    for (const SelectChallengeMeg& offer : onBattle ? battle.CanSelectChallengeMeg : Player().CanSelectChallengeMeg)
        if (offer.Challenge == chosen) return &offer.ShowBuff;
    return nullptr;
}
} // namespace

std::vector<const BuffShowUiConfig*> ActivityServices::GetBuff_Challenge(bool onBallte) const {
    std::vector<const BuffShowUiConfig*> rows;
    const std::vector<int>* ids = ShownBuffIds(onBallte);
    if (!ids) LogError("数据错误:GetBuff_Challenge");
    else
        for (const int id : *ids)
            if (const BuffShowUiConfig* row = ConfigService::Get<BuffShowUiConfig>(id)) rows.push_back(row);
    return rows;
}

} // namespace Morvell
