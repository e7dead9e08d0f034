#pragma once
// The slots in which offers bring their things: each holds one thing, or several of which the player chooses one.

#include "game/app/items/ItemData.h"
#include "game/net/records/OfferRecords.h"

#include <memory>
#include <vector>

namespace Morvell {

/// An offer and the widget that shows its slot have the same record, so that the offer sees what is chosen.
using GiftSlotPtr = std::shared_ptr<GiftSelectSlotMeg>;
/// A slot that lies within `offer`, and keeps it alive when a reply replaces the offers.
template <class Offer> GiftSlotPtr ShareSlot(const std::shared_ptr<Offer>& offer, GiftSelectSlotMeg& slot) {
    return {offer, &slot};
}

inline bool IsCanSelect(const GiftSelectSlotMeg& slot) { return slot.itemInfo.size() > 1; }
/// A choice that is not among the options is none.
inline bool IsChosen(const GiftSelectSlotMeg& slot) {
    return slot.select >= 1 && slot.select <= std::ssize(slot.itemInfo);
}
/// What the slot gives: its only thing, or the chosen one. None while the choice is open.
const ItemData_Web* SelectItemData(const GiftSelectSlotMeg& slot);
std::vector<ItemData> GetAwardItemMeg(const GiftSelectSlotMeg& slot);

/// Nothing is left to choose.
bool SelectOver(const std::vector<GiftSelectSlotMeg>& slots);
/// The choices as requests carry them: of `all` slots, or of those that have a choice.
std::vector<SlotSelectMeg_Web> GetSlotSelectMeg(const std::vector<GiftSelectSlotMeg>& slots, bool all);
/// For a button that buys or claims: when a choice is still open it tells the player so, and answers false.
bool CheckSelectOver(const std::vector<GiftSelectSlotMeg>& slots);

} // namespace Morvell
