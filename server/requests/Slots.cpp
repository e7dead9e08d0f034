// What the player chooses in the slots of offers. A saved choice is only shown to him again: what he gets is named by
// the request that buys or claims, and is checked there.

#include "server/requests/Slots.h"

#include "server/requests/AllRequests.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// Award texts become slots in SlotsOf, saved choices are laid over them in WithChoices, and
// GiveSlots hands out one thing from each. SaveGiftSelect writes the saved choices, and
// WithChoices is where they are read. GiveSlots works from the choices passed to it, so a saved
// one counts there only if the caller passes it on. GiveSlotsOrFirst settles open slots first and
// then takes the same way.
struct SlotChoice {
    int Type = 0, Gift = 0, Slot = 0, Option = 0;
    bool IsFor(int type, int gift, int slot) const { return Type == type && Gift == gift && Slot == slot; }
    template <class F> void Fields(F&& f) { f("type", Type), f("gift", Gift), f("slot", Slot), f("option", Option); }
};

struct SlotChoices {
    static constexpr Kept As{"slotChoices"};
    std::vector<SlotChoice> Latest; ///< the oldest first
    template <class F> void Fields(F&& f) { f("latest", Latest); }
};

// Options count from 1, which leaves 0 to mean that nothing is chosen.
bool IsOption(const GiftSelectSlotMeg& slot, int option) { return option >= 1 && option <= std::ssize(slot.itemInfo); }

Empty_RecvData SaveGiftSelect(Visit& visit, const SaveGiftSelect_SendData& send) {
    constexpr std::size_t mostChoices = 200;
    // The slot's things are not known here, so an option that is too high is stored and later
    // passed over by WithChoices.
    Require(send.index >= 0 && send.awardIndex >= 1, "there is no such choice");
    std::vector<SlotChoice>& choices = visit.Mine<SlotChoices>().Latest;
    // Removing the old choice before adding the new one keeps one entry for each slot and the list
    // in order of age. It also makes room, so changing a choice in a full list pushes no other
    // out.
    std::erase_if(choices, [&](const SlotChoice& old) { return old.IsFor(send.type, send.configId, send.index); });
    if (choices.size() >= mostChoices) choices.erase(choices.begin());
    choices.push_back({send.type, send.configId, send.index, send.awardIndex});
    return {};
}
} // namespace

Slots SlotsOf(const std::vector<std::string>& fixed, const std::vector<std::string>& options,
              const std::vector<int>& looks) {
    Slots slots;
    const auto add = [&](std::vector<ItemData_Web> things) {
        const std::size_t place = slots.size();
        // A slot without an entry in looks gets 0.
        slots.push_back({static_cast<int>(place), std::move(things), place < looks.size() ? looks[place] : 0});
    };
    // Two fixed things and three options give slots 0 and 1 with one thing each, and slot 2 with
    // three to choose from.
    for (const std::string& thing : fixed) add({ResolveAward(thing)});
    if (!options.empty()) add(ResolveAwardLst(options));
    return slots;
}

// Works on its own copy of the slots. A saved option that the slot does not have, perhaps because
// the offer's row has changed, leaves select as it was.
Slots WithChoices(Visit& visit, SaveGiftSelectType type, int giftId, Slots slots) {
    for (const SlotChoice& choice : visit.Mine<SlotChoices>().Latest)
        for (GiftSelectSlotMeg& slot : slots)
            if (choice.IsFor(static_cast<int>(type), giftId, slot.index) && IsOption(slot, choice.Option))
                slot.select = choice.Option;
    return slots;
}

std::vector<SlotSelectMeg_Web> ChoicesOrFirst(const Slots& slots) {
    std::vector<SlotSelectMeg_Web> choices;
    // An open slot holds 0, which max turns into option 1.
    for (const GiftSelectSlotMeg& slot : slots) choices.push_back({slot.index, std::max(slot.select, 1)});
    return choices;
}

void GiveSlots(Visit& visit, const Slots& slots, const std::vector<SlotSelectMeg_Web>& choices) {
    for (const GiftSelectSlotMeg& slot : slots) {
        const auto choice = std::ranges::find(choices, slot.index, &SlotSelectMeg_Web::index);
        // A slot with a single thing needs no choice, and whatever was sent for it is ignored.
        // Otherwise a missing choice becomes 0, which IsOption refuses.
        const int option = slot.itemInfo.size() == 1 ? 1 : choice == choices.end() ? 0 : choice->awardIndex;
        Require(IsOption(slot, option), "nothing was chosen");
        const ItemData_Web& thing = slot.itemInfo[static_cast<std::size_t>(option) - 1];
        visit.Give({thing.configId, thing.count, thing.quality});
    }
}

void GiveSlotsOrFirst(Visit& visit, Slots slots, const std::vector<SlotSelectMeg_Web>& choices) {
    // A choice that was sent replaces the one in the slot, and 0 counts as not sent. What is still
    // open afterwards falls to the first option in ChoicesOrFirst.
    for (GiftSelectSlotMeg& slot : slots)
        for (const SlotSelectMeg_Web& choice : choices)
            if (choice.index == slot.index && choice.awardIndex != 0) slot.select = choice.awardIndex;
    GiveSlots(visit, slots, ChoicesOrFirst(slots));
}

void AddSlotRequests(Requests& requests) { requests.Add("saveGiftSelect", SaveGiftSelect); }

} // namespace Morvell::Server
