#pragma once
// Skills that give health back. How much depends on the caster, not on who is healed.

#include "game/battle/monsterskills/Skill.h"

namespace Morvell::MonsterSkill {

/// Heals the monster that has lost the greatest share of its health. With nobody wounded it ends at once.
class Recover : public Skill {
public:
    void ReleaseSkill(Action onEnd) override;

protected:
    void StartSkill() override;
    void SingleRecover(Morvell::Monster* monster);

private:
    Ref<Morvell::Monster> target;
};

/// Heals the monster with the least health, and those around it.
class RecoverTeam : public Recover {
protected:
    void StartSkill() override;
};

/// Heals the caster by what its last skill asked of the hero.
class SuckBlood : public InstantSkill {
public:
    void ResetData() override;

    double SuckValue = 0;

protected:
    void StartSkill() override;
};

} // namespace Morvell::MonsterSkill
