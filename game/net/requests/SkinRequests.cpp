/*
 * Fetches the progress toward skins, unlocks them and puts them on. What is stored comes from the
 * server's reply, not from the arguments, and the caller's callback runs once it is stored.
 */
#include "game/net/requests/SkinRequests.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/equipment/skins/SkinServices.h"
#include "game/net/Request.h"
#include "game/net/records/SkinRecords.h"

namespace Morvell::ServerHelper {

void getLockProcess(Action onComplete) {
    using Reply = getLockProcess_RecvData;
    Request<Reply>("getLockProcess", getLockProcess_SendData{}, [=](const Reply& reply) {
        SkinServices::Instance().SyncUnlockValue(reply.allLockCon);
        Run(onComplete);
    });
}

void unlockSkin(int configId, Action onComplete) {
    using Reply = unlockSkin_RecvData;
    Request<Reply>("unlockSkin", unlockSkin_SendData{.configId = configId}, [=](const Reply& reply) {
        SkinServices::Instance().AddUnlockSkin(reply.configId);
        Run(onComplete);
    });
}

void wearSkin(int configId, Action onComplete) {
    using Reply = wearSkin_RecvData;
    Request<Reply>("wearSkin", wearSkin_SendData{.configId = configId}, [=](const Reply& reply) {
        // Wear takes the `heroId` of the reply, which need not be assumed equal to the `configId`
        // that was sent.
        SkinServices::Wear(reply.heroId);
        // Marks the hero's share of the attributes as changed, after the new skin is on and before
        // the caller goes on.
        PropertityServices::Instance().SetChangeLabel(AddProType::Hero);
        Run(onComplete);
    });
}

} // namespace Morvell::ServerHelper
