/*
 * Keeps the remaining rounds of each debuff and tells the registered actions when one begins or
 * ends.
 */
#include "game/battle/hero/DeBuffState.h"

#include <algorithm>
#include <vector>

namespace Morvell {

void DeBuffState::RegisterAction(Action add, Action remove) {
    _addAction = std::move(add);
    _removeAction = std::move(remove);
}

void DeBuffState::AddDebuff(DeBuffType type, int rounds) {
    const auto [entry, isNew] = DeBuffs.try_emplace(type, rounds);
    // A repeat keeps the longer duration and isn't announced: with 3 rounds left, adding 2 leaves
    // 3 and adding 5 gives 5.
    if (!isNew) entry->second = std::max(entry->second, rounds);
    else if (_addAction) _addAction(type);
}

bool DeBuffState::CheckDebuff(int group) const {
    if (group == 1) return CheckSomeDeBuff(DeBuffType::Frozen) || CheckSomeDeBuff(DeBuffType::Burn);
    // Every group other than 1 lands here.
    return CheckSomeDeBuff(DeBuffType::Toxic) || CheckSomeDeBuff(DeBuffType::Numbness);
}

void DeBuffState::CheckAll() {
    std::vector<DeBuffType> types; // who hears of an end may add and remove others
    for (const auto& [type, rounds] : DeBuffs) types.push_back(type);
    for (DeBuffType type : types) {
        const auto entry = DeBuffs.find(type);
        // Looked up afresh because an earlier callback may have removed it. A count of 2 becomes 1
        // and stays; 1 becomes 0 and ends. Entries at zero or below aren't counted down and stay.
        if (entry == DeBuffs.end() || entry->second <= 0 || --entry->second > 0) continue;
        // Erased before the callback, which thus finds the debuff gone and may add it again.
        DeBuffs.erase(entry);
        if (_removeAction) _removeAction(type);
    }
}

} // namespace Morvell
