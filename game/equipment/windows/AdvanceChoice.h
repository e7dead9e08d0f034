#pragma once
// What a merging window lists, and what the player has chosen of it: first a target, then its materials. Pieces and pets
// are chosen alike. Their `Rules` say what differs:
//
//     struct EquipMerging {
//         using Thing = Equip;
//         static bool CanAdvance(const Equip& equip);   // by its row, whatever the player has
//         static bool HasMaterials(const Equip& equip); // he has all that it needs
//         static bool IsMaterial(const Equip& target, const Equip& other);
//         static const std::vector<int>& Stones(const Equip& target); // items that stand in for materials
//         static int MaterialCount(const Equip& target);
//         static std::function<bool(const EquipPtr&, const EquipPtr&)> Order();
//     };

#include "engine/ui/UiList.h"
#include "game/app/items/ItemData.h"
#include "game/app/items/ItemServices.h"

#include <algorithm>
#include <map>
#include <memory>
#include <tuple>
#include <variant>
#include <vector>

namespace Morvell {

/// What a merge takes: a piece or a pet, or a stone that stands in for one.
template <class Thing> using MergeThing = std::variant<std::shared_ptr<Thing>, ItemData>;

template <class Rules> class AdvanceChoice {
public:
    using Thing = std::shared_ptr<typename Rules::Thing>;

    struct Entry {
        Thing Piece;    ///< none: a kind of stone
        ItemData Stone; ///< with the number that he has
        bool IsSelect = false, IsHint = false, IsLock = false;
    };

    /// What the chosen merge takes.
    struct Materials {
        std::vector<Thing> Pieces;
        std::map<int, int> Stones; ///< and their counts
        std::vector<MergeThing<typename Rules::Thing>> Copies; ///< the target as it was, then all of them, to be shown
    };

    /// In the order of the list. Stones that can't be used now are left out.
    std::vector<Entry*> Listed;
    /// The target, then the materials as they were chosen; a stone stands here once for each unit.
    std::vector<Entry*> Chosen;

    /// Lists these things and the player's stones of a kind; nothing is chosen.
    void Reset(const std::vector<Thing>& things, ShowBagType stoneKind) {
        Clear();
        std::vector<ItemData> stones;
        ItemServices::Instance().GetPlayerItem(stones, {stoneKind});
        for (const Thing& thing : things) _entries.push_back({.Piece = thing});
        for (const ItemData& stone : stones) _entries.push_back({.Stone = stone});
        Arrange();
    }

    void Clear() {
        Chosen.clear();
        Listed.clear();
        _entries.clear();
    }

    void Sort() {
        const auto isBefore = Rules::Order();
        const auto rank = [](const Entry* entry) {
            return std::tuple(entry->IsLock, !entry->Piece, !entry->IsHint, entry->Stone.Id);
        };
        std::ranges::stable_sort(Listed, [&](const Entry* a, const Entry* b) {
            if (rank(a) != rank(b)) return rank(a) < rank(b);
            return a->Piece && isBefore(a->Piece, b->Piece);
        });
    }

    /// Chooses an entry, of a stone one unit more, or lets go of it. True when the target has changed, and with it the
    /// list.
    bool Toggle(Entry& entry) {
        const auto taken = std::ranges::count(Chosen, &entry);
        if (entry.IsLock) return false;
        if (!IsComplete() && taken < (entry.Piece ? 1 : entry.Stone.Num)) {
            Chosen.push_back(&entry);
            entry.IsSelect = true;
            if (Chosen.size() > 1) return false;
            Arrange();
            return true;
        }
        if (taken > 0 && Chosen.front() == &entry) return PutBack(0);
        std::erase(Chosen, &entry);
        entry.IsSelect = false;
        return false;
    }

    /// Lets go of what was chosen at this place. True as above.
    bool PutBack(std::size_t place) {
        if (place >= Chosen.size()) return false;
        if (place == 0) {
            Chosen.clear();
            Arrange();
            return true;
        }
        Entry& entry = *Chosen[place];
        Chosen.erase(Chosen.begin() + static_cast<std::ptrdiff_t>(place));
        entry.IsSelect = std::ranges::count(Chosen, &entry) > 0;
        return false;
    }

    /// Redraws the list after a choice that was made in it.
    void ShowIn(const Ref<UiList>& list, bool isListNew) const {
        if (!isListNew) return list->RefreshVirtualList();
        list->SetNumItems(static_cast<int>(Listed.size()));
        list->ScrollTop();
    }

    Thing Target() const { return Chosen.empty() ? nullptr : Chosen.front()->Piece; }
    bool IsComplete() const { return !Chosen.empty() && std::ssize(Chosen) > Rules::MaterialCount(*Target()); }

    Materials ChosenMaterials() const {
        Materials materials;
        for (const Entry* entry : Chosen) {
            if (entry->Piece) materials.Copies.emplace_back(entry->Piece->Copy(false));
            else
                materials.Copies.emplace_back(ItemData(entry->Stone.Id, 1, entry->Stone.Quality));
            if (!entry->Piece) ++materials.Stones[entry->Stone.Id];
            else if (entry != Chosen.front()) materials.Pieces.push_back(entry->Piece);
        }
        return materials;
    }

private:
    /// The list for the present target.
    void Arrange() {
        RefreshStatus();
        Listed.clear();
        for (Entry& entry : _entries)
            if (entry.Piece || !entry.IsLock) Listed.push_back(&entry);
        Sort();
    }

    void RefreshStatus() {
        const Thing target = Target();
        for (Entry& entry : _entries) {
            if (target && entry.Piece == target) continue;
            entry.IsSelect = false;
            if (!target) {
                entry.IsLock = !entry.Piece || !Rules::CanAdvance(*entry.Piece);
                entry.IsHint = entry.Piece && Rules::HasMaterials(*entry.Piece);
            } else if (entry.Piece) {
                entry.IsLock = !Rules::IsMaterial(*target, *entry.Piece);
                entry.IsHint = !entry.IsLock && Chosen.front()->IsHint;
            } else {
                entry.IsHint = std::ranges::count(Rules::Stones(*target), entry.Stone.Id) > 0;
                entry.IsLock = !entry.IsHint;
            }
        }
    }

    std::vector<Entry> _entries;
};

} // namespace Morvell
