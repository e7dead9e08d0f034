/*
 * Runs a chapter as the daily challenge and reports the highest level that was completed. Its own
 * state for waiting on dying monsters adds a second way to an extra shot.
 */
#include "game/battle/modes/ChallengeBattle.h"

#include "game/battle/flow/FlowServices.h"
#include "game/battle/flow/HeroTurn.h"
#include "game/battle/flow/StandardStates.h"
#include "game/battle/levels/LevelService.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
class WaitMonsterDie_Challenge : public Flow::WaitMonsterDie {
    bool GrantsExtraShot() override {
        // The buffs fire only when the base grants no shot, as the second term is then skipped.
        return WaitMonsterDie::GrantsExtraShot() || Flow::FireBuffs(EffectTriType::ChallengeWaitMonsterDieTri);
    }
};
} // namespace

BattleStates ChallengeBattle::GetAllStatus() { return Flow::StandardStatesWith<WaitMonsterDie_Challenge>(); }

void ChallengeBattle::OnPreStartBattle() {
    BattleBase::OnPreStartBattle();
    InitActivityDrops(DropSrcType::Challenge);
    UIServices::Instance().OpenBattle(0, BattleTipDataType::Level, true);
}

void ChallengeBattle::OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems) {
    ServerHelper::EndActivity_DailyChallenge report;
    // A level that was not finished does not count: losing on level 7 reports 6, winning on it
    // reports 7.
    report.maxLevel = LevelService::Instance().Level - (gameResult == GameStatus::Success ? 0 : 1);
    SendReport(ActivityType::Challenge, report, gameResult, dropItems);
}

} // namespace Morvell
