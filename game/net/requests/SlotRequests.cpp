#include "game/net/requests/SlotRequests.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/net/AskInTurn.h"
#include "game/net/Request.h"

namespace Morvell::ServerHelper {

void saveGiftSelect(SaveGiftSelectType type, int configId, int slotIndex, int awardIndex, Action onBack) {
    const SaveGiftSelect_SendData data{
        .type = static_cast<int>(type), .configId = configId, .index = slotIndex, .awardIndex = awardIndex};
    // A quick player chooses for the next slot while the last choice is still on its way.
    AskInTurn(&PlayerDataServices::Instance(), "saveGiftSelect", [=] {
        Request<Empty_RecvData>("saveGiftSelect", data, [=](const Empty_RecvData&) { Run(onBack); });
    });
}

} // namespace Morvell::ServerHelper
