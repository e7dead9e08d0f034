/*
 * Common ground of the battles that are scored by the damage done to a boss. Hits arrive as events
 * while the battle listens, and the first one on a boss uses up canDrop for a drop at his side; at
 * the end the damage to him is sent as the score. The derived battles decide when to call
 * ShowDeathRound and MakeDeadly. The state at the end of the file lets a resumed battle pass over
 * the player's first shot.
 */
#include "game/battle/seasons/DamageBattle.h"

#include "game/app/framework/EventServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/flow/FlowServices.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsterskills/Skill.h"
#include "game/config/rows/MonsterRows.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
/// At the boss's feet, on the side where the board has more room: it stays, and its face is to be seen.
Vec3 BesideBoss(const Monster& boss) {
    const float cell = MapServices::Instance().CellSize;
    const Vec3 middle = boss.Position();
    // Half the boss's width and half a cell more. With SizeX 3 and cells of size 1 this is (3 + 1)
    // * 1 / 2 = 2, so the drop lies 2 to the side and 1 below his middle; a boss right of the
    // centre gets it on his left.
    const float way = (static_cast<float>(boss.Config->SizeX) + 1) * cell / 2;
    return middle + Vec3(middle.x > 0 ? -way : way, -way / 2, 0);
}
} // namespace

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
    // The order of the two tests matters: a hit on another monster returns before canDrop is
    // touched and doesn't spend the drop. Once spent, it stays so until a derived battle sets
    // canDrop again, as the arena does in OnRollUp.
    if (monster->MonsterType != MonsterType::Boss || !std::exchange(canDrop, false)) return;
    DropService::Instance().DropSomething(monster->MonsterType, BesideBoss(*monster), monster->HpDropRatio,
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
    // True just for the first call in a restored battle: exchange gives false then and true from
    // the second call on. In a battle that was not restored, _isInit isn't even read.
    _isSkipped = fsm.Owner().isRestore && !std::exchange(_isInit, true);
    return _isSkipped;
}

// Not while the state is entered: the battle would go on calling itself ready for a shot.
void PlayerReadyAttack_Damage::OnUpdate(BattleFsm& fsm, float elapseSeconds, float realElapseSeconds) {
    if (!_isSkipped) return PlayerReadyAttack::OnUpdate(fsm, elapseSeconds, realElapseSeconds);
    // Asked on each update until the monsters have finished their birth steps. The base update is
    // left out on this pass, so the steps below are made here before the monsters attack.
    if (!Flow::Monsters().IsMonsterBronStepEnd()) return;
    Flow::Monsters().Ready();
    HeroServices::Instance().TriHeroPassive(EffectTriType::MonsterCreateComplte);
    fsm.Owner().ChangeState(FlowType::MonsterAttack);
}

} // namespace Morvell
