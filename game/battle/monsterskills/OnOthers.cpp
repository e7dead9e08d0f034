/*
 * Skills whose effect falls on monsters other than the caster. Curse, Poison and Explode gather
 * the neighbours through Burst and act on them in the same call. Increase and Gaze work through
 * skill buffs on the targets, whose OnAdd and OnRemove callbacks must mirror each other, because
 * the buff may end long after the skill. Gaze also waits for a flying effect before it adds its
 * buff, so each target is checked again on arrival.
 */
#include "game/battle/monsterskills/OnOthers.h"

#include "game/app/helpers/ListHelper.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/bars/HpSlider.h"
#include "game/battle/board/TweenMove.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsterskills/Hide.h"
#include "game/battle/monsterskills/SkillBuff.h"
#include "game/resources/CustomEffect.h"

namespace Morvell::MonsterSkill {

namespace {

constexpr int CurseBuff = 88888, PoisonBuff = 1106;
constexpr double BlastShare = 0.5; ///< of the caster's full health
constexpr float GazeFlySeconds = 0.35f, GreySeconds = 0.35f;

/// Shows an effect on the caster and gives its neighbours.
std::vector<Monster*> Burst(Monster* caster, const char* effect) {
    MonsterServices& monsters = MonsterServices::Instance();
    monsters.PlayEffect(effect, caster->Position());
    std::vector<Monster*> neighbours = monsters.GetRadiusMonster<Monster>(caster->Pos, 1);
    // The caster stands within its own radius and must not be hit by its own burst.
    std::erase(neighbours, caster);
    return neighbours;
}

void CheerOn(Monster* target) {
    constexpr double more = 0.5;
    // Shared, because add stores the effect here and remove, a separate callback, has to find it
    // again.
    const auto sign = std::make_shared<Ref<CustomEffect>>();
    const auto add = [target, sign] {
        target->Propertity().ATK().AddPro(more, true);
        *sign = MonsterServices::Instance().PlayEffectLoop("Monster_1027", target->Position());
        if (*sign) (*sign)->SetParent(target->GObj);
    };
    const auto remove = [target, sign] {
        // Takes off the same 0.5 that add put on, rather than resetting the attack, so that other
        // bonuses survive.
        target->Propertity().ATK().AddPro(-more, true);
        MonsterServices::Instance().RecycleLoopEffect(*sign);
    };
    target->ActionHandler->AddBuff({.ID = SkillBuffId::Increase, .KeepRound = 2, .OnAdd = add, .OnRemove = remove});
}

// The order matters. The debuffs go first, then the remove callback remembers the flags, and only
// then does AddBuff bring the stone. Remembered earlier, CanAtk could be the false of a debuff;
// remembered after add, it would be the false of the stone itself, and the monster would never
// attack again.
void TurnToStone(Monster* monster) {
    MonsterServices::Instance().PlayEffect("fx_169_10", monster->Position());
    // What its buffs forbid ends with them: nothing would allow it again later.
    for (const DeBuffType type : {DeBuffType::Frozen, DeBuffType::Numbness, DeBuffType::UnAtk})
        monster->RemoveDeBuff(type);
    monster->MyBuffState().ClearBuff();
    // Replaces the Skill state that Gaze gave it for the flight of the effect.
    monster->State = BattleState::Confine;
    const auto add = [monster] {
        monster->SkeletonHandler->SetDesaturateToTarget(1, GreySeconds);
        monster->SkeletonHandler->Pause();
        monster->SetUnassailable(true);
        monster->CanAtk = monster->CanMove = false;
        // Also keeps the stone protected if a Defend shield ends meanwhile, as that removal falls
        // back on HideState.
        monster->HideState = true;
        if (monster->HpSlider) monster->HpSlider->SetHpBarDisplay(false);
    };
    // One that was hiding, or waiting to rise, goes on doing so.
    const auto remove = [monster, wasHidden = monster->HideState, couldAtk = monster->CanAtk,
                         couldMove = monster->CanMove] {
        // A hidden Petrify monster is grey in its own right and keeps that; one hidden by plain
        // Hide gets its colour back. Without a hide skill the cast gives null, so the answer is
        // false.
        const bool staysStone = wasHidden && dynamic_cast<Petrify*>(monster->ActionHandler->SoleHide);
        if (!staysStone) monster->SkeletonHandler->SetDesaturateToTarget(0, GreySeconds);
        monster->HideState = wasHidden;
        // The counterpart to Defend: a shield that is still up outlasts the stone.
        monster->SetUnassailable(wasHidden || monster->ActionHandler->HasDefend);
        // One that is inactive or in state None gets back only its colour, HideState and
        // protection. Going on would set it to Idle and show its bar.
        if (!monster->IsActive || monster->State == BattleState::None) return;
        monster->CanAtk = couldAtk;
        monster->CanMove = couldMove;
        if (monster->HpSlider) monster->HpSlider->SetHpBarDisplay(!wasHidden && monster->DisPlayHp);
        // The skeleton was paused by add, so it must run again before Idle is called.
        monster->SkeletonHandler->Resume();
        monster->Idle();
        monster->ReapplyDeBuffs(); // stone can be hit, and frozen
    };
    monster->ActionHandler->AddBuff({.ID = SkillBuffId::Gaze, .KeepRound = 1, .OnAdd = add, .OnRemove = remove});
}

} // namespace

void Increase::StartSkill() {
    for (Morvell::Monster* target : MonsterServices::Instance().GetRandomMonster(2, Monster)) CheerOn(target);
}

void Gaze::StartSkill() {
    MonsterServices& monsters = MonsterServices::Instance();
    std::vector<Morvell::Monster*> candidates = monsters.CurMonsters;
    std::erase_if(candidates,
                  [](const auto* other) { return !other->IsActive || other->MonsterType == MonsterType::Boss; });
    // The chosen monster only decides the column. The caster may be chosen as well, but the loop
    // passes over it.
    const Morvell::Monster* chosen = ListHelper::ListRandom(candidates);
    if (!chosen) return;
    const Ref<SceneObject> eye = Monster->GetLaunchPosTran("LaunchPoint");
    // Holds references, not plain pointers, because a target may be recycled while the effect is
    // on its way.
    for (const Ref<Morvell::Monster> target : monsters.GetColMonster<Morvell::Monster>(chosen->Pos)) {
        // Stone would stop a birth, which the round waits for.
        if (target == Monster || target->State == BattleState::Born || target->State == BattleState::None) continue;
        // Marks the target as busy during the flight; TurnToStone then sets Confine.
        target->State = BattleState::Skill;
        const Ref<CustomEffect> gaze = monsters.PlayEffectLoop("fx_169_9", eye ? eye->Position() : Monster->Position());
        TweenMove::DoMove(gaze ? gaze->GObj() : nullptr, target->Position(), GazeFlySeconds, [gaze, target] {
            MonsterServices::Instance().RecycleLoopEffect(gaze);
            // One that is gone or inactive by now is left alone, and only the effect is recycled.
            if (target && target->IsActive) TurnToStone(target.Get());
        });
    }
}

void Curse::StartSkill() {
    for (Morvell::Monster* neighbour : Burst(Monster, "Curse_Skill")) {
        // The curse goes on before the damage, so it is already there if the blow kills.
        neighbour->MyBuffState().AddBuff(CurseBuff, CurHero());
        // For a caster with a MaxHP of 400 this is 200 for each neighbour, whatever health the
        // caster has left.
        neighbour->OnRealHurt(Monster->MaxHP() * BlastShare, ElementType::None);
    }
}

void RemoteCurse::StartSkill() {
    // Without a current boss nothing happens.
    if (Morvell::Monster* boss = MonsterServices::Instance().GetCurBattleBoss())
        boss->MyBuffState().AddBuff(CurseBuff, CurHero());
}

void Poison::StartSkill() {
    for (Morvell::Monster* neighbour : Burst(Monster, "Dead_1016"))
        neighbour->MyBuffState().AddBuff(PoisonBuff, CurHero());
}

// The blow has no attacker and no direction. It goes through OnHurt, so a monster built on
// CountsHits takes it as 1, however large the caster's share is.
void Explode::StartSkill() {
    for (Morvell::Monster* neighbour : Burst(Monster, "Monster_1026"))
        neighbour->OnHurt(nullptr, Monster->MaxHP() * BlastShare, ElementType::None, HitDir::None);
}

} // namespace Morvell::MonsterSkill
