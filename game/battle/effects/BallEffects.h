#pragma once
// Effects that make, change and steer balls. Where `type` is a ball's id, -1 stands for a random one.

#include "game/battle/effects/EffectBases.h"

namespace Morvell::Effects {

/// The ball splits off `count` balls of id `type` (0: like itself), which can't split again.
class CopyBall : public BallTargetEffect {
    void TriggerEffects(int count, int type, int value) override;
    void TriggerEffect(int type, int value) override;
    float _side = 1; ///< of the next copy: +1 left, -1 right
};

/// `count` x `value` missiles of id `type`, and those that skills have added, start from the ball.
class ShotObj : public BallTargetEffect {
    void TriggerEffects(int count, int type, int value) override;
    void TriggerEffect(int type, int value) override;
};

/// Takes the carrier out of the battle.
class ForceRecycle : public Once<BuffEffect> {
    void TriggerEffect(int type, int value) override;
};

/// The hero gets `value` balls of id `type`; a random one is listed with its skill.
class AddBall : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// The same, but each ball is listed with its skill; nothing while a resumed battle is being rebuilt.
class AddBallToSelectSkill : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// His last `value` plain balls become balls of id `type`.
class ChangeBall : public HeroSourceEffect {
    void TriggerEffect(int type, int value) override;
};

/// During a volley `value` balls of id `type` start at the monster that is being hit; missiles start at the hero.
class CreateBall : public Once<HeroSourceEffect> {
    void TriggerEffect(int type, int value) override;
};

/// With `type` -1: lists the skill of a random ball as taken.
class AddElementBallSkill : public HeroSourceEffect {
    void TriggerEffect(int type, int value) override;
};

/// The ball that he fired last, or that hit last, gets `value` per cent stronger.
class ChangeBallATKMul : public HeroSourceEffect {
    void TriggerEffect(int type, int value) override;
};

/// The target ball gets `value` per cent stronger. No kind of effect builds it, nor the two after it.
class ChangeBallAtk : public BallTargetEffect {
    void TriggerEffect(int type, int value) override;
};

class FirstBallAtkUp : public ChangeBallAtk {};

class LastBallAtkUp : public BallTargetEffect {
    void TriggerEffect(int, int) override {}
};

/// The source's ball turns by up to `value` degrees to either side.
class ChangeBallDir : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// The source's ball turns by `value` degrees, against the clock.
class ChangeBallShotAngle : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// A hit of any ball but a plain one counts `value` times in the combo.
class AddElementBallHitCount : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// Balls of the element `type` set off their effects even when they are blocked.
class AddForceTriEffectElementType : public BuffEffect {
    void TriggerEffect(int type, int value) override;
};

/// Mastery of the element `type`. Ice, thunder: the chance x `value` per cent. Laser: its stronger ball. Missile:
/// `value` more each time.
class ElementMaste : public HeroSourceEffect {
    void TriggerEffect(int type, int value) override;
};

} // namespace Morvell::Effects
