/*
 * Reports the turret game to the server, from the start of a level over its shots to its end. The
 * end sends the battle's figures, books the gains of the reply, and updates the battle's gold and
 * the mini game's remaining tries before the caller gets the gains. A shot is sent without any
 * callback.
 */
#include "game/net/requests/TurretRequests.h"

#include "game/battle/core/BattleServices.h"
#include "game/config/rows/SkillRows.h"
#include "game/creation/turret/MiniGameService.h"
#include "game/net/Request.h"
#include "game/net/records/TurretRecords.h"

#include <algorithm>

namespace Morvell::ServerHelper {

void startShootBall(int shootBallID, Action onBack, OnError onError) {
    Request<Empty_RecvData>(
        "startShootBall", StartShootBall_SenData{.configId = shootBallID}, [=](const Empty_RecvData&) { Run(onBack); },
        std::move(onError));
}

void shootBall() { Request("shootBall", OnlyRole_SendData()); }

// `ShootBall` and `ShootBallBullet` must still be set, as both are dereferenced here. The figures
// are read before sending, so later changes in the battle do not reach the server.
void endShootBall(GameStatus gameStatus, OnItems onBack) {
    const BattleServices& battles = BattleServices::Instance();
    // Any status other than Failure counts as a success in `fightResult`.
    const EndShootBall_SendData send{.configId = battles.ShootBall->Id,
                                     .mapConfigId = battles.ShootBallBullet->Id,
                                     .fightResult = gameStatus != GameStatus::Failure,
                                     .ballCount = battles.GetBulletNumber(),
                                     .leftBallCount = battles.TurretBulletNumber.Value()};
    Request<EndShootBall_RecvData>("endShootBall", send, [=](const EndShootBall_RecvData& reply) {
        const std::vector<ItemData> gains = ChangeProps(reply.changeResources);
        const auto gold = std::ranges::find(gains, static_cast<int>(GoodsId::Gold), &ItemData::Id);
        // Adds this reply's gold to the battle's sum; a reply without gold leaves the sum as it
        // was.
        if (gold != gains.end()) BattleServices::Instance().ShootBallGold += gold->Num;
        MiniGameService::Instance().SyncWebData(static_cast<int>(MiniGameType::ShootBall), reply.leftFightCount);
        // The flag is set only if the result sent was no failure and the game has not ended by the
        // time the reply arrives. Without data for the game the step is skipped.
        if (ShootBallData* game = MiniGameService::Instance().GetData<ShootBallData>())
            game->CountsRunningTry = send.fightResult == 1 && !BattleServices::Instance().IsEndShootBall();
        Run(onBack, gains);
    });
}

} // namespace Morvell::ServerHelper
