#pragma once
// The bases of the effects: they differ in whom they act for and on.

#include "game/battle/effects/BuffEffect.h"

namespace Morvell::Effects {

/// Acts once a firing, whatever the buff's count.
template <class Base> class Once : public Base {
public:
    void TriggerEffects(int /*count*/, int type, int value) override { this->TriggerEffect(type, value); }
};

/// Acts on the carrier when that is a ball, else on the ball that the source had when the buff was applied.
class BallTargetEffect : public BuffEffect {
public:
    void SetTarget(IEffectOwner* source, GobjBase* target) override;

protected:
    Ref<BallBase> _target;
};

/// Acts for the hero, when he or one of his pets gave the buff.
class HeroSourceEffect : public BuffEffect {
public:
    void SetTarget(IEffectOwner* source, GobjBase* target) override;

protected:
    Ref<Hero> _source;
};

/// Acts for the hero behind the source, or else for the player's, on the carrier when that is a monster.
class RoleEffect : public BuffEffect {
public:
    void SetTarget(IEffectOwner* source, GobjBase* target) override;

protected:
    Ref<Hero> _source;
    Ref<Monster> _target;
};

/// Changes the attributes of the hero who carries the buff, or whose pet does. Only the growth of the count is applied.
class ChangePropertity : public BuffEffect {
public:
    void SetTarget(IEffectOwner* source, GobjBase* target) override;
    void TriggerEffects(int count, int type, int value) override;
    void ResetData() override { _curTriggerCount = 0; }

protected:
    /// Redraws his bar when the attribute id is that of life.
    void AfterChange(int type) const;

    Ref<Hero> _hero;
    int _curTriggerCount = 0;
};

/// The hero himself, or the one whom a pet serves; none for anything else.
Hero* HeroOrMaster(GobjBase* role);

} // namespace Morvell::Effects
