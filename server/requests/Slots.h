#pragma once
// The slots in which offers bring their things.
//
//     auto slots = SlotsOf(row.Award, row.Award_Op, row.BGState);
//     gift.giftInfo = WithChoices(visit, SaveGiftSelectType::WishGift, row.Id, slots); // to show the offer
//     GiveSlots(visit, slots, send.selects);                                           // when it is bought

#include "game/net/records/SlotRecords.h"
#include "server/core/Visit.h"

namespace Morvell::Server {

using Slots = std::vector<GiftSelectSlotMeg>;

/// Of "thing:quality:count" texts: a slot for each of `fixed`, then one to choose from if there are `options`. `looks`
/// are their grounds, in order. A slot's index is its place.
Slots SlotsOf(const std::vector<std::string>& fixed, const std::vector<std::string>& options,
              const std::vector<int>& looks = {});
/// The slots with what the player has chosen in them so far.
Slots WithChoices(Visit& visit, SaveGiftSelectType type, int giftId, Slots slots);
/// The choices that the slots hold, and the first option where there is none: for an order that was paid and lost.
std::vector<SlotSelectMeg_Web> ChoicesOrFirst(const Slots& slots);
/// Gives the thing of each slot. Refuses when `choices` leave one open.
void GiveSlots(Visit& visit, const Slots& slots, const std::vector<SlotSelectMeg_Web>& choices);
/// For what may be paid already: a slot that `choices` leave open gives what it holds as chosen, or its first option.
void GiveSlotsOrFirst(Visit& visit, Slots slots, const std::vector<SlotSelectMeg_Web>& choices);

} // namespace Morvell::Server
