#pragma once
// Skills that add monsters to the board: those of the caster's DerivantId, on free cells.

#include "game/battle/monsterskills/Skill.h"

#include <vector>

namespace Morvell::MonsterSkill {

class Summon : public Skill {
protected:
    void StartSkill() override;
};

/// The children jump out of the caster.
class Split : public InstantSkill {
public:
    /// Up to `num` monsters that are born on free cells. `parent` may be none.
    static std::vector<Morvell::Monster*> CreateDerivant(Morvell::Monster* parent, int monsterId, int birthLevel,
                                                         int num, bool isSplit);
    static void SplitDerivant(Morvell::Monster* parent);

    /// At the moment of this clip; without one, at once.
    void SplitRetinue(const std::string& aniName);

protected:
    void StartSkill() override { SplitDerivant(Monster); }
};

} // namespace Morvell::MonsterSkill
