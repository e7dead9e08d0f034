/*
 * Hurts, kills, stops and pushes units, and sets the rounds of the debuffs that go with this. Most
 * hits on monsters pass through Strike, which hands on a factor, while HurtMonster and
 * BackHeroBeDamage work out a finished amount and call OnHurt. A hit can remove its target or
 * change the list of monsters, so the target is checked again between hits, and those two effects
 * walk over kept references. Debuffs are added with their rounds when an effect starts and get
 * their remaining rounds back when a saved battle goes on.
 */
#include "game/battle/effects/DamageEffects.h"

#include "game/app/settings/GameSettings.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/bars/HpSlider.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/buffs/LifeCycles.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"

#include <cstdlib>

namespace Morvell::Effects {
namespace {

void Strike(Monster* monster, Hero* hero, int element, int multiplier) {
    if (monster && hero)
        monster->Hurt(hero, static_cast<ElementType>(element), static_cast<float>(multiplier), HitDir::None);
}

bool IsBoss(const Monster& monster) { return monster.MonsterType == MonsterType::Boss; }

DeBuffState& DebuffsOf(Monster& monster) { return monster.MyBuffState().DeBuffState; }

// Every element other than Poison counts as Burn here.
DeBuffType DebuffOfElement(int element) {
    return static_cast<ElementType>(element) == ElementType::Poison ? DeBuffType::Toxic : DeBuffType::Burn;
}

void SetRoundsLeft(Monster* monster, DeBuffType debuff, int rounds) {
    // Replaces the rounds and doesn't add to them. A debuff that the monster doesn't have is not
    // created.
    if (monster && DebuffsOf(*monster).CheckSomeDeBuff(debuff)) DebuffsOf(*monster).DeBuffs[debuff] = rounds;
}

/// For walking while monsters die, split and are used again.
std::vector<Ref<Monster>> Kept(const std::vector<Monster*>& monsters) { return {monsters.begin(), monsters.end()}; }

// The reference may have become empty during the walk, so it is tested before State is read.
bool IsStanding(const Ref<Monster>& monster) { return monster && monster->State != BattleState::Dead; }

} // namespace

void KillOutright(Monster& monster, Hero* hero) {
    if (monster.Unassailable()) return monster.HpSlider->ShowText(DamageState::免疫);
    monster.HpSlider->ShowText(DamageState::破除);
    // The attacker and both flags must be in place before Die, so that whatever runs on death can
    // see who killed the monster and how.
    monster.Attacker = hero;
    monster.IsKilled = monster.TriggerDead = true;
    monster.Die();
}

void Damage::TriggerEffects(int count, int type, int value) {
    // Checked before each hit: if the second of 5 leaves the monster inactive, the other three are
    // dropped.
    for (int i = 0; i < count && _target && _target->IsActive; ++i) TriggerEffect(type, value);
}

void Damage::TriggerEffect(int type, int value) {
    if (value != 0) Strike(_target.Get(), _source.Get(), type, value);
}

void Burn::SetContextData(int type, int timer) {
    // The monster found here is kept in _target, so later calls such as RebackRounds work on it as
    // well.
    if (!_target && _source) _target = _source->Target();
    if (_target) DebuffsOf(*_target).AddDebuff(DebuffOfElement(type), timer);
}

void Burn::RebackRounds(int type, int rounds) { SetRoundsLeft(_target.Get(), DebuffOfElement(type), rounds); }

void BallDamage::SetTarget(IEffectOwner* source, GobjBase* target) {
    Damage::SetTarget(source, target);
    // Stays null when the source is not a ball, and TriggerEffect then does nothing.
    _ball = dynamic_cast<BallBase*>(source);
}

void BallDamage::TriggerEffect(int type, int value) {
    // Multiplier takes the monster by reference, so a target must exist; the loop in
    // Damage::TriggerEffects checks this before each call.
    if (_ball) Strike(_target.Get(), _source.Get(), type, Multiplier(*_ball, *_target, value));
}

int Backstab::Multiplier(const BallBase& ball, const Monster& monster, int value) const {
    // The full `value` counts only when the ball reaches the monster's top edge. With a top at 10
    // and a ball size of 0.5, a hit at 9.6 reaches it and one at 9.2 gets the factor 1.
    return ball.HitPoint.y + BallServices::BallSize < monster.GetTopY() ? 1 : value;
}

int Closest::Multiplier(const BallBase&, const Monster& monster, int) const {
    // Falls by one with each row and ignores `value`: with 8 rows, row 0 gives 9 and row 7 gives
    // 2. Farthest runs the other way, from 1 to 8.
    return MapServices::Row + 1 - MonsterServices::ToWorldMapPosY(monster.Pos);
}

int Farthest::Multiplier(const BallBase&, const Monster& monster, int) const {
    return MonsterServices::ToWorldMapPosY(monster.Pos) + 1;
}

void MonsterDie::TriggerEffect(int, int) {
    // Dies directly, without the test for Unassailable, the text or the kill flags of
    // KillOutright.
    if (Monster* monster = TargetAs<Monster>(); monster && !IsBoss(*monster)) monster->Die();
}

void SecKill::TriggerEffect(int type, int value) {
    Monster* monster = TargetAs<Monster>();
    if (!monster || !monster->IsActive) return;
    // A boss takes the hit that is also dealt when the condition fails; with a `value` of 0 or
    // less it takes none.
    if (IsBoss(*monster)) TriggerFailure(type, value);
    else KillOutright(*monster, Source.Hero());
}

void SecKill::TriggerFailure(int type, int value) {
    if (value > 0) Strike(TargetAs<Monster>(), Source.Hero(), type, value);
}

void StopBehavior::TriggerEffect(int type, int value) {
    Monster* carrier = TargetAs<Monster>();
    // Here `value` is a chance, rolled for each monster about to attack, and the carrier plays no
    // part. For the other two kinds it is the number of rounds on the carrier.
    if (type == Disarm) {
        for (Monster* monster : MonsterServices::Instance().CurMonsters)
            if (monster->State == BattleState::PreAttack && Roll(value))
                DebuffsOf(*monster).AddDebuff(DeBuffType::UnAtk, 1);
    } else if (carrier && type == Freeze) {
        // Rounds granted to the frozen buff are added on top: a `value` of 2 with 1 granted
        // freezes for 3.
        const int granted = BallBuffServices::Instance().TryGetBuffRoundAddition(FrozenBuffId).value_or(0);
        DebuffsOf(*carrier).AddDebuff(DeBuffType::Frozen, value + granted);
    } else if (carrier && type == Numb) {
        DebuffsOf(*carrier).AddDebuff(DeBuffType::Numbness, value);
    }
}

// Disarm is not brought back here, only the two debuffs that lie on the carrier.
void StopBehavior::RebackRounds(int type, int rounds) {
    if (type == Freeze) SetRoundsLeft(TargetAs<Monster>(), DeBuffType::Frozen, rounds);
    if (type == Numb) SetRoundsLeft(TargetAs<Monster>(), DeBuffType::Numbness, rounds);
}

void ForceHurt::TriggerEffect(int type, int value) {
    // A share of the target's own maximum, with no attacker named: 10 per cent of 500 is 50.
    if (Hero* hero = TargetAs<Hero>())
        hero->Hurt(hero->Propertity().HP().MaxVal * value / 100, static_cast<ElementType>(type), nullptr);
}

void HurtMonster::TriggerEffect(int type, int value) {
    constexpr int KillsThatDouble = 5;
    constexpr float FatalShare = 0.1f;
    if (!_source) return;
    // The sign of `value` is only a switch for the kill below, so it is dropped for the amount.
    // With -80 and five kills this is 160, and an attack of 200 deals 320.
    const int perCent = std::abs(value) * (_source->CurLevelKillCount >= KillsThatDouble ? 2 : 1);
    const double damage = _source->CurATK() * perCent / 100;
    for (const Ref<Monster>& monster : Kept(MonsterServices::Instance().CurMonsters)) {
        if (!IsStanding(monster)) continue;
        // Only a negative `value` may kill outright, and never a boss: a monster with 40 of 500 HP
        // is at 0.08 and dies, one with 100 takes the normal damage.
        if (value < 0 && !IsBoss(*monster) && monster->CurHP() / monster->MaxHP() <= FatalShare)
            KillOutright(*monster, _source.Get());
        else monster->OnHurt(_source.Get(), damage, static_cast<ElementType>(type), HitDir::None);
    }
}

void BackHeroBeDamage::TriggerEffect(int, int value) {
    constexpr double ShareOfNeighbours = 0.25;
    // Only a source that is itself a hero pays back, because the damage he took last round is the
    // measure.
    auto* hero = dynamic_cast<Hero*>(Source.Get());
    Monster* closest = MonsterServices::Instance().GetClosestMonster();
    if (!hero || !closest) return;
    const auto payBack = [&](const Ref<Monster>& monster, double share) {
        if (!IsStanding(monster)) return;
        monster->OnHurt(hero, hero->LastRoundBeDamage * share, ElementType::Assassin, HitDir::None);
        // An empty reference after the hit counts as felled too. OnFelled runs once for each
        // monster felled, so several can heal him in one firing.
        if (!monster || monster->CurHP() <= 0) OnFelled(*hero, value);
    };
    std::vector<Ref<Monster>> neighbours;
    if (value > 1) neighbours = Kept(MonsterServices::Instance().GetRoundMonster<Monster>(closest));
    // The closest one gets the full share, so it must not be hit again as its own neighbour. The
    // neighbours are collected before the first hit, while it still stands: after 80 damage it
    // takes 80 and each of them 20.
    std::erase(neighbours, closest);
    payBack(closest, 1);
    for (const Ref<Monster>& neighbour : neighbours) payBack(neighbour, ShareOfNeighbours);
}

void BackHeroBeDamageRecover::OnFelled(Hero& hero, int value) {
    // `value` is a divisor, not a percentage: 4 heals a quarter of his maximum. Zero is kept out
    // of the division.
    if (value != 0) hero.Recover(hero.Propertity().HP().MaxVal / value);
}

void FireDamage::Hurt(int mul) { Strike(TargetAs<Monster>(), Source.Hero(), static_cast<int>(ElementType::Fire), mul); }

void FireFloor::TriggerEffect(int, int) {
    if (!Source.Hero()) return;
    for (SceneBuff* buff : BallBuffServices::Instance().SceneBuffs()) {
        Monster* monster = MapServices::Instance().TryGetCellObj<Monster>(buff->ScenePos);
        if (!monster) continue;
        // The buff gets the monster now on its cell before it fires, since another may have stood
        // there last time. Empty cells are skipped.
        buff->SetTarget(monster);
        buff->TriggerBuff();
    }
}

void PushMonster::TriggerEffect(int, int) {
    // Hidden units are not pushed.
    if (auto* unit = TargetAs<CellBase>(); unit && !unit->IsHideStatus()) unit->Repel();
}

void DamageAddition::TriggerEffect(int type, int value) {
    constexpr int PerIceAndFire = 1, PerPoisonAndThunder = 2;
    Monster* monster = _source ? _source->Target() : nullptr;
    if (!monster) return;
    const auto has = [&](DeBuffType debuff) { return DebuffsOf(*monster).CheckSomeDeBuff(debuff) ? 1 : 0; };
    // Other types use `value` once, whatever the debuffs are.
    int times = 1;
    if (type == PerIceAndFire) times = has(DeBuffType::Frozen) + has(DeBuffType::Burn);
    if (type == PerPoisonAndThunder) times = has(DeBuffType::Toxic) + has(DeBuffType::Numbness);
    // With `type` 1 and a `value` of 30, a monster that is both frozen and burning gets 0.6, one
    // with a single debuff 0.3, and one with neither 0.
    monster->MyBuffState().AddDamageAddition(PerCent(value * times));
}

} // namespace Morvell::Effects
