/*
 * Plays the turret game by judging the board at intervals. The map is built before the start,
 * since the birth state takes the turret's place from it and GetGameState reads its carrier. Two
 * states lead into PlayerShot, which waits; OnUpdateBattle then moves to LevelUp on success or
 * ends the battle on failure. LevelEnd shows the gold and then the settlement, both for a cleared
 * level and for a finished battle.
 */
#include "game/battle/modes/ShootBallBattle.h"

#include "engine/base/Time.h"
#include "game/app/Define.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/sound/Music.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/core/BattleFsmState.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/creation/turret/MiniGameService.h"
#include "game/creation/turret/ShootBallMapTool.h"
#include "game/creation/turret/Turret.h"
#include "game/creation/turret/UIShootBallController.h"
#include "game/pets/talents/TalentServices.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
/// Does something when it is entered; with a next state it goes on at its first update, otherwise it waits.
class TurretState : public BattleFsmState {
public:
    explicit TurretState(Morvell::FlowType flowType, Morvell::FlowType next = FlowType::None)
        : BattleFsmState(flowType), _next(next) {}
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return _next; }
    void OnUpdate(BattleFsm& fsm, float, float) override { GoOn(fsm); }

private:
    Morvell::FlowType _next;
};

struct BornPlayer_ShootBall : TurretState {
    BornPlayer_ShootBall() : TurretState(FlowType::BornPlayer, FlowType::PlayerReadyAttack) {}
    void OnEnter(BattleFsm&) override {
        HeroServices::Instance().CreateTurret().SetPos(ShootBall::ShootBallMapTool::Instance->TurretPos);
    }
};

struct PlayerReadyAttack_ShootBall : TurretState {
    PlayerReadyAttack_ShootBall() : TurretState(FlowType::PlayerReadyAttack, FlowType::PlayerShot) {}
    void OnEnter(BattleFsm& fsm) override {
        fsm.Owner().GameStatus = GameStatus::Playing;
        BattleServices::Instance().SetRollCount(0);
    }
};

struct PlayerShot_ShootBall : TurretState {
    PlayerShot_ShootBall() : TurretState(FlowType::PlayerShot) {}
};

struct WaitBall_ShootBall : TurretState {
    WaitBall_ShootBall() : TurretState(FlowType::WaitBall) {}
};

struct LevelUp_ShootBall : TurretState {
    LevelUp_ShootBall() : TurretState(FlowType::LevelUp) {}
    // When IsEndShootBall holds, the whole battle is ended with success. Otherwise only the
    // level's result is shown, and the battle stays in this state, where OnUpdateBattle no longer
    // judges the board.
    void OnEnter(BattleFsm& fsm) override {
        if (BattleServices::Instance().IsEndShootBall())
            fsm.Owner().EndWith(GameStatus::Success);
        else
            ShootBallBattle::LevelEnd(GameStatus::Success);
    }
};

struct GameOver_ShootBall : TurretState {
    GameOver_ShootBall() : TurretState(FlowType::GameOver) {}
    void OnEnter(BattleFsm& fsm) override { fsm.Owner().OnBattleOver(); }
};
} // namespace

// Each flow that a state names as its next, or that OnUpdateBattle changes to, needs its state in
// this list.
BattleStates ShootBallBattle::GetAllStatus() {
    BattleStates states;
    states.push_back(std::make_unique<BornPlayer_ShootBall>());
    states.push_back(std::make_unique<PlayerReadyAttack_ShootBall>());
    states.push_back(std::make_unique<PlayerShot_ShootBall>());
    states.push_back(std::make_unique<WaitBall_ShootBall>());
    states.push_back(std::make_unique<LevelUp_ShootBall>());
    states.push_back(std::make_unique<GameOver_ShootBall>());
    return states;
}

void ShootBallBattle::OnPreStartBattle() {
    oneTime = 0;
    // The try marked here is left again in OnStopBattle. There may be no game data, and then both
    // steps are skipped.
    if (ShootBallData* game = MiniGameService::Instance().GetData<ShootBallData>()) game->CountsRunningTry = true;
    ShootBall::ShootBallMapTool::Create();
    ShootBall::ShootBallMapTool::Instance->CreateMap();
    UIServices::Instance().OpenWindow(UiEnum::Panel_ShootBall, UiLayer::Low, UiPackageEnum::Battle, false,
                                      WindowAnimationType::None);
    AudioServices::Instance().PlayBGM(Music::Battle);
    if (!isRestore) TalentServices::Instance().TriTalentFunc();
}

// The order of the tests decides the result. A running bullet or a turret winding up keeps the
// game open, as it may still change the board. Cubes are tested before ammunition, so clearing the
// board with the last bullet is a success: 0 bullets and 0 cubes give Success, 0 bullets and 3
// resting cubes give Failure, and a falling cube still gives Playing.
GameStatus ShootBallBattle::GetGameState() {
    const auto& carrier = ShootBall::ShootBallMapTool::Instance->Carrier;
    if (!carrier || BallServices::Instance().CheckHaveRunBullet()) return GameStatus::Playing;
    if (const auto& turret = HeroServices::Instance().MyTurret; turret && turret->IsWindingUp())
        return GameStatus::Playing;
    if (!carrier->HaveCube()) return GameStatus::Success;
    return BattleServices::Instance().TurretBulletNumber.Value() > 0 || carrier->HaveFallingCube()
               ? GameStatus::Playing
               : GameStatus::Failure;
}

void ShootBallBattle::OnUpdateBattle() {
    // The pause is tested first, so paused time is not counted. Subtracting 1 instead of clearing
    // keeps the remainder: 0.98 plus a frame of 0.04 makes 1.02, and 0.02 goes into the next
    // second.
    if (Define::GamePause() || (oneTime += Time::Delta()) < 1) return;
    oneTime -= 1;
    // The result is already being shown in these flows; judging again would end the same level
    // twice.
    if (CurrentFlow == FlowType::LevelUp || CurrentFlow == FlowType::GameOver) return;
    const Morvell::GameStatus state = GetGameState();
    if (state == GameStatus::Failure)
        EndWith(state);
    else if (state == GameStatus::Success)
        ChangeState(FlowType::LevelUp);
    else if (CurrentFlow != FlowType::PlayerShot)
        ChangeState(FlowType::PlayerShot);
}

void ShootBallBattle::OnBattleOver() {
    Pause(true);
    LevelEnd(GameStatus);
    RestoreGameService::Instance().ClearSaveData(false);
}

void ShootBallBattle::LevelEnd(Morvell::GameStatus gameStatus) {
    const auto window = UIServices::Instance().TryGetOpeningWindow<UIShootBallController>(UiEnum::Panel_ShootBall);
    // Without the open window there is neither a count of gold nor a settlement.
    if (!window) return;
    // The status is captured by value because the callback may run after this call has returned.
    // The settlement waits for it, as it needs the items it brings.
    window->ShowEndGold(gameStatus, [gameStatus](const std::vector<ItemData>& items) {
        UIServices::Instance().OpenSettle_ShootBall(gameStatus != GameStatus::Failure, items);
    });
}

void ShootBallBattle::OnStopBattle(bool /*shutdown*/) {
    if (ShootBall::ShootBallMapTool::Instance) ShootBall::ShootBallMapTool::Instance->Recycle();
    if (ShootBallData* game = MiniGameService::Instance().GetData<ShootBallData>()) game->LeaveTry();
}

} // namespace Morvell
