#pragma once
// Effects that change attributes, heal and protect. `type` is an attribute id (PropertityServices.h).

#include "game/battle/effects/EffectBases.h"

namespace Morvell::Effects {

/// Adds `value` for each count, for the rest of the battle.
class AddElementPropertity : public ChangePropertity {
public:
    void RebackTriEffects(int count, int type, int value) override { TriggerEffects(count, type, value); }

private:
    void TriggerEffect(int type, int value) override;
};

using AddBattlePropertity = AddElementPropertity;

/// Multiplies by `value` per cent.
class AddPropertityMul : public AddElementPropertity {
    void TriggerEffect(int type, int value) override;
};

/// With a suit of gear: adds its attack (`value` 1), its critical chance (2), or else `value`.
class AddPropertityWithServer : public ChangePropertity {
    void TriggerEffect(int type, int value) override;
};

/// Heals `value`; a negative one is per cent of his maximum.
class RecoverEffect : public Once<ChangePropertity> {
    void TriggerEffect(int type, int value) override;
};

/// Adds `value` when the condition passes and takes it back when it fails; not when the buff ends.
class AddPropertityRefund : public Once<ChangePropertity> {
    void TriggerEffect(int type, int value) override { Switch(true, type, value); }
    void TriggerFailure(int type, int value) override { Switch(false, type, -value); }
    void ResetData() override { _isTri = false; }
    void Switch(bool isOn, int type, int change);
    bool _isTri = false;
};

/// Takes `value` for each stack from any carrier with attributes, and gives it back when the stack runs out.
class SubPropertityRefund : public ChangePropertity {
public:
    void TriggerFailureActon(int count, int type, int value) override;
    void RebackTriEffects(int count, int type, int value) override { TriggerEffects(count, type, value); }

protected:
    void TriggerEffect(int type, int value) override { Change(type, -value); }
    virtual void SubValueData(PropertityData& data, int type, int value);

private:
    void Change(int type, int value);
};

/// The same, but it gives: `value` joins the attribute's flat addition.
class AddAddValuePropertity : public SubPropertityRefund {
    void SubValueData(PropertityData& data, int type, int value) override;
};

/// The hero goes on with 1 HP and is invincible until the buff ends; once for each count.
class LockHp : public ChangePropertity {
    void TriggerEffect(int type, int value) override;
    void RebackTriEffects(int count, int, int) override { _curTriggerCount = count; }
    void ResetData() override;
    bool _hasLocked = false;
};

/// Sets the shield `type` (a PropertityType) to `value` per cent of his maximum HP. A failure ends all but a Shield.
class AddShield : public Once<ChangePropertity> {
    void TriggerEffect(int type, int value) override;
    void TriggerFailure(int type, int value) override;
};

/// Nothing hurts the hero until the buff ends.
class Invincible : public HeroSourceEffect {
    void TriggerEffect(int type, int value) override;
    void ResetData() override;
    virtual void SetData(PropertityData& data, bool isOn);
    Ref<Hero> _protected;
};

/// He dodges everything until the buff ends.
class ForceInvincible : public Invincible {
    void SetData(PropertityData& data, bool isOn) override;
};

/// He stands up again with `value` per cent of his HP.
class ResurgenceHero : public HeroSourceEffect {
    void TriggerEffect(int type, int value) override;
};

} // namespace Morvell::Effects
