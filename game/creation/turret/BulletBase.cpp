/*
 * Flies a bullet in two phases. While onMove is set, the body is frozen and Move places it by hand
 * at each update; once a sphere cast meets a wall layer ahead, the body is released with a
 * velocity and the physics carries it on. Birth starts the clock and registers for updates, and
 * DoUpdate ends the flight by time or by height.
 */
#include "game/creation/turret/BulletBase.h"

#include "engine/base/Time.h"
#include "game/app/Define.h"
#include "game/app/scene/Layers.h"
#include "game/app/settings/GameConfigService.h"
#include "game/app/sound/AudioServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/creation/turret/ShootBallMapTool.h"
#include "game/creation/turret/Solids.h"
#include "game/resources/AssetsBundles.h"

namespace Morvell {

BulletBase::BulletBase(int ballID, Vec3 pos, Vec3 dir) : facing(dir) {
    constexpr float mass = 3;
    const BallConfig* config = ConfigService::Get<BallConfig>(ballID);
    if (!config) throw Error("there is no ball " + std::to_string(ballID));
    hitSound = config->Sound;
    GObj = ShootBall::ShootBallMapTool::MakeModel(AssetsBundles::Ball, config->Prefab);
    GObj->SetParent(Define::Ball());
    GObj->SetPosition(pos);
    GObj->SetLocalRotation(Camera::Main()->Object().LocalRotation());
    scale = GObj->LocalScale().x;
    // Size is the full width, so the radius is doubled: a model scaled to 0.5 gets a sphere of
    // size 1.
    rigidbody = GObj->Add<RigidBody>(
        BodyShape3D{.Size = Vec3(2 * scale), .IsSphere = true, .Mass = mass, .Layer = Constant::Layer::Ball});
    GObj->Add<DepthOrder>();
}

Vec3 BulletBase::Position() const { return rigidbody->Position(); }

GobjBase& BulletBase::SetDir(Vec3 dir) {
    facing = dir;
    return *this;
}

void BulletBase::Birth() {
    constexpr float life = 3;
    SetActive(true);
    if (const Ref<TrailRenderer> trail = GObj->Get<TrailRenderer>()) trail->Clear();
    IsActive = onMove = true;
    rigidbody->Enter();
    // Frozen, so that the physics does not pull at the body while Move sets its position.
    rigidbody->Body().SetFrozen(true);
    lifeTime = life;
    isSleep = Define::GamePause();
    GameModule::Instance().AddIUpdate(this);
}

// Clearing the flag in the test makes a second call harmless: the bullet is recycled once for each
// birth.
void BulletBase::Die() {
    if (std::exchange(IsActive, false)) Recycle();
}

void BulletBase::Recycle() {
    constexpr Vec3 poolPos{100, 100, 100};
    SetPos(poolPos).SetActive(false);
    GameModule::Instance().RemoveIUpdate(this);
}

void BulletBase::DoUpdate() {
    constexpr float lowest = -4;
    if (!IsActive) return;
    // The body hears of a pause only when it begins or ends, and only once physics drives it. In
    // the first phase the return below is enough to hold the bullet still, and lifeTime stands
    // still with it.
    if (std::exchange(isSleep, Define::GamePause()) != Define::GamePause() && !onMove) rigidbody->SetSleep(isSleep);
    if (isSleep) return;
    lifeTime -= Time::FixedDelta;
    if (lifeTime <= 0 || Position().y <= lowest)
        Die();
    else if (onMove)
        Move();
}

void BulletBase::Move() {
    constexpr std::uint32_t findCubeLayer = 1u << Constant::Layer::Wall | 1u << Constant::Layer::OtherWall;
    constexpr float wider = 0.5f, ahead = 1.5f;
    const GameConfigService& settings = GameConfigService::Instance();
    const Physics3D& world = ShootBall::ShootBallMapTool::Instance->Physics;
    Body3D& body = rigidbody->Body();
    // The probe is wider than the bullet and looks ahead, so the release comes before contact: at
    // scale 0.5 it has radius 1 and reaches 2 units.
    if (!world.SphereCast(Position(), scale + wider, facing, scale + ahead, findCubeLayer))
        return body.SetPosition(Position() +
                                facing * settings.ShootBallMoveSpeed() * Time::FixedDelta * Define::GameScacle);
    body.SetFrozen(false);
    // Mass multiplies the speed here: with mass 3, a setting of 10 gives 30 along a facing of
    // length 1.
    body.SetVelocity(facing * rigidbody->Shape.Mass * settings.GetShootBallP());
    onMove = false;
    AudioServices::Instance().Play2DSound(hitSound);
}

} // namespace Morvell
