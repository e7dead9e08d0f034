/*
 * Holds the things that can go into a merge and the player's choice among them: the first chosen
 * is the target, the rest are its materials. Reset builds the entries, RefreshStatus marks which
 * are locked or hinted for the present target, and Sort orders them. Toggle runs the last two
 * again when the target changes, because what is usable depends on it.
 */
#include "game/equipment/windows/AdvanceChoice.h"

#include "game/app/items/ItemServices.h"
#include "game/config/EquipRules.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/EquipServices.h"

#include <algorithm>

namespace Morvell {

void AdvanceChoice::Clear() {
    Chosen.clear();
    Listed.clear();
    _entries.clear();
}

void AdvanceChoice::Reset() {
    constexpr int mostOfAStone = 1000; // nobody scrolls further
    Clear();
    std::vector<ItemData> stones;
    ItemServices::Instance().GetPlayerItem(stones, {ShowBagType::AdvanceStone});
    // A stone gets one entry per unit, so each can be chosen by itself: 3 of a kind make 3
    // entries.
    for (const ItemData& stone : stones)
        _entries.insert(_entries.end(), static_cast<std::size_t>(std::min(stone.Num, mostOfAStone)), {.Stone = stone});
    EquipServices& gear = EquipServices::Instance();
    gear.ReflushAllCanAdvanceEquipments();
    for (const EquipPtr& piece : gear.AllEquips) _entries.push_back({.Piece = piece});
    // Pointers are taken only once _entries is full, since growing the vector could leave them
    // dangling.
    for (Entry& entry : _entries) Listed.push_back(&entry);
    RefreshStatus();
    Sort();
}

void AdvanceChoice::RefreshStatus() {
    const EquipServices& gear = EquipServices::Instance();
    const EquipPtr target = Target();
    for (Entry& entry : _entries) {
        // The target keeps its marks; its IsHint is what its materials take over below.
        if (target && entry.Piece == target) continue;
        entry.IsSelect = false;
        if (!target) {
            entry.IsLock = !entry.Piece || !EquipRules::CanAdvance(*entry.Piece->QualityConfig);
            entry.IsHint = entry.Piece && gear.CanAdvanceEquipments.contains(entry.Piece->Identify());
        } else if (entry.Piece) {
            entry.IsLock = !gear.IsAdvEquipMat(*target, *entry.Piece);
            entry.IsHint = !entry.IsLock && Chosen.front()->IsHint;
        } else {
            entry.IsHint = std::ranges::count(target->QualityConfig->ComposeReplaceItem, entry.Stone.Id) > 0;
            entry.IsLock = !entry.IsHint;
        }
    }
}

void AdvanceChoice::Sort() {
    const EquipServices::Order piecesOrder = EquipServices::GetSortComparison(EquipServices::GetCurEquipSortType());
    // False sorts before true: usable entries come first, among them the hinted ones, and then
    // stones before pieces.
    const auto rank = [](const Entry* entry) {
        return std::tuple(entry->IsLock, !entry->IsHint, entry->Piece != nullptr, entry->Stone.Id);
    };
    std::ranges::stable_sort(Listed, [&](const Entry* a, const Entry* b) {
        if (rank(a) != rank(b)) return rank(a) < rank(b);
        return a->Piece && piecesOrder(a->Piece, b->Piece);
    });
}

bool AdvanceChoice::Toggle(Entry& entry) {
    if (entry.IsLock) return false;
    const bool isTarget = Chosen.empty() || Chosen.front() == &entry;
    if (entry.IsSelect) {
        entry.IsSelect = false;
        // Letting go of the target drops its materials too; RefreshStatus then clears their
        // IsSelect.
        if (isTarget) Chosen.clear();
        else std::erase(Chosen, &entry);
    } else if (!IsComplete()) {
        entry.IsSelect = true;
        Chosen.push_back(&entry);
    }
    if (isTarget) {
        RefreshStatus();
        Sort();
    }
    return isTarget;
}

// The target is itself in Chosen, so with a ComposeNum of 2 the choice is complete at 3 entries.
bool AdvanceChoice::IsComplete() const {
    return !Chosen.empty() && std::ssize(Chosen) > Target()->QualityConfig->ComposeNum;
}

} // namespace Morvell
