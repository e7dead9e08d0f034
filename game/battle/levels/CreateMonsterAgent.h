#pragma once
// What a battle does to each monster that comes onto its board. A mode may have an agent of its own.

#include "game/battle/BattleTypes.h"

namespace Morvell {

class CreateMonsterAgent {
public:
    virtual ~CreateMonsterAgent() = default;
    static CreateMonsterAgent& Default();

    /// Both put it on the monsters' layers and scale its health and attack.
    virtual void OnCreateMonster(Monster* monster, float hpScale, float atkScale);
    virtual void OnRestoreMonster(Monster* monster, float hpScale, float atkScale);
};

} // namespace Morvell
