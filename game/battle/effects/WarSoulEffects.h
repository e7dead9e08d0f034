#pragma once
// The effects of war souls' skills. Their numbers are the Values of a row of WarSpiritSkillConfig: unless said
// otherwise that of the skill in use, without which they do nothing. Their hits are never critical.

#include "game/battle/aim/DirIndicator.h"
#include "game/battle/effects/EffectBases.h"

#include <array>

namespace Morvell {
class PoisonJar;
struct WarSpiritSkillConfig;
} // namespace Morvell

namespace Morvell::Effects {

/// The soul that was used first can be used again.
class RemoveUsedWarSoulSkill : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// Hits the carrier with Values[`value`]. A `type` names the soul whose skill counts, and makes the hit poison.
class WarSoulDamage : public Once<RoleEffect> {
    void TriggerEffect(int type, int value) override;
};

/// Hits the carrier with Values[0] of the element `type`, and finishes it with a chance of Values[1].
class WarSoulSecKillDamage : public Once<RoleEffect> {
    void TriggerEffect(int type, int value) override;
};

/// Hits the carrier with Values[0]; all of its kind lose Values[1] / ValuesRatio[1] per cent of their maximum HP.
class WarSoulSMaxDamage : public Once<RoleEffect> {
    void TriggerEffect(int type, int value) override;
};

/// Heals Values[0] per cent, by the healing soul's skill.
class WarSoulRecover : public Once<ChangePropertity> {
    void TriggerEffect(int type, int value) override;
};

/// Adds Values[`value`] to the attribute `type` until the stack runs out.
class WarSoulSubPropertityRefund : public ChangePropertity {
    void TriggerEffect(int type, int value) override;
    void TriggerFailureActon(int count, int type, int value) override;
    void RebackTriEffects(int count, int type, int value) override { TriggerEffects(count, type, value); }
    void ResetData() override;
    void SubValueData(int type, int value);
    const WarSpiritSkillConfig* _config = nullptr; ///< by which it has added
};

/// A shield of Values[0] per cent of his maximum HP, until it fails. With no skill in use that of the soul `value`.
class WarSoulShield : public HeroSourceEffect {
    void TriggerEffect(int type, int value) override;
    void TriggerFailure(int type, int value) override;
};

/// Lends Values[0] plain balls and Values[1] of one of his others until it fails. `type` is the soul.
class WarSoulAddTempBall : public HeroSourceEffect {
    void TriggerEffect(int type, int value) override;
    void TriggerFailureActon(int, int type, int value) override { TriggerFailure(type, value); }
    void TriggerFailure(int type, int value) override;
    void RebackTriEffects(int, int, int) override { _canRemoveBall = true; }
    void Lend(int id, int num);
    bool _canRemoveBall = false;
};

/// The plain balls of the next volley have two shadows of id `type`, and so has the line of the aim.
class ShadowShot : public HeroSourceEffect, public RefTarget {
    void SetTarget(IEffectOwner* source, GobjBase* target) override;
    void TriggerEffect(int type, int value) override;
    void TriggerFailure(int, int) override { ResetData(); }
    void ResetData() override;
    void OnAim(bool isShown);
    void OnRelease(bool) { OnAim(false); }
    std::array<std::unique_ptr<DirIndicator>, 2> _lines; ///< left and right
};

/// A poison jar stands in the cell that the player has chosen, until it fails.
class CreateMonster : public HeroSourceEffect {
    void TriggerEffect(int type, int value) override;
    void TriggerFailure(int type, int value) override;
    void ResetData() override;
    Ref<PoisonJar> _createMonster;
};

/// The hero's own units act.
class TriHeroOwnerMonsterSkill : public HeroSourceEffect {
    void TriggerEffect(int type, int value) override;
};

} // namespace Morvell::Effects
