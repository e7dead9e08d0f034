/*
 * Bends the ordinary monster at a few moments of its life. Slimes give their action handler the
 * split data on reset, and leave the boss list when they die as part of a boss; only the child
 * then checks for victory. Monster170 lets the base class finish each step and then takes back
 * through SetBuff what that step may have allowed.
 */
#include "game/battle/monsters/SpecialMonsters.h"

#include "game/app/scene/SkeletonHandler.h"
#include "game/battle/bars/HpSlider.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/MonsterServices.h"

namespace Morvell {

namespace {
constexpr const char* BirthFromPuddle = "bron2";
}

void Slime::ResetData() {
    Monster::ResetData();
    ActionHandler->SplitNum = SplitChildNum;
    ActionHandler->BossSplit = BronData.BossSplit;
    if (BronData.BossSplit) SkeletonHandler->Bron = BirthFromPuddle;
}

void Slime::OnAttackEnd() {
    // Raised before the base call, which so runs with the flag already set.
    if (InAtkRow()) TriggerDead = true;
    Monster::OnAttackEnd();
}

void Slime::OnDead() {
    Monster::OnDead();
    if (BronData.BossSplit) MonsterServices::Instance().RemoveFromBossLst(this);
}

void SlimeChild::ResetData() {
    Monster::ResetData();
    SkeletonHandler->Bron = BirthFromPuddle;
}

void SlimeChild::OnDead() {
    Monster::OnDead();
    if (!BronData.BossSplit) return;
    MonsterServices& monsters = MonsterServices::Instance();
    // The child leaves the list first, so the victory check runs without it.
    monsters.RemoveFromBossLst(this);
    if (monsters.CheckGameVictory()) monsters.AllMonsterDead();
}

void Monster170::SetBuff() {
    DisPlayHp = CanAtk = CanMove = false;
    HpSlider->SetHpBarDisplay(false);
    SetUnassailable(true);
}

void Monster170::OnStartBron() {
    Monster::OnStartBron();
    SetBuff();
}

void Monster170::OnBronEnd() {
    Monster::OnBronEnd();
    SetBuff();
}

void Monster170::Restore(const SaveMonsterInfo& info) {
    Monster::Restore(info);
    SetBuff();
}

void Monster170::RemoveDeBuff(DeBuffType type) {
    Monster::RemoveDeBuff(type);
    SetBuff();
}

void Monster170::Idle() {
    // Sets the state without the base class's Idle, and never brings a dead one back.
    if (State != BattleState::Dead) State = BattleState::Idle;
}

} // namespace Morvell
