#pragma once
// The slots of an optional gift, as the game shows them and the server gives them.

#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/GiftRows.h"
#include "game/net/records/SlotRecords.h"

namespace Morvell {

/// Its fixed thing with the index 0, and with the indexes 1 to 3 the lists of options that are not empty.
inline std::vector<GiftSelectSlotMeg> SlotsOfOptionalGift(const OptionalGiftConfig& gift) {
    std::vector<GiftSelectSlotMeg> slots;
    const auto add = [&](int index, const std::vector<int>& awards, int look) {
        GiftSelectSlotMeg slot{.index = index, .bgState = look};
        for (const int id : awards)
            if (const AwardConfig* award = ConfigService::Get<AwardConfig>(id))
                for (const std::string& thing : award->GetItems) slot.itemInfo.push_back(ResolveAward(thing));
        if (!slot.itemInfo.empty()) slots.push_back(std::move(slot));
    };
    add(0, {gift.AwardID}, 0);
    if (!slots.empty()) slots.front().itemInfo.resize(1);
    add(1, gift.Award_Op1, gift.BGState_1);
    add(2, gift.Award_Op2, gift.BGState_2);
    add(3, gift.Award_Op3, gift.BGState_3);
    return slots;
}

} // namespace Morvell
