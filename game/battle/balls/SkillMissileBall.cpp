/*
 * Steers a missile to a monster without the help of contacts. Shot picks a target and a first
 * direction; each StepUpdate then turns CurDir further towards the target, sets the velocity and
 * tests the distance itself. HitAction recycles the missile once Hurt has succeeded. A lost target
 * is replaced in flight, and with none to be found the missile is recycled.
 */
#include "game/battle/balls/SkillMissileBall.h"

#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "game/app/Define.h"
#include "game/battle/balls/BallLook.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"

#include <glm/geometric.hpp>

#include <algorithm>

namespace Morvell {

namespace {
constexpr float BurstReach = 0.3f;

/// +1 a little more often than -1.
float RandomSwing() {
    const float factor = Random::Range(0.f, 3.f);
    // A factor of 2 with a draw of 30 gives 60 and so +1; a factor of 1 with the same draw gives
    // -1.
    return factor * static_cast<float>(Random::Range(0, 100)) > 50 ? 1.f : -1.f;
}
} // namespace

void SkillMissileBall::Init(Ref<SceneObject> object, const BallConfig& config) {
    BallBase::Init(std::move(object), config);
    Speed = BallServices::NormalSpeed;
}

void SkillMissileBall::Shot(Vec2 dir, Hero* owner) {
    IsActive = true;
    OwnerRole = owner;
    _timer = 0;
    SetSleep(false);
    FindTarget();
    // A swing of (1, -1) with the target along (0, 1) gives (1, -2). A direction passed in
    // replaces this.
    if (HasTarget()) CurDir = Vec2{RandomSwing(), RandomSwing()} - DirToTarget();
    if (dir != Vec2(0)) CurDir = dir;
    _look->Face(CurDir);
}

bool SkillMissileBall::HasTarget() const { return CurHitRole && CurHitRole->IsActive; }

void SkillMissileBall::FindTarget() {
    CurHitRole = MonsterServices::Instance().GetLowertHpMonsterOutSlef();
    // A new target starts with no steering, so the missile curves towards it instead of snapping
    // round.
    _steering = 0;
}

Vec2 SkillMissileBall::DirToTarget() const { return Normalized(CurHitRole->Position() - Position()); }

void SkillMissileBall::StepUpdate() {
    if (IsSleep) return;
    if (!HasTarget()) FindTarget();
    const float seconds = Time::FixedDelta * Define::GameScacle;
    if (!HasTarget() || (_timer += seconds) > LongestFlight) return ForceRecycle();

    // CurDir keeps no length of its own, so the missile slows down in its turns.
    _steering = std::min(_steering + Time::FixedDelta, 1.f);
    // At a steering of 0.5, (1, 0) with the target along (0, 1) becomes (0.5, 0.5), only about
    // 0.71 long.
    CurDir += (DirToTarget() - CurDir) * _steering;
    _body->SetVelocity(CurDir * Speed * Define::GameScacle);
    _look->Face(CurDir);
    // Measures from where this step will take it, so that it bursts on arrival and doesn't fly
    // past first.
    const Vec2 next = Vec2(Position()) + CurDir * Speed * seconds, target = CurHitRole->Position();
    if (glm::distance(next, target) < BurstReach) HitAction(*CurHitRole, target);
}

void SkillMissileBall::HitAction(Monster& monster, Vec2 point) {
    const Ref<BallBase> thisFlight = this; // what the hit sets off may pool it and launch it anew
    OwnerRole->SetTarget(&monster);
    if (!monster.Hurt(this, GetATKMul())) return; // it tries again in its next step
    TriggerEffects();
    PlayHitEffect(point);
    if (thisFlight) ForceRecycle();
}

} // namespace Morvell
