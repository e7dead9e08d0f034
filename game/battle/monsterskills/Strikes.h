#pragma once
// Skills that hurt the hero once. They differ in how the blow is shown.

#include "game/battle/monsterskills/Skill.h"

namespace Morvell {
class LineRender;
}

namespace Morvell::MonsterSkill {

/// A lunge at the hero. The monster stays there.
class Attack : public Skill {
public:
    void ReleaseSkill(Action onEnd) override;

protected:
    void StartAttack();
    void StartSkill() override;
};

/// Hurts when the missile arrives, which may be after the skill's end.
class Missile : public Attack {
public:
    void ReleaseSkill(Action onEnd) override;

protected:
    void StartSkill() override { Throw({}); }
    /// One missile at the hero; `onHurt` runs when CalculateDamage has answered true.
    void Throw(Action onHurt);
};

/// A beam, until the end of the clip.
class LineAtk : public Missile {
public:
    void ResetData() override;

protected:
    void StartSkill() override;
    void OnSkillCompelete() override;
    void OnClipCut() override;

private:
    void EndBeam();

    Ref<LineRender> lineRender;
};

/// A howl of fire, whose ratio of damage is a setting of its own.
class SoulAtk : public Skill {
public:
    void Init(Morvell::Monster* monster) override;
    void ReleaseSkill(Action onEnd) override;

protected:
    void StartSkill() override;
};

/// Three bolts for half a second.
class Lightning : public Skill {
protected:
    void StartSkill() override;
};

} // namespace Morvell::MonsterSkill
