#pragma once
// One thing that a buff does. An effect holds no numbers: its buff hands it `type` and `value` from the row (EffectType
// and EffectValue; each class says what they mean) and its count. Where a source or target is missing it does nothing.

#include "game/battle/buffs/BuffSource.h"

#include <memory>

namespace Morvell::Effects {

class BuffEffect {
public:
    virtual ~BuffEffect() = default;

    /// Each time the buff is applied.
    virtual void SetTarget(IEffectOwner* source, GobjBase* target);
    /// Right after it, with the rounds that the buff will last.
    virtual void SetContextData(int /*type*/, int /*timer*/) {}

    /// The buff fires: TriggerEffect, `count` times.
    virtual void TriggerEffects(int count, int type, int value);
    /// Its condition failed, or `count` of its stacks ran out: TriggerFailure, `count` times. Only for a first effect.
    virtual void TriggerFailureActon(int count, int type, int value);
    /// Each round that a RoundBuff goes on.
    virtual void RefreshEffect(int /*type*/, int /*value*/) {}
    /// A saved battle goes on: applies again what lasts.
    virtual void RebackTriEffects(int /*count*/, int /*type*/, int /*value*/) {}
    /// The same for a RoundBuff, with the rounds that its last stack has left.
    virtual void RebackRounds(int /*type*/, int /*rounds*/) {}
    /// The buff ends: the effect is as new afterwards.
    virtual void ResetData() {}

protected:
    virtual void TriggerEffect(int type, int value) = 0;
    virtual void TriggerFailure(int /*type*/, int /*value*/) {}

    /// The target when it is a T.
    template <class T> T* TargetAs() const { return dynamic_cast<T*>(Target.Get()); }
    /// A value of a row as a factor.
    static float PerCent(int value) { return static_cast<float>(value) / 100; }
    /// True `chance` times in a hundred.
    static bool Roll(int chance);

    BuffSource Source;
    Ref<GobjBase> Target; ///< the carrier, or the monster that a buff of the board fires on
};

/// A new effect for a row of EffectConfig; none when there is no such row or its kind has no class.
std::unique_ptr<BuffEffect> GetBuffEffect(int id);

} // namespace Morvell::Effects
