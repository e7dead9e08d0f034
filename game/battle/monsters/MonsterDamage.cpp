// From a hit to the loss of health, and from there to the death.
#include "engine/base/Time.h"
#include "game/activities/chart/MonsterChartServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/app/settings/GameConfigService.h"
#include "game/app/sound/AudioServices.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/bars/HpSlider.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterBuffData.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsters/UnitLists.h"
#include "game/battle/monsterskills/PassiveSkill.h"
#include "game/config/rows/BuffRows.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ParticleService.h"

namespace Morvell {

// --- hits ---

HitDir Monster::GetHitDir(const BallBase* ball) const {
    // Front is below the monster and Back above it. With its middle at y = 5, a HalfSize of 0.5
    // and a ball half size of 0.1, a ball at 4.3 hits the front and one at 5.7 the back; at 5.2
    // the side decides. A ball at 4.45 is neither clear of the edge nor beside the body and gives
    // None.
    const Vec3 hit = ball->Position(), own = Position();
    const float bottom = own.y - HalfSize, top = own.y + HalfSize;
    if (bottom >= hit.y + BallServices::BallHalfSize) return HitDir::Front;
    if (top <= hit.y - BallServices::BallHalfSize) return HitDir::Back;
    if (hit.y < bottom || hit.y > top || hit.x == own.x) return HitDir::None;
    return hit.x < own.x ? HitDir::Left : HitDir::Right;
}

bool Monster::Hurt(BallBase* ball, float mul) {
    const HitDir hitDir = GetHitDir(ball);
    // Both skills can turn the ball away before any damage is worked out, and the hit then does
    // not count.
    if (auto* block = ActionHandler->TryGetPassiveSkill<PassiveSkill::Block>(); block && block->Trigger(ball, mul))
        return false;
    if (auto* face = ActionHandler->TryGetPassiveSkill<PassiveSkill::TurnFace>();
        face && face->CheckDefDir(hitDir, ball))
        return false;
    // Set only for the length of this hit, so that later damage from another source is not tied to
    // this ball's position.
    HpSlider->StruckAt = ball->Position();
    const bool isHurt = Hurt(ball->OwnerRole, ball->Config->ElementType, mul, hitDir);
    HpSlider->StruckAt.reset();
    return isHurt;
}

bool Monster::Hurt(RoleBase* attacker, ElementType type, float mul, HitDir hitDir) {
    return TakeHit(attacker, type, mul, hitDir, !BuffData->ImmuneCrit);
}

bool Monster::HurtNoneCrit(RoleBase* attacker, ElementType type, float mul, HitDir hitDir) {
    return TakeHit(attacker, type, mul, hitDir, false);
}

bool Monster::TakeHit(RoleBase* attacker, ElementType type, float mul, HitDir hitDir, bool canCrit) {
    if (State == BattleState::Dead) return false;
    // Done before the test for immunity, so a hero also targets a monster that it can't hurt.
    if (auto* hero = dynamic_cast<Hero*>(attacker)) hero->SetTarget(this);
    // A hit on an invincible monster still counts as a hit, unlike one that its element defence
    // swallows below.
    if (IgnoresHit()) return true;
    PropertityData& strength = attacker->Propertity();
    double damage = PropertityServices::CalculateDamage(strength, type, mul);
    if (damage > 0) {
        // The steps build on each other: element defence, then the bonuses against this target and
        // from its debuffs, then the critical hit, and the general defence last.
        damage = PropertityServices::CalculateElementDef(damage, Propertity(), type);
        if (damage <= 0) {
            HpSlider->ShowText(DamageState::免疫);
            return false;
        }
        // Comes after the element test, so a hit to which the monster is immune sets off no OnHit
        // effects.
        attacker->MyBuffState().TriBuffEffect(EffectTriType::OnHit);
        damage = PropertityServices::CalculateTargetATKAddition(strength, RoleType,
                                                                damage * _buffState->GetDamageAddition());
        if (canCrit) {
            DamageState crit = DamageState::None;
            const double critical = PropertityServices::CalculateCrit(strength, damage, crit);
            // The text appears only when the critical hit really changed the damage.
            if (critical != damage && crit != DamageState::None) HpSlider->ShowText(crit);
            damage = critical;
        }
        damage = PropertityServices::CalculDEF(Propertity(), damage, attacker->RoleType);
    }
    // Without damage the hit counts only if none was asked for: a mul of 0 gives true, while a mul
    // of 100 that defence brings down to 0 gives false.
    if (damage <= 0) return mul <= 0;
    OnHurt(attacker, damage, type, hitDir);
    return true;
}

bool Monster::BeHpMulDamage(RoleBase* attacker, ElementType type, float mul) {
    if (State == BattleState::Dead) return false;
    if (auto* hero = dynamic_cast<Hero*>(attacker)) hero->SetTarget(this);
    if (IgnoresHit()) return true;
    // A mul of 10 on a maximum of 500 deals 50. Defence and critical hits are passed over, and
    // HitDir::None keeps the side and back rules out.
    if (const double damage = MaxHP() * mul / 100; damage > 0) OnHurt(attacker, damage, type, HitDir::None);
    return true;
}

// True when it is dead, or can't be hurt: it says so then.
bool Monster::IgnoresHit() {
    if (State == BattleState::Dead) return true;
    if (Unassailable()) HpSlider->ShowText(DamageState::免疫);
    return Unassailable();
}

void Monster::OnHurt(RoleBase* attacker, double damage, ElementType type, HitDir hitDir) {
    // Asked again although TakeHit has asked: callers may come straight here with a finished
    // damage, and the OnHit effects run in between.
    if (IgnoresHit()) return;
    Attacker = attacker;
    if (auto* face = ActionHandler->TryGetPassiveSkill<PassiveSkill::TurnFace>(); face && face->CheckHitDir(hitDir))
        damage *= 2;
    // The changes multiply: 100 from the left, doubled by TurnFace and with a ratio of 0.5,
    // becomes 300. The back rule comes last, so its 1 replaces whatever was worked out before.
    if (hitDir == HitDir::Left || hitDir == HitDir::Right) damage *= 1 + BuffData->SideHurtAddRatio;
    if (hitDir == HitDir::Back && BuffData->BackHurtReduce) damage = 1;
    TakeDamage(damage, type);
}

void Monster::OnRealHurt(double damage, ElementType type) {
    // Attacker is left as it is, so a death by this damage is credited to the role that hurt it
    // before.
    if (!IgnoresHit()) TakeDamage(damage, type);
}

void Monster::TakeDamage(double damage, ElementType type) {
    // Shown and announced before the HP is written, since SetCurHP can kill the monster and even
    // recycle it before it returns.
    ShowDamage(damage, GameConfigService::Instance().GetColor(type), type);
    EventServices::Broadcast(CustomEventType::MonsterOnHurt, this, damage);
    SetCurHP(CurHP() - damage);
}

void Monster::ShowDamage(double damage, Color color, ElementType type) { HpSlider->ShowDamage(damage, color, type, 1); }

// --- health ---

void Monster::SetCurHP(double value) {
    const double old = CurHP();
    if (!IsActive || old <= 0) return; // one that falls apart instead of dying gets its health with its new form
    WriteHp(std::min(value, MaxHP()));
    // Passes on what was asked, not what fitted: healing 30 at 90 of 100 writes 100 and reports
    // -30.
    OnHpChange(old - value);
}

void Monster::OnHpChange(double changeHp) {
    if (CurHP() <= 0) {
        // Rebirth takes over before the kill flags are set, so a monster that comes back gives no
        // credit and casts no death skills.
        if (auto* rebirth = ActionHandler->TryGetPassiveSkill<PassiveSkill::Rebirth>(); rebirth && rebirth->CanRebirth)
            return rebirth->Trigger();
        // OnDead reads both flags, so they must be set before Die.
        IsKilled = TriggerDead = true;
        return Die();
    }
    if (changeHp > 0) Flinch();
    if (changeHp < 0) OnHealed(-changeHp);
    // Healing can be turned into damage and kill it within OnHealed; a monster that is gone must
    // not touch its skills or its bar.
    if (!IsActive) return;
    if (auto* unyielding = ActionHandler->TryGetPassiveSkill<PassiveSkill::Unyielding>()) unyielding->Trigger();
    RefreshHp(false);
}

bool Monster::CanPlayHurtAni() const {
    return State == BattleState::Idle || State == BattleState::PreAttack || State == BattleState::Confine;
}

// Under a hail of balls a flinch that began anew with each of them would never be seen.
void Monster::Flinch() {
    constexpr double shortest = 0.12;
    // After a flinch at 0 s a hit at 0.05 s is passed over, and one at 0.13 s starts a new one.
    if (Time::Now() < _nextFlinch) return;
    _nextFlinch = Time::Now() + shortest;
    if (CanPlayHurtAni())
        SkeletonHandler->PlayAnimation(SkeletonHandler->Hitted, false, [this] {
            // Death may have begun during the clip, and the loop must not replace the death clip.
            if (State != BattleState::Dead) SkeletonHandler->PlayLastLoopAnimation();
        });
    // Also runs for a monster that can't play the clip, such as one on the move, so that the hit
    // is still seen.
    SkeletonHandler->ChangeColorStrength();
}

void Monster::OnHealed(double amount) {
    constexpr Color red{1, 0, 0, 1}, green{0, 1, 0, 1};
    constexpr int healSound = 11029;
    constexpr float effectSeconds = 0.5f;
    if (const double reversed = HeroServices::Instance().HaveHeroTriSkill(this, -amount); reversed > 0) {
        ShowDamage(reversed, red, ElementType::None);
        // The healing is already in the HP, so it is taken off together with the damage: 50 healed
        // by 20 stands at 70, and with 20 reversed it falls to 30. The nested call handles the
        // flinch or the death.
        SetCurHP(CurHP() - (reversed + amount));
        return;
    }
    AudioServices::Instance().Play2DSound(healSound);
    ParticleService& particles = ParticleService::Instance();
    particles.DelayRecycleEffect(particles.ShowParticle(RecoverVFX, AssetsBundles::ComEffect, Position()),
                                 effectSeconds);
    ShowDamage(-amount, green, ElementType::None);
}

// --- death ---

void Monster::Die() {
    if (State == BattleState::Dead) return;
    CellBase::Die();
    // Runs before the clip, so the monster is out of play while it is still seen falling.
    OnDead();
    // A frozen or petrified skeleton stands still; the death clip would not run to its end and
    // OnDeadEnd would not be called.
    SkeletonHandler->Resume();
    if (GObj->IsActive() && SkeletonHandler->ExistAnimation(SkeletonHandler->Dead)) {
        EventServices::Broadcast(CustomEventType::MonsterDeath_AniBegin, this);
        SkeletonHandler->PlayAnimation(SkeletonHandler->Dead, false, [this] { OnDeadEnd(); });
    } else {
        // With no clip to wait for, the end follows at once, and the object may be back in the
        // pool when this returns.
        OnDeadEnd();
    }
    MonsterServices::Instance().CheckAllMonsterDie();
}

void Monster::OnDead() {
    EventServices::Broadcast(CustomEventType::MonsterDestroy, this);
    PlayDeadSound();
    // Written directly, because SetCurHP would run OnHpChange and lead into Die again. It matters
    // for deaths without damage, where HP is still left.
    WriteHp(0);
    _buffState->ClearBuff();
    ActionHandler->ClearSkilBuffs();
    SetEnable(false);
    DisplaySomethingOnMove(false);
    OnDieStart();
    RemoveFromLst();
    // The hero is credited before the death skills act. A death that damage did not cause skips
    // the credit, the skills and the cure, as both flags are still false.
    if (IsKilled) HitDieAction();
    if (!TriggerDead) return;
    ActionHandler->DeadSkill();
    if (BuffData->DeadCure) DeadCure();
}

void Monster::PlayDeadSound() {
    constexpr int fallSound = 13017;
    AudioServices::Instance().Play2DSound(fallSound);
}

void Monster::HitDieAction() {
    BattleServices& battles = BattleServices::Instance();
    // A missing attacker or one that is no hero skips only the hero's part; the counts below are
    // still made.
    if (auto* hero = dynamic_cast<Hero*>(Attacker.Get())) {
        hero->SetTarget(this);
        hero->KillMonster();
        hero->TriHeroOwnedBuff(EffectTriType::TargetDie);
        // While the player gets ready to attack, a kill sets off TargetDie but not OnMonsterDie;
        // with no battle running it sets off both.
        if (!battles.CurrentBattle || battles.CurrentBattle->CurrentFlow != FlowType::PlayerReadyAttack)
            hero->TriHeroOwnedBuff(EffectTriType::OnMonsterDie);
    }
    // Bosses stay out of the hero's kill count but do reach the chart.
    if (MonsterType != Morvell::MonsterType::Boss) battles.AddHeroKillCount();
    MonsterChartServices::OnMonsterBeaten(*Config);
}

void Monster::DeadCure() {
    constexpr double cureShare = 0.1;
    // Each neighbour gets a tenth of its own maximum: one at 50 of 200 rises to 70. SetCurHP caps
    // it and lets a hero's skill turn it into damage.
    ForEachUnit(MonsterServices::Instance().GetRadiusMonster<Monster>(Pos, 1),
                [](Monster& neighbour) { neighbour.SetCurHP(neighbour.CurHP() + neighbour.MaxHP() * cureShare); });
}

void Monster::OnDeadEnd() {
    // Sent before Recycle, while the monster still holds the data of this life.
    EventServices::Broadcast(CustomEventType::MonsterDeath_AniEnd, this);
    Recycle();
}

} // namespace Morvell
