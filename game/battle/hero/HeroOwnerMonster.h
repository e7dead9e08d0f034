#pragma once
// Something that a skill of the hero has put on the board. It calls Hero::RemoveOnwerMonster when it leaves.

#include "game/battle/BattleTypes.h"

namespace Morvell {

class IHeroOwnerMonster {
public:
    virtual BattleState Status() const = 0;
    virtual void Skill() = 0;

protected:
    ~IHeroOwnerMonster() = default;
};

} // namespace Morvell
