/*
 * Takes a snapshot of one firing and applies it later. The constructor copies what it needs from
 * the owner and picks the targets; Effect, run when the visual is due, hands out buffs and then
 * damage. In between, owner and targets may vanish, so both are held as references that are tested
 * again before use.
 */
#include "game/battle/elements/ElementHit.h"

#include "game/app/helpers/ListHelper.h"
#include "game/app/sound/AudioServices.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/elements/ElementEffectServices.h"
#include "game/battle/elements/Finders.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/config/rows/BuffRows.h"
#include "game/pets/battle/PetBase.h"

#include <algorithm>
#include <cmath>

namespace Morvell {

namespace {
constexpr int PetChainEffect = 3008, LongerPetChainBuff = 500613;
}

ElementHit::ElementHit(const ElementEffectConfig& config, IEffectOwner& owner)
    : Config(&config), Hero(owner.ElementEffectOwer()), Origin(owner.Target()), _owner(&owner) {
    BallBase* ball = owner.OwnerBall();
    const auto* pet = dynamic_cast<PetBase*>(&owner);
    _hasBall = ball != nullptr;
    // Multipliers and start position are copied now, because the ball or pet may be gone when the
    // hit lands.
    if (ball) BallMul = ball->AtkMul;
    if (pet) PetMul = pet->AtkMul;
    if (const Ref<SceneObject> start = owner.EffectPos()) StartPos = start->Position();
    if (config.FindType != EffectFindType::Self) {
        ChooseTargets();
        return;
    }
    // A pet's Self effect goes to its hero, otherwise to the ball. With neither, Self stays empty
    // and nobody is buffed.
    Self = pet ? static_cast<GobjBase*>(Hero.Get()) : ball;
    if (Self) EffectPos = Self->Position();
}

void ElementHit::ChooseTargets() {
    auto [found, effectPos] = FindTargets(Config->FindType, Origin.Get());
    // Extra targets add up: a row with 3 and an addition of 2 allows 5, and the pet chain with its
    // buff 6.
    int count = Config->Targets + ElementEffectServices::Instance().GetTargetAddition(Config->Id).value_or(0);
    if (Config->Id == PetChainEffect && Hero && Hero->MyBuffState().HaveBuff(LongerPetChainBuff)) ++count;
    // Chance thins the list only when there are too many; otherwise the finder's order stays.
    if (std::ssize(found) > count) found = ListHelper::ListRandom(std::move(found), count);
    if (!found.empty()) {
        constexpr int keepsOrigin = 1, aimsHero = 2;
        // The origin replaces the first target instead of joining the list, so the count holds. It
        // must be active and not yet among those found.
        if (Config->SetTarget == keepsOrigin && Origin && Origin->IsActive && !std::ranges::count(found, Origin.Get()))
            found.front() = Origin.Get();
        if (auto* first = dynamic_cast<Monster*>(found.front()); first && Hero && Config->SetTarget == aimsHero)
            Hero->SetTarget(first);
    }
    Targets.assign(found.begin(), found.end());
    EffectPos = effectPos;
}

void ElementHit::Effect() const {
    if (!Hero) return;
    if (Self) AddBuff(*Self);
    for (const Ref<CellBase>& target : Targets) {
        if (target && target->IsActive) AddBuff(*target);
        // Tested again after the buffs, so a target that they made inactive isn't hurt.
        if (target && target->IsActive) Hurt(*target);
    }
    if (Config->TriSound != 0) AudioServices::Instance().Play2DSound(Config->TriSound);
    Hero->TriHeroOwnedBuff(EffectTriType::SKillComplete);
}

void ElementHit::AddBuff(GobjBase& target) const {
    auto* carrier = dynamic_cast<IBuffState*>(&target);
    if (!carrier) return;
    // The owner gives the buff while it still exists; the hero stands in for one that is gone, and
    // for Self.
    for (const int id : Config->Infliction)
        carrier->MyBuffState().AddBuff(id, _owner && !Self ? _owner.Get() : Hero.Get());
}

void ElementHit::Hurt(CellBase& target) const {
    constexpr float none = 1e-6f;
    const float mul = std::abs(Config->ATKMul);
    // A multiplier of about 0 marks an effect that only gives buffs.
    if (mul < none) return;
    // Monsters take the absolute multiplier, scaled by ball or pet. Other cells take it unscaled
    // and only if it is positive: -1.5 hurts monsters at 1.5 and spares the rest.
    if (dynamic_cast<Monster*>(&target))
        target.Hurt(Hero.Get(), Config->ElementType, mul * (_hasBall ? BallMul : PetMul), HitDir::None);
    else if (Config->ATKMul > 0) target.Hurt(Hero.Get(), Config->ElementType, mul, HitDir::None);
}

} // namespace Morvell
