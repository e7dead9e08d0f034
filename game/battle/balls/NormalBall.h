#pragma once
// The ordinary ball: it bounces, hurts what it bounces off, lands, and slides to the first landed ball. And the two
// kinds that differ from it in little.

#include "game/battle/balls/BallBase.h"

namespace Morvell {

class NormalBall : public BallBase {
public:
    /// The direction after a bounce, bent where it would be upright or almost level. Not normalised.
    static Vec2 NorSpeedDir(Vec2 dir);

    void Shot(Vec2 dir, Hero* owner) override;
    void StepUpdate() override;
    void BounceContact(const Contact& contact) override;

protected:
    void TriggerEnterAction(const Contact& contact) override;
    void HitTarget(const Contact& contact);

private:
    void NorSpeed();
    void CheckScreen();
    void MoveToFirst();
    void WaitTime();
    void CheckStuck();

    float _curTime = 0;   ///< seconds on the first landed ball
    float _timer = 0;     ///< since the launch, at the game's speed
    float _checkTime = 0; ///< the same since the last test for a level flight
    int _curCollisionCount = 0; ///< monster hits since the last step
    int _allCollisionCount = 0; ///< in the running row of steps with hits
    int _hittingSteps = 0;      ///< the length of that row
};

/// A weak copy that flies beside the hero's own balls.
class BallShadow : public NormalBall {
public:
    void ResetAtkMul() override { AtkMul = 0.1f; }
};

/// Flies through monsters and hurts each that it enters, blocked or not; walls and obstacles turn it.
class DrillBall : public NormalBall {
public:
    void TriggerContact(const Contact& contact) override;

protected:
    std::unique_ptr<BallBody> MakeBody() override;
    void HitAction(Monster& monster, Vec2 point) override;
};

} // namespace Morvell
