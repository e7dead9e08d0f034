#pragma once
// Effects that give, swap and fire other buffs, and set off element effects.

#include "game/battle/effects/EffectBases.h"

namespace Morvell::Effects {

/// The carrier gets the buff `value`; in place of a pet, its hero does. A ball gives it in its hero's name.
class AddBuff : public BuffEffect {
protected:
    void SetTarget(IEffectOwner* source, GobjBase* target) override;
    void TriggerEffect(int, int value) override { Give(value, Source.Get()); }
    void Give(int buffId, IEffectOwner* source) const;
};

/// The buff `value` when the condition passes, the buff `type` when it fails.
class AddPetBuffRandom : public AddBuff {
    void TriggerEffect(int type, int value) override;
    void TriggerFailure(int type, int value) override;
};

/// Swaps buffs by the row `value` of BuffTransferConfig: the carrier's (`type` 0), or else his hero's.
class BuffTransfer : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// The hero fires his buff `value`.
class TriBuff : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// The hero fires his buffs of the moment `value`.
class TriSomeTypeBuff : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// Lays the buff `value` on the cell of the monster that he is hitting, or else on that of the carrier.
class AddSceneBuff : public HeroSourceEffect {
    void TriggerEffect(int type, int value) override;
};

/// Does nothing: for a buff whose value alone is read.
class TriSceneBuff : public BuffEffect {
    void TriggerEffect(int, int) override {}
};

/// Does nothing either; no kind of effect builds it.
class ControlBuff : public BuffEffect {
    void TriggerEffect(int, int) override {}
};

/// Buffs of id `type` last `value` rounds longer.
class AddBuffEffectRound : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// The element effect `type` finds `value` more targets.
class AddThunderTarget : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// Sets off the element effect `value`. With `type` 0 it starts at the carrier, or else at a random monster.
class TriElementEffect : public RoleEffect {
    void TriggerEffect(int type, int value) override;
    virtual int Firings() { return 1; }
};

/// The same, but the hero's first buff of the moment OnEEffectTriggering may repeat it.
class SkillElementEffect : public TriElementEffect {
    int Firings() override;
};

/// The hero gets one of the two tides, by the toss of a coin.
class RandomTide : public RoleEffect {
    void TriggerEffect(int type, int value) override;
};

} // namespace Morvell::Effects
