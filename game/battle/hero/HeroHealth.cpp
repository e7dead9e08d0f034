// What hurts, heals, kills and revives the hero.

#include "game/battle/hero/Hero.h"

#include "engine/base/Log.h"
#include "engine/base/Routine.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/settings/GameSettings.h"
#include "game/app/sound/AudioServices.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/bars/HpSlider.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/hero/RoleAnimation.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsterskills/Skill.h"
#include "game/config/SharedSettings.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/pets/PetServices.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ParticleService.h"
#include "game/ui/UIServices.h"

#include <algorithm>
#include <cmath>

namespace Morvell {
namespace {

constexpr int HurtSound = 11024, DeathSound = 11025, ReviveSound = 11028, RestoreSound = 11029;
constexpr int WeakeningBuffs[] = {500817, 5008171}; ///< halve the damage of their carrier's skills
constexpr int FirstRevivalChapter = 13;             ///< a row of Dictconfig

double Weakened(Monster* attacker, double damage) {
    const auto isCarried = [&](int id) { return attacker->MyBuffState().HaveBuff(id); };
    // The test for an attacker comes first, since isCarried would follow the pointer. The damage
    // is halved once, however many of the buffs are carried: 100 becomes 50 with one and also with
    // both.
    return attacker && std::ranges::any_of(WeakeningBuffs, isCarried) ? damage * 0.5 : damage;
}

} // namespace

// Blows.

bool Hero::Hurt(Monster* attacker, ElementType element, float mul) {
    // TryGetLimit may give nothing, and then no power towards a dodge is gathered.
    if (auto* limit = Propertity().TryGetLimit()) limit->AddPower(PropertityType::Dodge);
    const double damage = PropertityServices::CalculateDamage(attacker->Propertity(), element, mul);
    // Noted before TakeBlow, so BeDamage also lists blows that are then dodged or blocked.
    NoteBlow(attacker, damage);
    // At 0 HP he no longer gets a chance to dodge an ordinary attack; IsInvincible and
    // ForceIsInvincible still count.
    return TakeBlow(attacker, element, damage, CurHP() > 0) != HurtResult::Missed;
}

bool Hero::Hurt(Monster* attacker, ElementType element, double damage, float) {
    const double dealt = Weakened(attacker, damage);
    return HurtBySkill(attacker, element, dealt, dealt) != HurtResult::Missed;
}

bool Hero::Hurts(Monster* attacker, ElementType element, double damage, float) {
    // The full damage is noted and the weakened one dealt: a skill of 100 from a weakened monster
    // is noted as 100 and hits with 50. The overload above notes 50 as well.
    return HurtBySkill(attacker, element, damage, Weakened(attacker, damage)) == HurtResult::Landed;
}

bool Hero::Hurt(Monster* attacker, ElementType element, float ratio, DamageType ratioType) {
    // A ratio of 0.2 with 300 of 1000 HP left means 60 for Cur and 200 otherwise. Weakening buffs
    // play no part here.
    const double damage = ratio * (ratioType == DamageType::Cur ? CurHP() : Propertity().HP().MaxVal);
    return HurtBySkill(attacker, element, damage, damage) != HurtResult::Missed;
}

Hero::HurtResult Hero::HurtBySkill(Monster* attacker, ElementType element, double noted, double dealt) {
    // A skill counts as two blows, so that it can be dodged right after a dodge.
    if (auto* limit = Propertity().TryGetLimit())
        for (int i = 0; i < 2; ++i) limit->AddPower(PropertityType::Dodge);
    if (attacker) NoteBlow(attacker, noted);
    return TakeBlow(attacker, element, dealt, true);
}

void Hero::NoteBlow(Monster* attacker, double damage) {
    const auto earlier = std::ranges::find_if(BeDamage, [&](const Blow& blow) { return blow.Attacker == attacker; });
    // A later blow of the same attacker replaces the earlier one and is not added to it: 30 and
    // then 50 leave 50.
    if (earlier == BeDamage.end()) BeDamage.push_back({attacker, damage});
    else earlier->Damage = damage;
}

// The checks run in a fixed order: invincibility, dodge, defence, shield. A blow that misses
// returns early and so uses up no shield, and the shield gets only what the defence has let
// through.
Hero::HurtResult Hero::TakeBlow(Monster* attacker, ElementType element, double damage, bool canDodge) {
    PropertityData& attributes = Propertity();
    const Morvell::RoleType attackType = attacker ? attacker->RoleType : Morvell::RoleType::None;
    if (attributes.IsInvincible) {
        ShowState(DamageState::免疫);
        return HurtResult::Missed;
    }
    // ForceIsInvincible is treated as a dodge that always succeeds, with the same text and the
    // same buffs, also when canDodge is false. IsInvincible was handled before and fires no buffs.
    if ((canDodge && PropertityServices::CalculateDodge(attributes, attackType)) || attributes.ForceIsInvincible) {
        MyBuffState().TriBuffEffect(EffectTriType::Dodge);
        ShowState(DamageState::Dodge);
        return HurtResult::Missed;
    }
    if (damage > 0) {
        const double defended = PropertityServices::CalculDEF(attributes, damage, attackType);
        // Compared with a small tolerance, so that rounding does not pass for a defence. The text
        // for a block appears only when the defence has left nothing.
        if (std::abs(defended - damage) >= 0.000001) {
            if (defended <= 0) ShowState(DamageState::格挡);
            damage = defended;
        }
    }
    damage = PropertityServices::CalculateShield(*this, damage);
    // Stopped differs from Missed: to Hurt the blow has still hit him, while Hurts answers false.
    if (damage <= 0) return HurtResult::Stopped;

    // While a flinch is still playing, another blow takes HP but does not start the clip again.
    if (!Animation().IsInHitted()) {
        // In the other states the round waits for the end of his clip, which a flinch would cut off.
        using enum BattleState;
        if (CurState == Idle || CurState == Move || CurState == Attack) RoleBase::Hurt(attacker, element, 1);
        AudioServices::Instance().Play2DSound(HurtSound);
    }
    Hurt(damage, element, attacker);
    return HurtResult::Landed;
}

void Hero::Hurt(double damage, ElementType element, Monster* attacker) {
    // HP stops at 0: with 30 left, a blow of 100 leaves 0, yet the bar shows 100 and
    // LastRoundBeDamage grows by 100.
    SetCurHP(std::max(CurHP() - damage, 0.0));
    AudioServices::Instance().Play2DSound(HurtSound);
    _hpSlider->ShowDamage(damage, {1, 0, 0, 1}, element, 1);
    MyBuffState().TriBuffEffect(EffectTriType::OnDamage);
    // Damage without an attacker, as from HurtToDie, is left out of the sum.
    if (attacker) LastRoundBeDamage += damage;
}

void Hero::HurtToDie(double damage, ElementType element) {
    LogWarning("Battle:强制攻击到死亡");
    ForceDie = true;
    // Lifted before the damage, because OnHpChange keeps an invincible hero active even at 0 HP.
    Propertity().IsInvincible = Propertity().ForceIsInvincible = false;
    Hurt(damage, element, nullptr);
    // Set outright, since the damage may be less than his HP, or a buff may have saved him in
    // OnHpChange.
    IsActive = false;
    // IsRevivalOffered asks for exactly 0, so -1 rules the offer out, just as 1 does after a
    // revival that was used up.
    BattleServices::Instance().OnBattleData.ReviveCount = -1;
}

void Hero::OnHpChange() {
    RefreshHp();
    if (CurHP() > 0) return;
    MyBuffState().TriBuffEffect(EffectTriType::OnDieingDamage); // may save him
    // HP is read again because the buffs may just have raised it. This only marks him; the fall
    // itself comes with the state Dead.
    if (CurHP() <= 0 && !Propertity().IsInvincible) IsActive = false;
}

// Death and revival.

void Hero::Die() {
    if (CurState != BattleState::Dead) return ChangeState(BattleState::Dead); // which leads here again
    RoleBase::Die();
    if (!IsMyHero) return;
    AudioServices::Instance().Play2DSound(DeathSound);
    // The flow stands still from here until ResurgenceOverAction resumes it. Both do so just for
    // the player's own hero, so that pause and resume stay paired.
    BattleServices::Instance().PauseFlow();
    LogWarning("Battle:Die");
}

// A routine, because the decision may have to wait for several frames until the pets' skills are
// done.
void Hero::DieAction() { StartRoutine(this, DecideDeath()); }

Routine Hero::DecideDeath() {
    if (!ForceDie) {
        // IsActive is tested anew before each step, since an earlier effect may have brought him
        // back; the buffs that come later are then not spent. A forced death skips all of this.
        if (!IsActive) MyBuffState().TriBuffEffect(EffectTriType::PetSelfDie);
        if (HeroServices::Instance().CheckHeroPetsEffect(EffectTriType::PetSelfDie))
            while (!PetServices::Instance().CheckAllPetSkillComplet()) co_await NextFrame();
        if (!IsActive) MyBuffState().TriBuffEffect(EffectTriType::SelfDie);
    }
    // Once he has been revived, neither the window nor the end of the game may follow.
    if (!IsMyHero || IsActive) co_return;
    if (IsRevivalOffered())
        UIServices::Instance().OpenWindow(UiEnum::Panel_Revive, UiLayer::Middle, UiPackageEnum::Battle);
    else SetGameOver();
}

bool Hero::IsRevivalOffered() const {
    const BattleServices& battles = BattleServices::Instance();
    const BattleBase* battle = battles.CurrentBattle;
    // The battle is tested first, as the rest follows the pointer. Without a current battle there
    // is no offer, and DecideDeath ends the game.
    return battle && battle->GameStatus == GameStatus::Playing && battle->CanRevive() &&
           battle->BattleType != BattleType::Rank && !ForceDie && battles.OnBattleData.ReviveCount == 0 &&
           Player().ChapterIndex >= SettingNumber(FirstRevivalChapter);
}

void Hero::Resurgence(int ratio, bool isAdRevive) {
    // Only this kind of revival is counted; one by a buff or a pet leaves the offer open.
    if (isAdRevive) ++BattleServices::Instance().OnBattleData.ReviveCount;
    AudioServices::Instance().Play2DSound(ReviveSound);
    if (CurState == BattleState::Dead) Animation().Play(Animation().ReLife); // who was saved in time has not fallen
    Restore(ratio);
    IsActive = true;
    TrackCustom::ReportGameReviveTrack();
}

void Hero::ResurgenceOverAction() {
    if (IsMyHero) BattleServices::Instance().ResumeFlow();
    Idle();
}

// Healing.

void Hero::Restore(int ratio) {
    AudioServices::Instance().Play2DSound(RestoreSound);
    const double most = Propertity().HP().MaxVal;
    Recover(std::min(CurHP() + most * ratio / 100, most));
}

double Hero::Recover(double value) {
    const double amount = RoleBase::Recover(value);
    // When the base class reports that nothing was healed, neither the bar nor the particle shows
    // anything.
    if (amount <= 0) return amount;
    _hpSlider->Restore(amount);
    const Ref<CustomEffect> effect = ParticleService::Instance().ShowParticle(
        RecoverVFX, AssetsBundles::ComEffect, RotatePoint->Position(), Vec3(0), nullptr, true, true);
    // There may be no effect to show; one that is shown goes back after half a second.
    if (effect) effect->StartDelayRecycle(0.5f);
    return amount;
}

// His bar.

void Hero::InitHp() {
    // The bar needs its maximum before RefreshHp gives it the present HP.
    _hpSlider->Init(Propertity().HP().MaxVal, 1);
    RefreshHp();
}

// Rounded up, so that 0.3 HP still shows as 1 and the bar reads 0 only when he has nothing left.
void Hero::RefreshHp() { _hpSlider->SetHp(static_cast<std::int64_t>(std::ceil(CurHP()))); }
void Hero::RefreshHpSlider(std::int64_t value, std::int64_t max) { _hpSlider->SetHp(value, max); }
void Hero::ShowState(DamageState state) { _hpSlider->ShowText(state); }

} // namespace Morvell
