#pragma once
// The skill of the fourth season's boss: it pulls in the pitons that lie on the board, then throws one missile and one
// more for each of them. Those that get through may freeze the hero's pets.

#include "game/battle/monsterskills/Strikes.h"

namespace Morvell::MonsterSkill {

class IceAbsorb : public Missile {
public:
    void ReleaseSkill(Action onEnd) override;
    /// When no pet is frozen, one is for sure; each further one of `count` by chance.
    static void PetFreeze(int count);

protected:
    void StartSkill() override;

private:
    void ReleaseMissile();

    int _thrown = 0;
};

} // namespace Morvell::MonsterSkill
