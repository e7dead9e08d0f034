/*
 * Drives the hero's part of a round as a chain of states that poll shared services each frame and
 * call GoOn once their condition holds, while GetNextFlowType names the successor.
 * PlayerReadyAttack runs two tasks, one for the pets and one for aiming; the shot, the first
 * landing, the hero's walk, the recycling, the dying monsters and the pick-up follow. The chain
 * forks in three places: a skip buff jumps from readying straight to the monsters' attack,
 * WaitMonsterDie can lead back to aiming, and PickUp goes through the skill choice when picks are
 * owed.
 */
#include "game/battle/flow/HeroTurn.h"

#include "engine/base/Log.h"
#include "game/app/framework/EventServices.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/flow/FlowServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/windows/UIBattleController.h"
#include "game/pets/PetServices.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/ui/UIServices.h"

namespace Morvell::Flow {

namespace {

/// The hero reloads, and the pets use their weapons.
class PetSkillTask : public FsmTaskBase {
    // Weapons wait until the monsters' arrival is over, the same condition on which OnUpdate
    // readies the monsters.
    bool OnPreCheckTask() override { return Monsters().IsMonsterBronStepEnd(); }
    void OnStartTask() override {
        MyHero().Readying();
        HeroServices::Instance().CheckHeroPetsEffect(EffectTriType::WeaopnEffect);
    }
    bool OnCheckCompleteTask() override { return PetServices::Instance().CheckAllPetSkillComplet(); }
};

/// The last boss has been felled, and the victory comes when he has fallen.
bool IsLastBossFalling() {
    // While this holds, HeroEffect fails its pre-check: the boss list is already empty but a
    // monster is still dying, so the player must not be given another shot.
    return LevelService::Instance().IsEndLevel() && Monsters().CurBossLst.empty() && !Monsters().IsAllMonsterDieEnd();
}

/// The hero uses his, and the player aims.
class HeroEffect : public FsmTaskBase {
    bool OnPreCheckTask() override { return PetServices::Instance().CheckAllPetSkillComplet() && !IsLastBossFalling(); }
    void OnStartTask() override {
        // A ready effect that returns true holds back the touch prompt here; the two broadcasts
        // below go out in either case.
        if (!HeroServices::Instance().TriHeroReadyEffect()) EventServices::Broadcast(CustomEventType::CanShowTouch);
        EventServices::Broadcast(CustomEventType::ReadyShotBall);
        EventServices::Broadcast(CustomEventType::RefreshWarSoulSkill);
        Hero& hero = MyHero();
        // The normal case: the hero is ready and his shot isn't complete yet. Otherwise the state
        // is logged and Ready is called as a fallback, because this task ends only when he reaches
        // PreAttack or Attack.
        if (!hero.ShotBallAttack->IsComplete && hero.IsReady) return;
        const auto word = [](bool value) { return value ? "True" : "False"; };
        LogError("英雄没有准备好{}:{}", word(hero.ShotBallAttack->IsComplete), word(hero.IsReady));
        hero.Ready();
    }
    bool OnCheckCompleteTask() override {
        // In a long frame his wind-up may be over before it is seen here.
        return MyHero().CurState == BattleState::PreAttack || MyHero().CurState == BattleState::Attack;
    }
};

} // namespace

void PlayerReadyAttack::AddTask() {
    fsmTaskManager.CreateTask<PetSkillTask>(1);
    fsmTaskManager.CreateTask<HeroEffect>(2);
}

void PlayerReadyAttack::OnEnter(BattleFsm& fsm) {
    // The tasks are created once in OnInit but the state is entered again every round, so their
    // progress has to be cleared here.
    fsmTaskManager.ResetTask();
    BallBuffServices::Instance().CheckAllBuff();
    PetServices::Instance().CheckAllPetCollingTime();
    // An early return fires no passives and leaves _isMonsterReadied as the last visit left it. If
    // that visit readied the monsters, it is still true and OnUpdate doesn't ready them again.
    if (CheckSkillSkip(fsm)) return;
    HeroServices::Instance().TriHeroPassive(EffectTriType::MonsterCreateComplte);
    _isMonsterReadied = false;
}

void PlayerReadyAttack::OnUpdate(BattleFsm& fsm, float, float) {
    if (!_isMonsterReadied && Monsters().IsMonsterBronStepEnd()) {
        // Set before Ready and the hook, so both run once per visit. When the hook returns true
        // the state has been left, and the tasks must not be updated any more.
        _isMonsterReadied = true;
        Monsters().Ready();
        if (OnMonsterReady(fsm)) return;
    }
    fsmTaskManager.Update();
    if (!fsmTaskManager.IsComplete()) return;
    GoOn(fsm);
    EventServices::Broadcast(CustomEventType::RefreshWarSoulSkill);
}

// Spends the skip buff and jumps by ChangeState instead of GoOn, so the shot, the balls' return
// and the pick-up are left out of this round. Removing the buff first keeps it from being used for
// a second skip.
bool PlayerReadyAttack::OnMonsterReady(BattleFsm& fsm) {
    constexpr int skipShotBuff = 91011;
    BuffBase* skip = MyHero().MyBuffState().GetBuff(skipShotBuff);
    if (!skip) return false;
    MyHero().MyBuffState().RemoveBuff(skip);
    fsm.Owner().ChangeState(FlowType::MonsterAttack);
    return true;
}

void PlayerShot::OnEnter(BattleFsm&) { EventServices::Broadcast(CustomEventType::RefreshWarSoulSkill); }

void PlayerShot::OnUpdate(BattleFsm& fsm, float, float) {
    if (MyHero().IsNotShoting()) GoOn(fsm);
}

void WaitBall::OnUpdate(BattleFsm& fsm, float, float) {
    if (BallServices::Instance().IsBallDown()) GoOn(fsm);
}

void MoveBall::OnEnter(BattleFsm&) {
    MyHero().ChangeToMoveState();
    EventServices::Broadcast(CustomEventType::CanShowRecyleBall, false);
}

void MoveBall::OnUpdate(BattleFsm& fsm, float, float) {
    if (MyHero().CheckMove()) GoOn(fsm);
}

// Works in two phases. With two or more balls in play it only keeps the recall offered; at one or
// none it takes in the first ball, once, and sets _waitBall. From the next frame on it waits for
// all balls to be down, and only then asks OnAllBallsBack, which may still hold the round.
void RecycleBall::OnUpdate(BattleFsm& fsm, float, float) {
    BallServices& balls = BallServices::Instance();
    bool canRecall = true;
    if (!_waitBall) {
        _waitBall = balls.CurBattleBall.size() < 2;
        if (_waitBall) balls.RecycleFirstBall();
        canRecall = !_waitBall;
    } else if (balls.WaitAllBallDown() && OnAllBallsBack()) {
        GoOn(fsm);
        WarSoulServices::Instance().ClearCurUseWarSoulData();
        // Withdraws the recall offer in the frame that leaves the state, since the broadcast below
        // still runs after GoOn.
        canRecall = false;
    }
    EventServices::Broadcast(CustomEventType::CanShowRecyleBall, canRecall);
}

void WaitMonsterDie::OnUpdate(BattleFsm& fsm, float elapseSeconds, float) {
    constexpr float interval = 0.3f;
    // A frame with a dying monster adds no time but keeps what was counted. With frames of 0.16 s,
    // the first quiet one gives 0.16 and the second 0.32, which passes the interval.
    if (!Monsters().IsAllMonsterDieEnd()) return;
    _timer += elapseSeconds;
    if (_timer >= interval) GoOn(fsm);
}

bool WaitMonsterDie::GrantsExtraShot() { return FireBuffs(EffectTriType::WaitMonsterDieTri); }

// Asking has effects: it fires the buffs and may open the hint window, so call it only when the
// state is really being left.
FlowType WaitMonsterDie::GetNextFlowType(BattleFsm&) {
    if (!GrantsExtraShot()) return FlowType::PickUp;
    UIServices::Instance().OpenWindow(UiEnum::Panel_BattleHint, UiLayer::Low, UiPackageEnum::Battle, false,
                                      WindowAnimationType::None);
    return FlowType::PlayerReadyAttack;
}

void PickUp::OnEnter(BattleFsm&) {
    _isPickComplete = false;
    Monsters().RoundUpdate();
    Monsters().PickUpDrops();
    if (const auto screen = UIServices::Instance().TryGetOpeningWindow<UIBattleController>(UiEnum::Panel_Battle))
        screen->ResetComboCount();
}

void PickUp::OnUpdate(BattleFsm& fsm, float, float) {
    // Completion is acted on one frame after it is found, and the drops aren't asked again in
    // between.
    if (_isPickComplete) return GoOn(fsm);
    DropState state = DropState::None;
    _isPickComplete = Monsters().IsPickUpComplete(true, &state);
    // OnEnter has already started the pick-up, so only an Idle report starts it again; None is
    // left alone.
    if (!_isPickComplete && state == DropState::Idle) DropService::Instance().PickUpDrops();
}

void PickUp::OnLeave(BattleFsm&, bool isShutdown) {
    // A shutdown tears the battle down, so no ball is added then.
    if (!isShutdown) Manager().TryAddMyHeroBall();
}

FlowType PickUp::GetNextFlowType(BattleFsm&) {
    return Manager().SkillPickCount > 0 ? FlowType::ChioseSkill : FlowType::MonsterAttack;
}

} // namespace Morvell::Flow
