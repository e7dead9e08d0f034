#pragma once
// Small things that are done to lists of units.

#include "engine/base/Ref.h"
#include "game/Engine.h"

#include <algorithm>
#include <vector>

namespace Morvell {

/// Appends a unit unless it is none or in the list already.
template <class Entry, class Unit>
void AddOnce(std::vector<Entry>& list, Unit* unit) {
    if (unit && std::find(list.begin(), list.end(), unit) == list.end()) list.push_back(unit);
}

/// For a walk during which units may die: it leaves out those that have been recycled before their turn.
template <class Unit, class Visit>
void ForEachUnit(const std::vector<Unit*>& units, Visit visit) {
    for (const Ref<Unit>& unit : std::vector<Ref<Unit>>(units.begin(), units.end()))
        if (unit) visit(*unit);
}

} // namespace Morvell
