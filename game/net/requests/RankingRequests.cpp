/*
 * Asks for the leaderboards, gives likes and looks up another player. Only the leaderboards are
 * stored, in RankingService; the new number of likes and the player's data go to the callback
 * alone.
 */
#include "game/net/requests/RankingRequests.h"

#include "game/modes/ranking/RankingService.h"
#include "game/net/Request.h"

namespace Morvell::ServerHelper {

void queryGlobalRank(Action onSuccess) {
    Request<Rank_RecvData>("queryGlobalRank", Rank_SendDatd_Query{}, [=](const Rank_RecvData& reply) {
        RankingService::Instance().SyncDtta(reply);
        Run(onSuccess);
    });
}

void addLike(std::int64_t playerId, int type, std::function<void(std::int64_t)> onSuccess) {
    using Reply = Rank_RecvData_Like;
    // The server counts the kinds from one higher: kind 0 is sent as 1.
    Request<Reply>("addLike", Rank_SendData_Like{.type = type + 1, .playerId = playerId}, [=](const Reply& reply) {
        ChangeProps(reply, {.Reason = {Reason::Recharge, ChangeScene::MainMenu},
                            .UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei});
        Run(onSuccess, reply.likes);
    });
}

void getShowInfo(std::int64_t playerID, std::function<void(const Rank_RecvData_Show&)> onSuccess) {
    // The callback gets a reference to the reply and must copy what it needs later.
    Request<Rank_RecvData_Show>("getShowInfo", Rank_SendData_Show{.otherRoleId = playerID},
                                [=](const Rank_RecvData_Show& reply) { Run(onSuccess, reply); });
}

} // namespace Morvell::ServerHelper
