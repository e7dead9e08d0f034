/*
 * Moves the ordinary ball through its phases. Shot starts Fly, in which bounces bend the direction
 * and hurt monsters. A landing trigger either makes it the first landed ball or starts Slide,
 * which leads to that ball, and Wait, after which it is recycled. StepUpdate drives the phases and
 * also ends flights that last too long, leave the screen or get stuck. The drill reuses all this
 * but meets monsters as triggers.
 */
#include "game/battle/balls/NormalBall.h"

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "game/app/Define.h"
#include "game/app/scene/Layers.h"
#include "game/app/sound/AudioServices.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/BattlePhysics.h"
#include "game/battle/board/Collider2D.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"

#include <glm/geometric.hpp>

namespace Morvell {

namespace {
constexpr int WallSound = 12015;
constexpr float ScreenCheckSeconds = 1, LevelCheckSeconds = 3;
constexpr float GatherReachSquared = 0.3f;
constexpr int StuckSteps = 6;
} // namespace

// Straight up, (0, 1), becomes (0.2, 1), and level to the right, (1, 0), becomes (1, 0.2), so the
// ball doesn't run to and fro on one line.
Vec2 NormalBall::NorSpeedDir(Vec2 dir) {
    constexpr float bend = 0.2f;
    if (dir.x < 0.1f && dir.y >= 1) dir.x = dir.x >= 0 ? bend : -bend;
    else if (dir.x >= 0.9f && dir.y < 0.1f) dir.y = dir.y >= 0 ? bend : -bend;
    return dir;
}

void NormalBall::Shot(Vec2 dir, Hero* owner) {
    _curCollisionCount = _allCollisionCount = _hittingSteps = 0;
    _curTime = _timer = _checkTime = 0;
    OwnerRole = owner;
    IsActive = true;
    SetSleep(false);
    // A ball launched after the speed-up flies at the raised speed from the start.
    Speed = BallServices::Instance().CurBallSpeed;
    CurDir = Normalized(dir);
    _phase = Phase::Fly;
    ApplyDir();
}

void NormalBall::StepUpdate() {
    switch (_phase) {
    case Phase::Fly: NorSpeed(); break;
    case Phase::Slide: MoveToFirst(); break;
    case Phase::Wait: WaitTime(); break;
    default: BallBase::StepUpdate();
    }
    // The phase is read again because the step above may have ended the flight.
    if (_phase == Phase::None) return; // in its pool, or the first landed ball
    CheckStuck();
    const float seconds = Time::FixedDelta * Define::GameScacle;
    if ((_timer += seconds) > LongestFlight) TryFly();
    if ((_checkTime += seconds) <= LevelCheckSeconds) return;
    _checkTime = 0;
    CheckHorVer();
}

void NormalBall::NorSpeed() {
    ApplyDir();
    // Counted in plain seconds, while the timers in StepUpdate run with the game's speed.
    if ((_checkInterval += Time::FixedDelta) <= ScreenCheckSeconds) return;
    _checkInterval = 0;
    CheckScreen();
}

void NormalBall::CheckScreen() {
    CheckHorVer();
    // CheckHorVer may have ended the flight, so IsActive is tested after it, here as in the
    // contact methods.
    if (!IsActive || IsOnScreen()) return;
    const MapServices& map = MapServices::Instance();
    const Vec3 at = Position();
    if (at.y < map.ScreenDown) LogError("飞下去了");
    else if (at.y > map.ScreenUp) LogError("冲上去了");
    else LogError("{}", at.x > map.RightUp.x ? "右边" : "左边");
    ForceRecycle();
}

void NormalBall::CheckStuck() {
    // Takes the monster hits that HitTarget has counted since the last step. One step without a
    // hit clears the row: hits of 1, 2, 1, 1, 1, 1 make six steps and a total of 7, and the ball
    // is recycled.
    const int hits = std::exchange(_curCollisionCount, 0);
    _allCollisionCount = hits ? _allCollisionCount + hits : 0;
    _hittingSteps = hits ? _hittingSteps + 1 : 0;
    if (_hittingSteps < StuckSteps) return;
    LogError("5帧一直在碰撞  总碰撞次数{}", _allCollisionCount);
    _hittingSteps = 0;
    ForceRecycle();
}

void NormalBall::BounceContact(const Contact& contact) {
    CheckHorVer();
    if (!IsActive) return;
    BallBase::BounceContact(contact);
    if (_phase != Phase::Fly) return; // the extra step has taken it out of the game
    CurDir = NorSpeedDir(CurDir);
    // The new velocity is set before the hit, because what the hit sets off may take the ball out
    // of play.
    ApplyDir();
    HitTarget(contact);
}

void NormalBall::HitTarget(const Contact& contact) {
    if (!contact.Other.HasTag(Tags::Monster)) {
        // Whatever lacks the monster tag sounds like a wall. A tagged collider without a known
        // monster gives neither sound nor hit.
        AudioServices::Instance().Play2DSound(WallSound);
    } else if (Monster* monster = MonsterServices::Instance().GetMonster(contact.Other.Object().HashCode())) {
        CurHitRole = monster;
        HitAction(*monster, contact.Point);
        ++_curCollisionCount;
    }
}

// ---- Landing

void NormalBall::TriggerEnterAction(const Contact& contact) {
    if (_phase != Phase::Fly) return;
    CheckHorVer();
    if (!IsActive) return;
    // Cleared at once, so that later bounces in this flight stop at their IsActive test.
    IsActive = false;
    const Vec2 at = Position();
    const BallBase* first = BallServices::Instance().FirstRecycleBall;
    if (!first) {
        Recycle();
        SetPos(Vec3(contact.Other.ClosestPoint(at), 0));
        return;
    }
    const Vec2 goal = first->Position();
    // Drops to the height of the first ball and then slides level: from (2, -5) with the first at
    // (-1, -5.2) it goes to (2, -5.2) and flies along (-1, 0).
    _body->Teleport({at.x, goal.y}); // its trail stays: it only turns a corner
    CurDir = Normalized({goal.x - at.x, 0});
    _phase = Phase::Slide;
    ApplyDir();
}

void NormalBall::MoveToFirst() {
    const BallServices& balls = BallServices::Instance();
    // With no ball to gather at, or when all are being sent home, the slide is cut short.
    if (balls.InForceRecycle || !balls.FirstRecycleBall) return ForceRecycle();
    const Vec3 goal = balls.FirstRecycleBall->Position(), way = goal - Position();
    // The limit is a squared distance, about 0.55 units; nearer than that the ball jumps onto the
    // goal.
    if (glm::dot(way, way) >= GatherReachSquared) return ApplyDir();
    _body->Teleport(goal);
    SetSleep(true);
    _phase = Phase::Wait;
}

void NormalBall::WaitTime() {
    if ((_curTime += Time::FixedDelta) > BallServices::BallWaitTime) ForceRecycle();
}

// ---- The drill

std::unique_ptr<BallBody> DrillBall::MakeBody() {
    using Constant::Layer;
    // Monsters are among the triggers instead of the solid layers, so they reach TriggerContact
    // and don't turn the ball.
    return std::make_unique<BallBody>(*this, MaskOf(Layer::Wall),
                                      MaskOf(Layer::Monster) | MaskOf(Layer::BottomWall) | MaskOf(Layer::CellObj));
}

void DrillBall::TriggerContact(const Contact& contact) {
    if (!contact.Other.HasTag(Tags::Monster)) return NormalBall::TriggerContact(contact);
    // Goes straight to the hit and past the landing code, which is for the other triggers.
    if (!IsSleep) HitTarget(contact);
}

void DrillBall::HitAction(Monster& monster, Vec2 point) {
    OwnerRole->SetTarget(&monster);
    // The result is not asked for: combo points and effects follow even when the hit is blocked.
    monster.Hurt(this, GetATKMul());
    HitSucces();
    OwnerRole->AddComboCount(this);
    PlayHitEffect(point);
    TriggerEffects();
}

} // namespace Morvell
