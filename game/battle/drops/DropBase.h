#pragma once
// One drop on the board. It hops out of the monster, lies until the pick-up, flies to its target and gives its reward
// there. DropService owns and pools it; the kinds stand in DropKinds.cpp.

#include "engine/scene/SceneObject.h"
#include "game/app/items/ItemData.h"
#include "game/battle/BattleTypes.h"

#include <memory>

namespace Morvell {

class DropBase : public RefTarget {
public:
    /// A new one of the kind's class, with its scene object.
    static std::unique_ptr<DropBase> Create(Morvell::DropType type, Vec3 pos);

    Ref<SceneObject> Transform;
    Morvell::DropType DropType = DropType::Coin;
    Morvell::ItemData ItemData; ///< joins the tally; none when the drop heals or acts instead
    Vec3 Target{0};
    float MoveTime = 0.25f; ///< of the flight
    bool Recycled = false;
    Morvell::DropState DropState = DropState::None;

    /// Lays it on the board, with a new reward.
    void Place(Vec3 pos);
    /// Starts the flight.
    void MoveToTarget();
    /// Hidden, it forgets the move that it was in.
    void SetEnable(bool isEnabled);

protected:
    /// Once: finds its parts.
    virtual void OnActive() {}
    /// Above the hero, unless a kind knows better.
    virtual void SetTarget();
    virtual void SetDropData() {}
    virtual void SetPos(Vec3 pos);
    /// It has landed.
    virtual void DropEnd() {}
    virtual void ReceiveReward() {}
};

} // namespace Morvell
