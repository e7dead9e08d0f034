/*
 * Answers what a slot gives and whether its choices are settled, and gathers the choices for
 * requests.
 */
#include "game/shop/slots/GiftSlots.h"

#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

const ItemData_Web* SelectItemData(const GiftSelectSlotMeg& slot) {
    // A lone thing counts whatever select holds. Of three options, select 2 gives itemInfo[1],
    // while 0 or 4 gives null. The pointer leads into the slot's own list, so it must not outlive
    // it.
    if (slot.itemInfo.size() == 1) return &slot.itemInfo.front();
    return IsChosen(slot) ? &slot.itemInfo[static_cast<std::size_t>(slot.select) - 1] : nullptr;
}

std::vector<ItemData> GetAwardItemMeg(const GiftSelectSlotMeg& slot) {
    std::vector<ItemData> options;
    for (const ItemData_Web& option : slot.itemInfo) options.push_back(option.ToItemData());
    return options;
}

bool SelectOver(const std::vector<GiftSelectSlotMeg>& slots) {
    // Slots with one thing or none pass, and so does an empty list.
    return std::ranges::all_of(slots, [](const auto& slot) { return !IsCanSelect(slot) || IsChosen(slot); });
}

std::vector<SlotSelectMeg_Web> GetSlotSelectMeg(const std::vector<GiftSelectSlotMeg>& slots, bool all) {
    std::vector<SlotSelectMeg_Web> choices;
    for (const GiftSelectSlotMeg& slot : slots)
        if (all || IsCanSelect(slot)) choices.push_back({slot.index, slot.select});
    return choices;
}

bool CheckSelectOver(const std::vector<GiftSelectSlotMeg>& slots) {
    constexpr int textChooseFirst = 302101;
    if (SelectOver(slots)) return true;
    UIServices::Instance().ShowToast(textChooseFirst);
    return false;
}

} // namespace Morvell
