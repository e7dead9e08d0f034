#pragma once
// How many rounds a carrier of buffs stays frozen, burning, numb, poisoned, disarmed or cursed.

#include "game/battle/BattleTypes.h"

#include <functional>
#include <map>

namespace Morvell {

class DeBuffState {
public:
    using Action = std::function<void(DeBuffType)>;

    std::map<DeBuffType, int> DeBuffs; ///< rounds left; 0 or less: for ever
    float DamageAddition = 1;          ///< a factor on the damage that the carrier takes

    /// Who hears that a debuff has begun, and that it has run out.
    void RegisterAction(Action add, Action remove);
    /// One that is there already keeps the larger number of rounds.
    void AddDebuff(DeBuffType type, int rounds);
    bool CheckSomeDeBuff(DeBuffType type) const { return DeBuffs.contains(type); }
    /// Group 1: frozen or burning. Any other: poisoned or numb.
    bool CheckDebuff(int group) const;
    /// A round has passed.
    void CheckAll();
    // Nobody hears of these.
    void RemoveDebuff(DeBuffType type) { DeBuffs.erase(type); }
    void Clear() { DeBuffs.clear(); }

private:
    Action _addAction, _removeAction;
};

} // namespace Morvell
