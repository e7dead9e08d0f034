/*
 * Links one ball to the physics world. It adds a small circle for the ball, enters itself among
 * the bodies of BattlePhysics under the body's id, and passes orders to move on to the world.
 * Touches come back through Tell, which hands them to the ball as a bounce or a trigger contact.
 */
#include "game/battle/balls/BallBody.h"

#include "engine/base/Time.h"
#include "game/app/scene/Layers.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/BattlePhysics.h"

namespace Morvell {

BallBody::BallBody(BallBase& owner, LayerMask solid, LayerMask triggers)
    : _owner(owner), _physics(&BattlePhysics::Instance()), _id(_physics->_world.AddBody(Vec2(0))) {
    _physics->_world.AddBodyCircle(_id, BallServices::BallSize, {.Layer = Constant::Layer::Ball}, solid, triggers);
    _physics->_bodies[_id.Value] = this;
    SetAwake(false);
}

BallBody::~BallBody() {
    if (!_physics) return;
    _physics->_world.Remove(_id);
    _physics->_bodies.erase(_id.Value);
}

Vec2 BallBody::Position() const { return _contactPosition ? *_contactPosition : _physics->_world.Position(_id); }

Vec2 BallBody::ShownPosition() const { return _physics->_world.PositionInStep(_id, Time::StepShare()); }

void BallBody::Teleport(Vec2 position) {
    _physics->_world.Teleport(_id, position);
    // A ball may be teleported while its contact is being told; from here on Position gives the
    // new place.
    _contactPosition.reset();
    _teleportStep = _physics->_stepCount;
}

void BallBody::SetVelocity(Vec2 velocity) { _physics->_world.SetVelocity(_id, velocity); }

void BallBody::SetKinematic(bool isKinematic) { _physics->_world.SetKinematic(_id, isKinematic); }

void BallBody::SetAwake(bool isAwake) { _physics->_world.SetAwake(_id, isAwake); }

void BallBody::Tell(const Touch& touch, Collider2D& other) {
    if (_teleportStep == _physics->_stepCount) return;
    // The centre of a circle that just touches the point: (3, 0) with normal (0, 1) gives (3,
    // 0.02). A zero normal gives the point itself.
    _contactPosition = touch.Point + touch.Normal * BallServices::BallSize;
    const Contact contact{other, touch.Point, touch.Normal, touch.Velocity};
    Guarded([&] { touch.IsTrigger ? _owner.TriggerContact(contact) : _owner.BounceContact(contact); });
    _contactPosition.reset();
}

} // namespace Morvell
