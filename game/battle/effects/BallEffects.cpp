/*
 * Makes extra balls, hands balls to a hero, and changes the strength, direction and element
 * bonuses of balls. Extra balls go through LaunchExtraBall, which takes one from the pool and
 * sends it off for its owner; balls that a hero is to keep go through GiveBalls, and random ones
 * may be listed with their skill by ListSkillOf. Bonuses that outlive one ball are kept in
 * BattleServices and BallServices, and MissileShotAddition, raised by ElementMaste, is read again
 * by ShotObj and CreateBall.
 */
#include "game/battle/effects/BallEffects.h"

#include "engine/base/Random.h"
#include "game/app/helpers/RandomHelper.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/elements/ElementEffectServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/battle/offers/SkillElements.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"

#include <glm/trigonometric.hpp>

#include <algorithm>
#include <cmath>

namespace Morvell::Effects {
namespace {

constexpr int AnyBall = -1;

// Each call with -1 draws anew, so a caller that needs the same ball twice must keep the id.
int BallIdOf(int type) { return type == AnyBall ? BallServices::GetRandomBallId() : type; }

int SkillOfBall(int id) {
    const BallConfig* ball = ConfigService::Get<BallConfig>(id);
    return ball ? ball->SkillId : 0;
}

/// Straight up, turned against the clock.
Vec2 TurnedUp(float degrees) { return {-std::sin(glm::radians(degrees)), std::cos(glm::radians(degrees))}; }

int RandomCopyAngle() {
    return RandomHelper::RandomNumber(ElementEffectServices::HalfCopyBallAngle, ElementEffectServices::CopyBallAngel);
}

/// A ball that starts in mid-board.
BallBase* LaunchExtraBall(int id, Hero* owner, Vec3 from, Vec2 dir) {
    BallBase* ball = BallServices::Instance().GetBallFromPool(id);
    BallServices::Instance().SetBallDir(ball, owner, Vec3(from.x, from.y, 0), dir);
    return ball;
}

void GiveBalls(Hero& hero, int id, int count) {
    BallServices::AddBall(&hero, id, count);
    if (hero.IsNotInFighting()) hero.ShotBallAttack->ShowCurHaveBallCount();
}

/// As taken. It does not give the ball once more.
void ListSkillOf(int ballId, Hero& hero) {
    if (&hero != HeroServices::Instance().MyHero()) return;
    BattleSkillServices::Instance().SelectSkill(std::vector{SkillOfBall(ballId)}, &hero, false);
    CountForElement(SkillOfBall(ballId), hero);
}

BallBase* BallOf(const BuffSource& source) { return source.Get() ? source.Get()->OwnerBall() : nullptr; }

} // namespace

void CopyBall::TriggerEffects(int count, int type, int value) {
    // TrySplit is asked once for the whole batch, not for each copy.
    if (!_target || !_target->TrySplit()) return;
    _side = Roll(50) ? 1 : -1;
    for (int i = 0; i < count; ++i) {
        // The side changes once, halfway: of 5 copies the first 2 go to one side and the other 3
        // to the opposite one. The lower limit of 1 keeps a single copy on the side that was
        // rolled.
        if (i == std::max(1, count / 2)) _side = -_side;
        TriggerEffect(type == 0 ? _target->Config->Id : type, value);
    }
}

void CopyBall::TriggerEffect(int type, int) {
    const Vec2 dir = TurnedUp(_side * static_cast<float>(RandomCopyAngle()));
    // The limit is set on the copy, not on the ball it came from, so that copies can't go on
    // multiplying.
    LaunchExtraBall(type, _target->OwnerRole, _target->Position(), dir)->ForceSplitLimit();
}

void ShotObj::TriggerEffects(int count, int type, int value) {
    // The bonus is added once for each firing and is not multiplied: with a bonus of 2, a count of
    // 3 and a `value` of 2, 2 + 3 * 2 = 8 balls start.
    BuffEffect::TriggerEffects(BattleServices::Instance().MissileShotAddition + count * value, type, value);
}

void ShotObj::TriggerEffect(int type, int) {
    if (_target && _target->IsActive) {
        LaunchExtraBall(type, _target->OwnerRole, _target->Position(), Vec2(0));
        return;
    }
    Hero* hero = TargetAs<Hero>();
    const BallBase* last = hero ? hero->OwnerBall() : nullptr;
    // Without an active target ball the hero's ball gives the starting point, unless it lies to
    // the left of the board's edge. The direction is then random over the full circle.
    if (last && last->Position().x >= MapServices::Instance().LeftBottom.x)
        LaunchExtraBall(type, hero, last->Position(), TurnedUp(Random::Range(0.0f, 360.0f)));
}

void ForceRecycle::TriggerEffect(int, int) {
    if (Target) Target->ForceRecycle();
}

void AddBall::TriggerEffect(int type, int value) {
    Hero* hero = Source.Hero();
    if (!hero) return;
    // Drawn once, so that the skill that is listed belongs to the balls that are given.
    const int id = BallIdOf(type);
    if (type == AnyBall) ListSkillOf(id, *hero);
    GiveBalls(*hero, id, value);
}

void AddBallToSelectSkill::TriggerEffect(int type, int value) {
    Hero* hero = Source.Hero();
    const BattleBase* battle = BattleServices::Instance().CurrentBattle;
    // Without a current battle this is false and the balls are given as usual.
    const bool isBeingRebuilt = battle && battle->isRestore && battle->CurrentFlow == FlowType::BornPlayer;
    if (!hero || isBeingRebuilt) return;
    const int id = BallIdOf(type);
    // One entry for each ball: a `value` of 3 lists the same skill three times.
    for (int i = 0; i < value; ++i) ListSkillOf(id, *hero);
    GiveBalls(*hero, id, value);
}

void ChangeBall::TriggerEffect(int type, int value) {
    if (_source) BallServices::ChangeBall(_source.Get(), BallIdOf(type), value);
}

void CreateBall::TriggerEffect(int type, int value) {
    if (!_source || !_source->IsInAttacking || type == 0) return;
    // BallIdOf has already replaced -1, so any other negative id means the ball with the positive
    // one: -12 gives 12.
    const int id = std::abs(BallIdOf(type));
    const bool isMissile = id == BallServices::MissileBallId;
    // Without a target the other balls start at the hero too.
    const Vec3 from = !isMissile && _source->Target() ? _source->Target()->Position() : _source->Position();
    if (isMissile) value += BattleServices::Instance().MissileShotAddition;
    for (int i = 0; i < value; ++i) {
        // The first draw is used as a plain factor and not as an angle. It stretches the sideways
        // part alone, which makes the paths flat: a factor of 20 and an angle of 30 degrees turn
        // (-0.5, 0.87) into about (-10, 0.87) or (10, 0.87).
        const auto stretch = static_cast<float>(RandomCopyAngle());
        const Vec2 dir = TurnedUp(static_cast<float>(RandomCopyAngle()));
        LaunchExtraBall(id, _source.Get(), from, {dir.x * (Roll(50) ? stretch : -stretch), dir.y});
    }
}

void AddElementBallSkill::TriggerEffect(int type, int) {
    if (_source && type == AnyBall)
        BattleSkillServices::Instance().SelectSkill(std::vector{SkillOfBall(BallIdOf(type))}, _source.Get(), false);
}

void ChangeBallATKMul::TriggerEffect(int, int value) {
    // Bonuses add up and don't multiply: two firings of 50 raise AtkMul by 1.0 in all.
    if (BallBase* ball = _source ? _source->OwnerBall() : nullptr) ball->AtkMul += PerCent(value);
}

void ChangeBallAtk::TriggerEffect(int, int value) {
    if (_target) _target->AtkMul += PerCent(value);
}

void ChangeBallDir::TriggerEffect(int, int value) {
    const auto most = static_cast<float>(value);
    // A `value` of 15 turns the ball by something between -15 and 15 degrees; a negative amount
    // turns it with the clock.
    if (BallBase* ball = BallOf(Source)) ball->ChangeDir(Random::Range(-most, most));
}

void ChangeBallShotAngle::TriggerEffect(int, int value) {
    if (BallBase* ball = BallOf(Source)) ball->ChangeDir(static_cast<float>(value));
}

void AddElementBallHitCount::TriggerEffect(int, int value) {
    BallServices::Instance().ChangeElementBallHitCount(value);
}

void AddForceTriEffectElementType::TriggerEffect(int type, int) {
    BallServices::Instance().AddForceTriEffectElementType(static_cast<ElementType>(type));
}

void ElementMaste::TriggerEffect(int type, int value) {
    BattleServices& battle = BattleServices::Instance();
    switch (static_cast<ElementType>(type)) {
    // Repeated mastery multiplies: 150 twice makes 1.5 * 1.5 = 2.25 times the chance. Missiles add
    // up instead, and of these cases only the laser needs a hero.
    case ElementType::Ice: battle.IceAddition *= PerCent(value); break;
    case ElementType::Thunder: battle.ThunderAddition *= PerCent(value); break;
    case ElementType::Missile: battle.MissileShotAddition += value; break;
    case ElementType::Laser:
        if (!_source) break;
        _source->ShotBallAttack->SetElementMaster(ElementType::Laser);
        BallServices::LevelUpBall(_source.Get(), ElementType::Laser);
        break;
    default: break;
    }
}

} // namespace Morvell::Effects
