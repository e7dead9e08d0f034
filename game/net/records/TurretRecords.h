#pragma once
// The turret game: the start and the end of a level.

#include "game/net/records/ItemRecords.h"

namespace Morvell::ServerHelper {

struct StartShootBall_SenData : Account_SendData {
    std::int64_t configId = 0; ///< the level
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("configId", configId); }
};

struct EndShootBall_SendData : Account_SendData {
    int configId = 0;
    int mapConfigId = 0; ///< a row of ShootBallBulletConfig
    int fightResult = 0;
    int ballCount = 0; ///< the bullets that the level has granted
    int leftBallCount = 0; ///< "shootBall" can't tell: it counts taps, and two within one wind-up release one bullet
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("configId", configId), f("mapConfigId", mapConfigId);
        f("fightResult", fightResult), f("ballCount", ballCount), f("leftBallCount", leftBallCount);
    }
};

struct EndShootBall_RecvData {
    std::vector<Item2> changeResources;
    int configId = 0;
    int leftFightCount = 0; ///< tries; one that goes on is among them
    template <class F> void Fields(F&& f) {
        f("changeResources", changeResources), f("configId", configId), f("leftFightCount", leftFightCount);
    }
};

} // namespace Morvell::ServerHelper
