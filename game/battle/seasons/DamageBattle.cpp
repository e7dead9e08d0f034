#include "game/battle/seasons/DamageBattle.h"

#include "game/app/framework/EventServices.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/flow/FlowServices.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsterskills/Skill.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void DamageBattle::OnPreStartBattle() {
    ActivityBattle::OnPreStartBattle();
    canDrop = true;
    InitMonsterCfgByChapter(DifficultyID);
}

void DamageBattle::AddEvent() {
    ActivityBattle::AddEvent();
    EventServices::AddListener<&DamageBattle::MonsterOnHurt>(CustomEventType::MonsterOnHurt, this);
}

void DamageBattle::DelEvent() {
    ActivityBattle::DelEvent();
    EventServices::RemoveListener<&DamageBattle::MonsterOnHurt>(CustomEventType::MonsterOnHurt, this);
}

void DamageBattle::MonsterOnHurt(Monster* monster, double /*hurtValue*/) {
    if (monster->MonsterType != MonsterType::Boss || !std::exchange(canDrop, false)) return;
    DropService::Instance().DropSomething(monster->MonsterType, monster->Position(), monster->HpDropRatio,
                                          monster->HpDropNum);
}

void DamageBattle::ShowDeathRound() {
    constexpr int nextHitKills = 302162;
    UIServices::Instance().OpenWindow(UiEnum::Panel_BossComeFuture, UiLayer::Middle, UiPackageEnum::Battle, false,
                                      WindowAnimationType::None, {nextHitKills});
}

void DamageBattle::MakeDeadly(Monster& boss) { boss.ActionHandler->SetDamageType(DamageType::Dead); }

void DamageBattle::OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems) {
    ServerHelper::EndActivity_Rank report;
    report.damage = BattleServices::Instance().OnBattleData.HarmValue_ToBoss;
    SendReport(_activity, report, gameResult, dropItems);
}

void DamageBattle::EndFight_WebBack(const std::vector<ItemData>& award) {
    UIServices::Instance().OpenWindow(UiEnum::Panel_SettleRank, UiLayer::Middle, UiPackageEnum::Battle, false,
                                      WindowAnimationType::None, {award});
}

bool PlayerReadyAttack_Damage::CheckSkillSkip(BattleFsm& fsm) {
    _isSkipped = fsm.Owner().isRestore && !std::exchange(_isInit, true);
    return _isSkipped;
}

// Not while the state is entered: the battle would go on calling itself ready for a shot.
void PlayerReadyAttack_Damage::OnUpdate(BattleFsm& fsm, float elapseSeconds, float realElapseSeconds) {
    if (!_isSkipped) return PlayerReadyAttack::OnUpdate(fsm, elapseSeconds, realElapseSeconds);
    if (!Flow::Monsters().IsMonsterBronStepEnd()) return;
    Flow::Monsters().Ready();
    HeroServices::Instance().TriHeroPassive(EffectTriType::MonsterCreateComplte);
    fsm.Owner().ChangeState(FlowType::MonsterAttack);
}

} // namespace Morvell
