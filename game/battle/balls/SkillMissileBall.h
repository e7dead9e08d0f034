#pragma once
// The homing missile: it swings out, steers to the monster with the least HP and bursts on it. It touches nothing on
// its way, never lands and adds no combo points.

#include "game/battle/balls/BallBase.h"

namespace Morvell {

class SkillMissileBall : public BallBase {
public:
    void Init(Ref<SceneObject> object, const BallConfig& config) override;
    /// Without a direction it starts away from its target.
    void Shot(Vec2 dir, Hero* owner) override;
    void StepUpdate() override;
    void TryFly() override { ForceRecycle(); }

protected:
    std::unique_ptr<BallBody> MakeBody() override { return std::make_unique<BallBody>(*this, 0, 0); }
    void HitAction(Monster& monster, Vec2 point) override;

private:
    bool HasTarget() const;
    void FindTarget();
    Vec2 DirToTarget() const;

    float _steering = 0; ///< from 0 to 1 within a second: how much of the way to the target it turns in a step
    float _timer = 0;    ///< since the launch, at the game's speed
};

} // namespace Morvell
