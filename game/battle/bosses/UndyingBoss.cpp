/*
 * Ties the effects of a boss to the stages of its life: birth, standing, teleport and recycling.
 * The names come from the constructor; OnInit passes those of the attack on to the ActionHandler,
 * and the other methods play theirs at their stage. Only the standing effect is held, in eft_keep,
 * from the end of the birth until Recycle.
 */
#include "game/battle/bosses/UndyingBoss.h"

#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ParticleService.h"

namespace Morvell {

void UndyingBoss::OnInit() {
    Boss::OnInit();
    ActionHandler->AttackEffect = _effects.Attack;
    ActionHandler->HeroHitEffect = _effects.HeroHit;
    // The same end effect is passed twice, next to the beam itself.
    ActionHandler->LineAtkData.Init(_effects.BeamEnd, _effects.BeamEnd, _effects.Beam);
}

// At its grid point: when its birth begins, the object is still parked out of sight.
void UndyingBoss::Show(const char* effect) const {
    if (*effect) MonsterServices::Instance().PlayEffect(effect, GetPosition());
}

void UndyingBoss::OnStartBron() {
    Boss::OnStartBron();
    Show(_effects.Birth);
}

void UndyingBoss::OnBronEnd() {
    Boss::OnBronEnd();
    PlayKeepEffect();
}

void UndyingBoss::PlayKeepEffect() {
    // A second call while the effect runs changes nothing, so there are never two loops on one
    // boss.
    if (eft_keep || !*_effects.Keep) return;
    eft_keep = ParticleService::Instance().ShowParticle(_effects.Keep, AssetsBundles::MonsterEffects, Position(),
                                                        Vec3(0), VFXRoot, true);
}

void UndyingBoss::OnTransferStart() {
    // Uses the place where the object is now, not its grid point as Show does.
    if (*_effects.Leave) MonsterServices::Instance().PlayEffect(_effects.Leave, Position());
}

void UndyingBoss::OnTransferEnd() {
    Boss::OnTransferEnd();
    Show(_effects.Come);
}

void UndyingBoss::Recycle() {
    // The member is emptied as well, so that a reused boss starts a new loop after its next birth.
    ParticleService::Instance().RecycleLoop(std::exchange(eft_keep, nullptr));
    Boss::Recycle();
}

} // namespace Morvell
