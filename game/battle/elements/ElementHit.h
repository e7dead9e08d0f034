#pragma once
// One firing of an element effect: whom it found, and what it does to them when its visual says so. It may outlast its
// owner and its targets: a ball that has landed is stood in for by its hero, and who is gone is left out.

#include "game/battle/BattleInterfaces.h"

#include <vector>

namespace Morvell {

struct ElementEffectConfig;

struct ElementHit {
    /// Finds the targets.
    ElementHit(const ElementEffectConfig& config, IEffectOwner& owner);

    /// Buffs and damage for all targets, the sound, and the hero's buffs that follow a skill.
    void Effect() const;
    void AddBuff(GobjBase& target) const;
    void Hurt(CellBase& target) const;

    const ElementEffectConfig* Config;
    Ref<Morvell::Hero> Hero;
    Ref<Monster> Origin; ///< set it off; may be none
    std::vector<Ref<CellBase>> Targets;
    Ref<GobjBase> Self; ///< the only target of the shape Self: the ball, or a pet's hero
    Vec3 EffectPos{0};  ///< where its shape lies
    Vec3 StartPos{0};   ///< where its owner was
    float BallMul = 1, PetMul = 1;

private:
    void ChooseTargets();

    OwnerRef _owner;
    bool _hasBall = false;
};

} // namespace Morvell
