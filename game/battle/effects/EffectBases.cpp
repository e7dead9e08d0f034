/*
 * Works out, while a buff is being bound, which hero, monster or ball its effect serves or
 * strikes; BuffEffect::SetTarget has to run first, since Source and TargetAs are read after it,
 * and a cached reference stays null when the role doesn't fit.
 */
#include "game/battle/effects/EffectBases.h"

#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/monsters/Monster.h"
#include "game/pets/battle/PetBase.h"

#include <cstdlib>
#include <utility>

namespace Morvell::Effects {

Hero* HeroOrMaster(GobjBase* role) {
    if (auto* hero = dynamic_cast<Hero*>(role)) return hero;
    auto* pet = dynamic_cast<PetBase*>(role);
    return pet ? pet->ElementEffectOwer() : nullptr;
}

void BallTargetEffect::SetTarget(IEffectOwner* source, GobjBase* target) {
    BuffEffect::SetTarget(source, target);
    _target = TargetAs<BallBase>();
    if (!_target && source) _target = source->OwnerBall();
}

void HeroSourceEffect::SetTarget(IEffectOwner* source, GobjBase* target) {
    BuffEffect::SetTarget(source, target);
    _source = HeroOrMaster(dynamic_cast<GobjBase*>(source));
}

void RoleEffect::SetTarget(IEffectOwner* source, GobjBase* target) {
    BuffEffect::SetTarget(source, target);
    _source = Source.Hero() ? Source.Hero() : HeroServices::Instance().MyHero();
    _target = TargetAs<Monster>();
}

void ChangePropertity::SetTarget(IEffectOwner* source, GobjBase* target) {
    BuffEffect::SetTarget(source, target);
    _hero = HeroOrMaster(target);
}

void ChangePropertity::TriggerEffects(int count, int type, int value) {
    // With 2 already applied and a count of 5, value goes in 3 times over, and exchange notes the
    // 5. An equal or lower count changes nothing.
    if (count > _curTriggerCount) TriggerEffect(type, value * (count - std::exchange(_curTriggerCount, count)));
}

void ChangePropertity::AfterChange(int type) const {
    // The sign is ignored, so a type of -Hp redraws the bar too.
    if (_hero && std::abs(type) == AttrId::Hp) _hero->InitHp();
}

} // namespace Morvell::Effects
