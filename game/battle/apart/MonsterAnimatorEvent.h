#pragma once
// Hears the events of a monster's clips, for a model that carries it.

#include "game/battle/hero/RoleAnimation.h"

namespace Morvell {

class MonsterAnimatorEvent : public RoleAnimatorEvent {
public:
    using Action = std::function<void()>;
    void AddAnimatorEvent(Action die, Action hurt, Action move, Action attack) {
        DieAction = std::move(die);
        HurtAction = std::move(hurt);
        MoveAction = std::move(move);
        AttackAction = std::move(attack);
    }
};

} // namespace Morvell
