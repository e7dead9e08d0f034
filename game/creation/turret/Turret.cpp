/*
 * Shows the hero as the shooter and turns a wanted direction into a bullet. TryShoot keeps the
 * direction, turns him and starts the wind-up; the animation's event then calls Release, which
 * creates the bullet and announces that the attack is complete.
 */
#include "game/creation/turret/Turret.h"

#include "game/app/framework/EventServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/MapServices.h"
#include "game/net/requests/TurretRequests.h"

#include <glm/trigonometric.hpp>

namespace Morvell {

Turret::Turret() {
    constexpr float tilt = 25, size = 0.7f; // he is flat: he leans back to face the camera above him
    GObj = HeroEquipServices::SetMyHeroModel(heroEquipData, HeroEquipServices::DefaultSkinId);
    GObj->SetLocalScale(size);
    const Ref<HeroAnimationEvent> events = heroAnimation.Init<HeroAnimationEvent>(GObj->GetInChildren<Puppet>());
    // These callbacks hold `this`, so the turret must outlive the animation that calls them.
    events->BronOverAction = events->AttackOverAction = [this] { heroAnimation.Play(heroAnimation.Idle); };
    events->PreAttackOverAction = [this] { Release(); };
    const Ref<SceneObject> heroRoot = GObj->FindChild("HeroRoot");
    heroRoot->SetLocalRotation({tilt, 0, 0});
    gunPos = heroRoot->FindChild("ShotPoint");
    RotatePoint = heroRoot->FindChild("Default");
}

void Turret::Birth() {
    SetPos(MapServices::Instance().RoleDefaultCenter);
    IsActive = true;
    heroAnimation.Play(heroAnimation.Born);
}

void Turret::TryShoot(Vec3 dir) {
    ServerHelper::shootBall();
    shootDir = dir;
    // Measured from straight ahead, positive to the right: x = 1 with z = 1 gives 45 degrees.
    TurnTo(glm::degrees(std::atan2(dir.x, dir.z)));
    heroAnimation.Play(heroAnimation.PreAttack);
    _isWindingUp = true;
}

void Turret::TurnTo(float degrees) {
    constexpr float lean = 0.4f, changeOfHands = 5;
    ChangeAngel({0, 0, -degrees * lean});
    // Within 5 degrees of the middle he keeps the hand he had, so that small changes of aim do not
    // flip him to and fro.
    if (std::abs(degrees) > changeOfHands) heroAnimation.Animation->IsMirrored = degrees < 0;
}

void Turret::Release() {
    constexpr int shotSound = 12004;
    _isWindingUp = false;
    BallServices::Instance().CreateBullet(BulletId, GunPos(), shootDir);
    AudioServices::Instance().Play2DSound(shotSound);
    EventServices::Broadcast(CustomEventType::PlayerAttackComplete);
    heroAnimation.PlayAttackOver();
}

} // namespace Morvell
