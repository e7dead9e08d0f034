/*
 * Opens and closes each round, and ends the battle. BornMonster brings the monsters, saves, and
 * lets births, banner, birth skills and allies finish in that order; LevelUp advances the level
 * and the round number, then leads back to it. GameOver stops the hero, clears the board after a
 * win, lets the drops be collected and reports the end once. Each of them does nothing in OnUpdate
 * for the first half second.
 */
#include "game/battle/flow/RoundEdges.h"

#include "game/app/framework/EventServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/sound/Music.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/core/BoardControl.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/flow/FlowServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell::Flow {

namespace {
constexpr float Breath = 0.5f; ///< seconds that each of these states lets pass
} // namespace

void BornMonster::OnEnter(BattleFsm& fsm) {
    BattleBase& battle = fsm.Owner();
    _isBossBirth = false;
    // Listens before any monster is created, so that a boss announced during CreateMonster isn't
    // missed. OnLeave must remove the listener, since it holds this object.
    EventServices::AddListener<&BornMonster::OnBossBorn>(CustomEventType::BossBirth, this);
    battle.OnRollStart(battle.RollCount);
    const bool isBoardRestored = _isFirstBorn && battle.isRestore;
    // The record is older than what a boss's arrival sets off.
    const auto cameThisRound = [&](const Monster* boss) { return boss->BronData.Roll == battle.RollCount; };
    // A restored boss sends no new birth event that could be relied on here, so its round is
    // compared: at RollCount 10 a boss born in round 10 counts as arriving, one from round 5
    // doesn't.
    if (isBoardRestored) _isBossBirth = std::ranges::any_of(Monsters().CurBossLst, cameThisRound);
    const bool bringsMonsters = !isBoardRestored && IsCreateMonster(fsm);
    // Without new monsters there are no births or banner to wait for, but the birth skills and
    // passives still run.
    _wait = bringsMonsters ? Wait::Births : Wait::BirthSkills;
    if (bringsMonsters) CreateMonster(fsm, _isFirstBorn);
    SaveRound();
}

void BornMonster::SaveRound() {
    if (_canSaveData) RestoreGameService::Instance().SaveData();
    else Manager().ResetSkillSelectData();
}

bool BornMonster::IsCreateMonster(BattleFsm&) {
    return LevelService::Instance().existBoss() || LevelService::Instance().CanRowCreateMonster();
}

void BornMonster::CreateMonster(BattleFsm& fsm, bool isFistBorn) { fsm.Owner().CreateMonster(isFistBorn); }

void BornMonster::OnMonsterBornEnd() {
    Monsters().BornSkill();
    Manager().CurrentBattle->OnMonsterBornEnd();
}

void BornMonster::OnUpdate(BattleFsm& fsm, float, float) {
    if (fsm.CurrentStateTime() < Breath) return;
    switch (_wait) {
    case Wait::Births:
        if (Monsters().IsCreateMonsterEnd()) _wait = Wait::Banner;
        return;
    case Wait::Banner:
        if (Monsters().IsMonsterPopPanelComplete()) _wait = Wait::BirthSkills;
        return;
    case Wait::BirthSkills:
        // Advanced before the calls, so that birth skills and passives fire once even if the
        // allies then take many frames.
        _wait = Wait::Allies;
        OnMonsterBornEnd();
        HeroServices::Instance().TriHeroPassive(EffectTriType::OnMonsterCreate);
        [[fallthrough]];
    case Wait::Allies:
        const auto isCasting = [](const IHeroOwnerMonster* ally) { return ally->Status() == BattleState::Skill; };
        // With no allies, none_of is true and the state goes on in the same frame.
        if (std::ranges::none_of(MyHero().OwnerMonster, isCasting)) GoOn(fsm);
    }
}

bool BornMonster::HasSkillAtBoss() {
    constexpr int skillAtBossBuff = 70101;
    return MyHero().MyBuffState().HaveBuff(skillAtBossBuff);
}

// Fires buffs as it answers, so it must be asked once per round. The boss buffs come after the
// general ones, and only an arriving boss can lead to the extra skill choice.
FlowType BornMonster::GetNextFlowType(BattleFsm&) {
    FireBuffs(EffectTriType::OnMonsterCreateComplete);
    if (!_isBossBirth) return FlowType::PlayerReadyAttack;
    FireBuffs(EffectTriType::OnBossCreateComplete);
    return HasSkillAtBoss() ? FlowType::EquipChioseSkill : FlowType::PlayerReadyAttack;
}

void BornMonster::OnLeave(BattleFsm&, bool isShutdown) {
    _isFirstBorn = false;
    // Battle music returns only when no boss is on the board. The listener below is removed on
    // shutdown too.
    if (!isShutdown && Monsters().CurBossLst.empty()) AudioServices::Instance().PlayBGM(Music::Battle);
    EventServices::RemoveListener<&BornMonster::OnBossBorn>(CustomEventType::BossBirth, this);
}

void LevelUp::OnUpdate(BattleFsm& fsm, float, float) {
    if (fsm.CurrentStateTime() < Breath) return;
    BattleBase& battle = fsm.Owner();
    OnLevelUp(fsm);
    battle.OnRollFinish(battle.RollCount);
    // The finished round is reported under its old number and the next under the new one: from 4,
    // OnRollFinish gets 4 and OnRollUp gets 5. RoundEnd buffs fire after the count has moved on.
    battle.OnRollUp(++battle.RollCount);
    FireBuffs(EffectTriType::RoundEnd);
    GoOn(fsm);
}

void LevelUp::OnLevelUp(BattleFsm&) { LevelService::Instance().OnLevelUp(true); }

void GameOver::OnEnter(BattleFsm& fsm) {
    // A card, or a late blow, may have felled the boss, even after the hero, or as the player was pausing.
    UIServices& windows = UIServices::Instance();
    // Time has to run again before the pause window is closed, because OnUpdate depends on elapsed
    // seconds.
    if (windows.IsWindowOpen(UiEnum::Panel_Pause)) BoardControl::GameResume();
    for (const UiEnum open : {UiEnum::Panel_SelectSkill, UiEnum::Panel_Revive, UiEnum::Panel_Pause})
        windows.CloseWindow(open);
    if (MyHero().CurState == BattleState::PreAttack) MyHero().StopAttack();
    MyHero().IsReady = false; // who was aiming shoots no more
    // After a defeat the monsters and balls stay as they are.
    if (fsm.Owner().GameStatus != GameStatus::Success) return;
    Monsters().AllMonsterDead();
    BallServices::Instance().ForceRecycleAllBall();
}

void GameOver::OnUpdate(BattleFsm& fsm, float elapseSeconds, float) {
    if (fsm.CurrentStateTime() < Breath || _isReported) return;
    if (_isPickComplete) {
        _sincePicked += elapseSeconds;
        _isReported = _sincePicked >= Breath;
        // Sent once: _isReported blocks later frames. A defeat counts as picked up at once, so it
        // is reported about one second after entry, half a second for each wait.
        if (_isReported) fsm.Owner().OnBattleOver();
        return;
    }
    DropState state = DropState::None;
    _isPickComplete = fsm.Owner().GameStatus != GameStatus::Success || Monsters().IsPickUpComplete(true, &state);
    // Nothing in OnEnter starts a pick-up here, so None starts it as well as Idle.
    if (!_isPickComplete && (state == DropState::Idle || state == DropState::None)) DropService::Instance().PickUpDrops();
}

} // namespace Morvell::Flow
