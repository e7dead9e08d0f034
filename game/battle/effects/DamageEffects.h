#pragma once
// Effects that hurt, kill and hold monsters. Unless said otherwise `type` is the element, and `value` a multiple of the
// hero's attack.

#include "game/battle/effects/EffectBases.h"

namespace Morvell::Effects {

/// As if the hero's damage had felled it.
void KillOutright(Monster& monster, Hero* hero);

/// `count` hits on the carrier, for as long as it lives.
class Damage : public RoleEffect {
protected:
    void TriggerEffects(int count, int type, int value) override;
    void TriggerEffect(int type, int value) override;
};

/// The same, and the monster counts as burning, or as poisoned, while the buff lasts.
class Burn : public Damage {
    void SetContextData(int type, int timer) override;
    void RebackRounds(int type, int rounds) override;
};

/// A hit whose strength depends on where the ball that gave the buff has struck, not on what has strengthened the ball.
class BallDamage : public Damage {
    void SetTarget(IEffectOwner* source, GobjBase* target) override;
    void TriggerEffect(int type, int value) override;
    virtual int Multiplier(const BallBase& ball, const Monster& monster, int value) const = 0;
    Ref<BallBase> _ball;
};

/// `value` from behind, else 1.
class Backstab : public BallDamage {
    int Multiplier(const BallBase& ball, const Monster& monster, int value) const override;
};

/// From 2 in the top row to 8 in the attack row.
class Closest : public BallDamage {
    int Multiplier(const BallBase& ball, const Monster& monster, int value) const override;
};

/// From 2 in the attack row to 8 in the top row.
class Farthest : public BallDamage {
    int Multiplier(const BallBase& ball, const Monster& monster, int value) const override;
};

/// The carrier dies, unless it is a boss; it counts as no kill and drops nothing.
class MonsterDie : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// Kills the carrier. A boss, and anybody when the condition fails, takes a hit instead.
class SecKill : public BuffEffect {
    void TriggerEffect(int type, int value) override;
    void TriggerFailure(int type, int value) override;
};

/// `type` 1: each monster about to attack misses its turn with a chance of `value`. 2, 3: the carrier is frozen, or
/// numb, for `value` rounds.
class StopBehavior : public BuffEffect {
public:
    static constexpr int FrozenBuffId = 1101; ///< rounds granted to this buff count for every freeze

private:
    enum : int { Disarm = 1, Freeze, Numb };
    void TriggerEffect(int type, int value) override;
    void RebackRounds(int type, int rounds) override;
};

/// The hero who carries it loses `value` per cent of his maximum HP, whatever protects him.
class ForceHurt : public Once<BuffEffect> {
    void TriggerEffect(int type, int value) override;
};

/// Every monster takes |`value`| per cent of the hero's attack; twice that after five kills in the round. With a
/// negative value ordinary monsters that are down to a tenth are killed.
class HurtMonster : public Once<RoleEffect> {
    void TriggerEffect(int type, int value) override;
};

/// The nearest monster takes the damage that the hero took; with `value` above 1 those round it take a quarter.
class BackHeroBeDamage : public BuffEffect {
    void TriggerEffect(int type, int value) override;
    virtual void OnFelled(Hero& /*hero*/, int /*value*/) {}
};

/// The same, and each monster that falls to it heals him by one `value`th of his maximum.
class BackHeroBeDamageRecover : public BackHeroBeDamage {
    void OnFelled(Hero& hero, int value) override;
};

/// A hit of fire: `type` times the attack when the condition passes, `value` times when it fails.
class FireDamage : public BuffEffect {
    void TriggerEffect(int type, int) override { Hurt(type); }
    void TriggerFailure(int, int value) override { Hurt(value); }
    void Hurt(int mul);
};

/// Each buff of the board fires on the monster that stands on it.
class FireFloor : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// The carrier slides back up its column as far as it is free.
class PushMonster : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// The hit that he is dealing grows by `value` per cent: for each of frozen and burning (`type` 1), for each of
/// poisoned and numb (2), or else once.
class DamageAddition : public HeroSourceEffect {
    void TriggerEffect(int type, int value) override;
};

} // namespace Morvell::Effects
