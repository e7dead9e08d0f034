#pragma once
// The server remembers what is chosen in the slots of offers.

#include "game/net/ServerHelper.h"
#include "game/net/records/SlotRecords.h"

namespace Morvell::ServerHelper {

void saveGiftSelect(SaveGiftSelectType type, int configId, int slotIndex, int awardIndex, Action onBack = {});

} // namespace Morvell::ServerHelper
