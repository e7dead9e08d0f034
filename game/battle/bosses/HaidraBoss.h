#pragma once
// The second season: the hydra and its escorts.

#include "game/battle/bosses/SuperBoss.h"
#include "game/battle/monsters/SpecialMonsters.h"

namespace Morvell {

/// Teleports to a place that shares no cell with the one that it leaves.
class HaidraBoss : public SuperBoss {
public:
    HaidraBoss();
    std::optional<GridPoint> TryGetNextPos() override;
};

/// Its HP counts hits. It is not knocked back, and stays after an attack from the attack row.
template <class Base>
class HaidraEscort : public CountsHits<Base> {
public:
    void OnStartBron() override;
    void Repel() override {}
    void OnAttackEnd() override { this->Idle(); }

protected:
    void OnDead() override;
};

extern template class HaidraEscort<SuperMonster>;
extern template class HaidraEscort<Monster>;
using UltraliskPriests = HaidraEscort<SuperMonster>;
using UltraliskChild = HaidraEscort<Monster>;

} // namespace Morvell
