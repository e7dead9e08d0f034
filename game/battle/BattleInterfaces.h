#pragma once
// What the rules ask of the objects of a battle, whatever their class. Each of them is also a GobjBase: who needs it
// later than the running call holds a Ref to that, or an OwnerRef.

#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "game/battle/BattleTypes.h"

namespace Engine {
class SceneObject;
}

namespace Morvell {

/// Carries buffs: heroes, pets, monsters, balls and pick-ups.
class IBuffState {
public:
    virtual BuffState& MyBuffState() = 0;

protected:
    ~IBuffState() = default;
};

/// Has attributes: heroes, pets and monsters.
class IPropertity {
public:
    virtual PropertityData& Propertity() = 0;

protected:
    ~IPropertity() = default;
};

/// Gives buffs and sets off effects: heroes, pets and balls.
class IEffectOwner {
public:
    virtual Hero* ElementEffectOwer() = 0;    ///< the hero on whose side it acts
    virtual BallBase* OwnerBall() = 0;        ///< itself, or its last ball that hit something; may be none
    virtual Monster* Target() = 0;            ///< whom it is hitting; may be none
    virtual Ref<SceneObject> EffectPos() = 0; ///< where its visuals start

protected:
    ~IEffectOwner() = default;
};

/// An IEffectOwner that is kept for later: none once the object is gone or has ended its references.
class OwnerRef {
public:
    OwnerRef() = default;
    OwnerRef(IEffectOwner* owner) : _owner(owner), _life(dynamic_cast<RefTarget*>(owner)) {}

    IEffectOwner* Get() const { return _life ? _owner : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    IEffectOwner* operator->() const {
        if (!_life) ThrowMissing(typeid(IEffectOwner));
        return _owner;
    }

private:
    IEffectOwner* _owner = nullptr;
    Ref<RefTarget> _life;
};

/// What the player's aim fires: the hero, or the turret.
class IAttack {
public:
    virtual void TryShoot(Vec2 dir) = 0;

protected:
    ~IAttack() = default;
};

} // namespace Morvell
