/*
 * Carries a tower floor from set-up to result. Drops and the battle UI are prepared before the
 * start, and a fresh start then lays the buffs of the equipped skills on the hero. The end reports
 * the floor reached, and the server's answer is written into the shared PagodaServices.
 */
#include "game/battle/modes/PagodaBattle.h"

#include "engine/base/Log.h"
#include "game/activities/hall/UIActivityController.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/flow/FlowServices.h"
#include "game/battle/flow/StandardStates.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/TowerRows.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/ui/UIServices.h"

namespace Morvell {

BattleStates PagodaBattle::GetAllStatus() { return Flow::StandardStates(); }

void PagodaBattle::OnPreStartBattle() {
    BattleBase::OnPreStartBattle();
    LevelService::Instance().MonsterBuffData.IsAnyPos = true;
    // Drops go by the chapter's Index, while the report below finds the floor by its Id; the two
    // keys are not interchangeable.
    DropService::Instance().InitByChpaterIndex(DropSrcType::Pagoda, ChapterConfig->Index);
    DropService::Instance().InitDropScale(1, 1, 1, 1, 1);
    UIServices::Instance().OpenBattle(0, BattleTipDataType::Boss, true);
}

void PagodaBattle::OnStartBattle() {
    BattleBase::OnStartBattle();
    if (isRestore) return; // the record has given the buffs back
    Hero& hero = Flow::MyHero();
    // An id without a row is logged and passed over, so the skills after it still give their
    // buffs.
    for (const int id : PagodaServices::Instance().EquipedSkills) {
        if (const auto* skill = ConfigService::Get<TowerSkillConfig>(id))
            hero.MyBuffState().AddBuff(skill->BuffId, &hero);
        else
            LogError("there is no tower skill {}", id);
    }
}

void PagodaBattle::OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems) {
    ServerHelper::EndActivity_Pagoda report;
    report.trialLevel = PagodaServices::Instance().FloorOfChapter(ChapterConfig->Id);
    SendReport(ActivityType::Pagoda, report, gameResult, dropItems);
}

void PagodaBattle::OnEndActivityBattleBack(const std::vector<ItemData>& changeItems,
                                           const ServerHelper::EndChallengeDay_RecvData& endData) {
    PagodaServices& tower = PagodaServices::Instance();
    // The highest floor is stored before the base class handles the answer, so whatever that sets
    // off already reads the new record. The climb data and first awards are replaced only
    // afterwards.
    tower.SetPassPagodaIndex_Max(endData.trailTowerInfo.maxLevel);
    ActivityBattle::OnEndActivityBattleBack(changeItems, endData);
    tower.SetClimb(endData.trailTowerInfo);
    tower.FirstAwards = ServerHelper::ChangeProps(endData.trailTowerInfo.firstCompleteAward);
}

void PagodaBattle::EndFight_WebBack(const std::vector<ItemData>& award) {
    UIServices::Instance().OpenSettle_Pagoda(GameStatus != GameStatus::Failure, award);
}

void PagodaBattle::OnStopBattle(bool shutdown) {
    BattleBase::OnStopBattle(shutdown);
    if (shutdown) return;
    // The callback captures nothing of this battle, so it can still run once the battle has gone.
    PagodaServices::Instance().LoadWindowAssets([] { UIActivityController::ReturnTo(ActivityType::Pagoda); });
}

} // namespace Morvell
