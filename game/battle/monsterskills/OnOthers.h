#pragma once
// Skills that act on other monsters. Neighbours are those on the 3 x 3 cells round the caster.

#include "game/battle/monsterskills/Skill.h"

namespace Morvell::MonsterSkill {

/// Two others strike half as hard again, for two rounds.
class Increase : public Skill {
protected:
    void StartSkill() override;
};

/// The monsters of one column turn to stone until the next round check.
class Gaze : public Skill {
protected:
    void StartSkill() override;
};

/// The neighbours are cursed and lose half of the caster's full health.
class Curse : public InstantSkill {
protected:
    void StartSkill() override;
};

/// The battle's boss is cursed.
class RemoteCurse : public InstantSkill {
protected:
    void StartSkill() override;
};

/// The neighbours are poisoned.
class Poison : public InstantSkill {
protected:
    void StartSkill() override;
};

/// The neighbours are hit for half of the caster's full health.
class Explode : public InstantSkill {
protected:
    void StartSkill() override;
};

} // namespace Morvell::MonsterSkill
