/*
 * Lets a pet fire its own balls alongside the hero's volley. Events drive it: at ReadyShotBall it
 * walks to the hero, touch moves lean it into the aim, and StartShotingBall makes it shoot. Update
 * carries out the current action, a walk or a volley, and the end of the volley sends it home. The
 * number of balls is read from the saved battle record, while the count here runs down during the
 * volley.
 */
#include "game/pets/battle/PetShot.h"

#include "engine/base/Time.h"
#include "game/app/Define.h"
#include "game/app/framework/EventServices.h"
#include "game/battle/aim/IndicatorServices.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/pets/PetServices.h"
#include "game/pets/battle/PetBase.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include <cmath>

namespace Morvell {
namespace {

constexpr float PetShotInterval = 0.1f;
constexpr float PetMoveSpeed = 13; ///< to the hero in world units a second; back in whole ways a second
constexpr Color PetAimColor{0x23 / 255.f, 0x8E / 255.f, 0x23 / 255.f, 1};

int SavedBallCount() { return RestoreGameService::Instance().HeroSaveData.Value().BuffOtherData.PetShotBall; }

} // namespace

PetShot::PetShot(PetBase& owner) : PetSkill(owner), _dirIndicator(IndicatorServices::CreateDirIndicator()) {
    _dirIndicator->SetColor(PetAimColor);
    EventServices::AddListener<&PetShot::SetPetPos>(CustomEventType::ReadyShotBall, this);
    EventServices::AddListener<&PetShot::IndicatorMove>(CustomEventType::BattleShotTouchMove, this);
    EventServices::AddListener<&PetShot::TouchEnd>(CustomEventType::BattleShotTouchEnd, this);
    EventServices::AddListener<&PetShot::StartShotBall>(CustomEventType::StartShotingBall, this);
}

PetShot::~PetShot() = default;

void PetShot::InitSkillDatas(const std::vector<int>& skills, int count) {
    PetSkill::InitSkillDatas(skills, count);
    _shotBallCount = SavedBallCount();
}

void PetShot::SetPetPos() {
    // The flag makes repeated events harmless while it is already on its way or waiting. A frozen
    // pet returns before the flag is set.
    if (IsFreeze || std::exchange(_toHero, true)) return;
    SetShotData();
    WalkTo(PlaceBesideHero(), PetMoveSpeed);
}

void PetShot::IndicatorMove(bool isShown) {
    if (IsFreeze) return;
    if (!isShown) {
        _dirIndicator->Hide();
        _toHero = false;
        // During the volley the indicator vanishes too, but the pet must keep its lean until the
        // last ball.
        if (_action != Action::Shoot) Owner.ChangeAngel(Vec3(0));
        return;
    }
    const Vec2 aim = InputServices::Instance().GetShotBallDir();
    _dirIndicator->Show(ShotPoint());
    _dirIndicator->SetData(aim);
    SetDir(aim);
}

void PetShot::TouchEnd(bool isShot) {
    _dirIndicator->Hide();
    // A touch that ends without a shot leaves it beside the hero, ready for the next aim.
    if (isShot) _toHero = false;
}

void PetShot::StartShotBall() {
    _toHero = false;
    // A frozen pet misses this volley and is thawed by it.
    if (std::exchange(IsFreeze, false)) return WalkBack();
    Owner.SetPos(PlaceBesideHero()); // a quick player may not have waited for it
    // Read again, as the number of balls may have changed since it walked up.
    SetShotData();
    _action = Action::Shoot;
}

void PetShot::SetShotData() {
    _shotBallCount = SavedBallCount();
    _curShotTimer = PetShotInterval + 1; // the first ball leaves at once
    Owner.RefreshUiStete();
}

Vec3 PetShot::PlaceBesideHero() const {
    const MapServices& map = MapServices::Instance();
    const Vec3 hero = Owner.ElementEffectOwer()->Position();
    // On the side towards the middle of the board: a hero right of the centre has the pet one cell
    // to his left.
    return hero + Vec3(hero.x > map.Center.x ? -map.CellSize : map.CellSize, 0, 0);
}

Vec3 PetShot::ShotPoint() const {
    // As high above its feet as the hero's above his: both volleys start inside the floor.
    const Hero& hero = *Owner.ElementEffectOwer();
    // The hero's offset from position to shot point is added to the pet: from (3, -5) to (3, -4.2)
    // that is 0.8 up, so a pet at (4, -5) shoots from (4, -4.2).
    return Vec3(Vec2(Owner.Position() + hero.ShotBallAttack->ShotPoint->Position() - hero.Position()), 0);
}

void PetShot::SetDir(Vec2 dir) {
    constexpr float lean = 0.3f; // it is flat: it leans into its aim
    // The angle is measured from straight up, so an upward aim gives 0. An aim of (1, 1) is 45
    // degrees and leans the pet by -13.5, to the right.
    Owner.ChangeAngel({0, 0, -glm::degrees(std::atan2(dir.x, dir.y)) * lean});
}

void PetShot::Update() {
    // The indicator is updated even while the game is paused; walking and shooting are not.
    if (_dirIndicator->IsShow) _dirIndicator->Update();
    if (Define::GamePause()) return;
    const float seconds = Time::Delta() * Define::GameScacle;
    if (_action == Action::Walk) Walk(seconds);
    else if (_action == Action::Shoot) Shoot(seconds);
}

void PetShot::WalkTo(Vec3 goal, float speed) {
    _targetPos = goal;
    _walkSpeed = speed;
    _action = Action::Walk;
}

void PetShot::Walk(float seconds) {
    const Vec3 way = _targetPos - Owner.Position();
    const float left = glm::length(way), step = _walkSpeed * seconds;
    // The last step lands exactly on the goal. A walk of no length ends here as well, without
    // dividing by zero.
    Owner.SetPos(step < left ? Owner.Position() + way * (step / left) : _targetPos);
    if (step >= left) _action = Action::None;
}

void PetShot::Shoot(float seconds) {
    BallServices& balls = BallServices::Instance();
    Hero* hero = Owner.ElementEffectOwer();
    if (balls.InForceRecycle || !hero->IsInAttacking) { // the volley was called back
        // Gives up the balls that are left, so the check below sends it home in the same frame.
        _shotBallCount = 0;
    } else if ((_curShotTimer += seconds) > PetShotInterval) {
        // Starts from zero and drops the excess, so a slow frame fires one ball, not several. At
        // 0.04 seconds a frame the next ball leaves after three frames, at 0.12.
        _curShotTimer = 0;
        --_shotBallCount;
        const Vec2 dir = InputServices::Instance().ShotDir;
        // Set before the buffs fire, because they find the new ball through OwnerBall.
        Owner.SetOwnerBall(balls.ShotBall(hero, ShotPoint(), BallServices::NormalBallId, dir));
        Owner.MyBuffState().TriBuffEffect(EffectTriType::ShotBall);
        Owner.Animation().Play(Owner.Animation().Attack);
    } else {
        return;
    }
    Owner.RefreshUiStete();
    // Checked after the shot: the last ball brings the count to 0 and the pet leaves at once.
    if (_shotBallCount < 1) WalkBack();
}

void PetShot::WalkBack() {
    Owner.SetOwnerBall(nullptr);
    Owner.ChangeAngel(Vec3(0));
    Owner.Animation().PlayIdle();
    const Vec3 home = PetServices::Instance().GetPetInBattlePos(*Owner.PetData);
    // The speed grows with the distance, so the way home takes 1/13 of a second of game time from
    // anywhere: 2 units are walked at 26 a second.
    WalkTo(home, glm::distance(home, Owner.Position()) * PetMoveSpeed);
}

} // namespace Morvell
