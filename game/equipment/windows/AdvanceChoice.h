#pragma once
// What the merging window lists, and what the player has chosen of it: first a target, then its materials.

#include "game/app/items/ItemData.h"
#include "game/equipment/Equip.h"

#include <variant>
#include <vector>

namespace Morvell {

/// A piece, or a stone that stands in for one.
using AdvanceThing = std::variant<EquipPtr, ItemData>;

class AdvanceChoice {
public:
    struct Entry {
        EquipPtr Piece; ///< none: one unit of `Stone`
        ItemData Stone;
        bool IsSelect = false, IsHint = false, IsLock = false;
    };

    /// In the order of the list.
    std::vector<Entry*> Listed;
    /// The target, then the materials as they were chosen.
    std::vector<Entry*> Chosen;

    /// Lists all that the player has now; nothing is chosen.
    void Reset();
    void Clear();
    void Sort();
    /// Chooses an entry or lets go of it. True when the target has changed, and with it the list's order.
    bool Toggle(Entry& entry);

    EquipPtr Target() const { return Chosen.empty() ? nullptr : Chosen.front()->Piece; }
    bool IsComplete() const;

private:
    void RefreshStatus();
    std::vector<Entry> _entries;
};

} // namespace Morvell
