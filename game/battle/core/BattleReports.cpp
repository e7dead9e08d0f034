// What a battle tells the server: the hero's figures every now and then, and how it has ended.

#include "game/battle/core/BattleBase.h"

#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/root/SceneServices.h"
#include "game/battle/core/FightFigures.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/net/NetworkServices.h"
#include "game/net/requests/FightRequests.h"
#include "game/ui/UIServices.h"

namespace Morvell {

// Counts down by the frame's time and sends on the first call that finds the count used up: with
// 0.01 s left and a frame of 0.016 s the count falls to -0.006, and the report leaves on the next
// call. The new wait is drawn from scratch, so that small overshoot is dropped.
void BattleBase::TryFightRecord() {
    if (_secondsToRecord > 0) {
        _secondsToRecord -= Time::Delta();
        return;
    }
    constexpr int soonest = 10, latest = 30;
    _secondsToRecord = static_cast<float>(LooksRandom::Range(soonest, latest)); // it comes by the clock, not by the rules
    ServerHelper::fightRecord(TakeFightFigures());
}

void BattleBase::FillReport(ServerHelper::EndFightDataBase& report, Morvell::GameStatus gameResult,
                            const std::vector<ItemData>& dropItems) {
    report.fightResult = gameResult == GameStatus::Success;
    // StartChapter sets this id to 0 for a new battle and keeps it for a resumed one, so a prize
    // drawn before the interruption still reaches the report.
    report.drawConfigId = Player().TurnplateAwardID;
    ServerHelper::EndFight_AddItem(report, dropItems);
    report.fightRecord = TakeFightFigures();
}

void BattleBase::OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems) {
    if (gameResult == GameStatus::Success)
        TaskService::Instance().CheckTaskMaxValue(TaskType::PassChapter, 0, Player().ChapterIndex);
    ServerHelper::EndFight_Common report;
    FillReport(report, gameResult, dropItems);
    // Set here because FillReport sees only the base record, which it can share between different
    // kinds of end report.
    report.leveIdx = LevelService::Instance().Level;
    // Both callbacks hold `this`. The battle object stays in the map of BattleServices after
    // StopBattle, so a late answer still finds it.
    ServerHelper::endFight(
        report, [this](const std::vector<ItemData>& award) { EndFight_WebBack(award); },
        [this](std::int64_t code, const std::string& message) { GameOverError(code, message); });
}

void BattleBase::EndFight_WebBack(const std::vector<ItemData>& award) {
    UIServices::Instance().OpenWindow(UiEnum::Panel_Settle, UiLayer::Middle, UiPackageEnum::Battle, false,
                                      WindowAnimationType::None, {BattleType, award});
    // Cleared only in the success callback: until the server has answered, the record is the one
    // means to repeat the report.
    RestoreGameService::Instance().ClearSaveData(false);
}

void BattleBase::GameOverError(std::int64_t code, const std::string& /*message*/) {
    // These lead to the login. The record stays, so that the last round can be played and reported again.
    if (code == NetworkServices::LoginExpired || code == NetworkServices::PlayerBanned) return;
    if (NetworkServices::CannotStore(code)) {
        SceneFlow::BackToLogin();
        return NetworkServices::TellWhyNotStored(code);
    }
    SceneFlow::BackMain(MainMenuType::MainBattle);
}

} // namespace Morvell
