#pragma once
// Skills that rearrange the board. The cells change owners at once; the units follow within a moment, which may be
// after the skill's end.

#include "game/battle/monsterskills/Skill.h"

namespace Morvell::MonsterSkill {

/// All others go one row down.
class Push : public Skill {
protected:
    void StartSkill() override;
};

/// All units of one cell go down their columns as far as they can.
class Propel : public Skill {
public:
    void ReleaseSkill(Action onEnd) override;

protected:
    void StartSkill() override;
};

/// All other monsters are thrown to free cells.
class Swap : public Skill {
public:
    void ReleaseSkill(Action onEnd) override;

protected:
    void StartSkill() override;
};

} // namespace Morvell::MonsterSkill
