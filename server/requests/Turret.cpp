// The turret game. A try lasts from level to level until one is lost, the last is won or the player leaves.

#include "game/config/rows/FarmRows.h"
#include "game/config/rows/SkillRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/TurretRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Fights.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// StartShootBall opens a level and EndShootBall closes it, moving on after a win. Level 0 means
// that no level is waiting, so just the first one can be started.
struct TurretTry {
    static constexpr Kept As{"turret"};
    int Level = 0; ///< that is played, or that comes next
    bool IsPlaying = false;
    bool GoesOn = false; ///< the level before was won: this one costs no try
    // Gathered from the levels won in this try and added to the bullets of the following ones.
    int AddedBullets = 0;
    template <class F> void Fields(F&& f) {
        f("level", Level), f("isPlaying", IsPlaying), f("goesOn", GoesOn), f("addedBullets", AddedBullets);
    }
};

struct TurretToday {
    static constexpr Kept As{"turret", Kept::Today};
    int Tries = 0;
    template <class F> void Fields(F&& f) { f("tries", Tries); }
};

const MiniGameConfig& TurretGame() {
    constexpr int id = 1000;
    return RowOf<MiniGameConfig>(id);
}

int TurretTriesLeft(Visit& visit) { return std::max(0, TurretGame().JoinCount - visit.Mine<TurretToday>().Tries); }

Empty_RecvData StartShootBall(Visit& visit, const StartShootBall_SenData& send) {
    Require(HighestChapter(visit) >= TurretGame().OpenChapter, "the turret game is not open yet");
    TurretTry& now = visit.Mine<TurretTry>();
    // The first level is the row with the lowest id.
    const int first = std::ranges::min(ConfigService::GetAll<ShootBallConfig>(), {}, &ShootBallConfig::Id)->Id;
    // The test for 0 keeps a request for level 0 from matching when nothing is waiting.
    const bool isDue = now.Level != 0 && send.configId == now.Level;
    Require(isDue || send.configId == first, "this level is not reached");
    // A level after a win is free. Starting over at the first one while level 4 waits costs a try,
    // and so does repeating a level that was lost or left.
    if (!isDue || !now.GoesOn) {
        Require(TurretTriesLeft(visit) > 0, "no more tries today");
        ++visit.Mine<TurretToday>().Tries;
        now.AddedBullets = 0;
    }
    // The fields not named fall back to their defaults: GoesOn becomes false, so the free start is
    // used up. AddedBullets is read before the assignment and survives it.
    now = {.Level = static_cast<int>(send.configId), .IsPlaying = true, .AddedBullets = now.AddedBullets};
    return {};
}

/// A tap is not always a bullet, and its request may be lost or late: nothing is paid by it.
Empty_RecvData HearTurretShot(Visit&, const OnlyRole_SendData&) { return {}; }

EndShootBall_RecvData EndShootBall(Visit& visit, const EndShootBall_SendData& send) {
    TurretTry& now = visit.Mine<TurretTry>();
    // IsPlaying is cleared below, so one start allows one end, and a repeated report wins nothing.
    Require(now.IsPlaying && send.configId == now.Level, "this level is not being played");
    const ShootBallConfig& level = RowOf<ShootBallConfig>(now.Level);
    Require(Has(level.ShootMapData, send.mapConfigId), "the level has no such map");
    now.IsPlaying = false;
    if (send.fightResult == 1) {
        const int granted = RowOf<ShootBallBulletConfig>(send.mapConfigId).BulletNumber + now.AddedBullets;
        // The client's count is capped by what the level can leave: 20 bullets, 5 added and a
        // MinBall of 3 allow 22 at most.
        const int left = std::min(send.leftBallCount, granted - level.MinBall);
        visit.GiveAward(level.AwardID);
        // The award named by BlockData is given once for each ball left.
        if (left > 0) visit.GiveAward(std::atoi(TurretGame().BlockData.c_str()), left);
        now.AddedBullets += level.AddBulletNumber;
        // Levels must have consecutive ids, since a gap would end the try as if the last level
        // were won.
        now.GoesOn = ConfigService::Get<ShootBallConfig>(level.Id + 1) != nullptr;
        now.Level = now.GoesOn ? level.Id + 1 : 0;
    }
    // The bool counts as 1: after a win with no tries left the player still sees one, for the
    // level that is free. After a loss it is false, as the start cleared it.
    return {visit.Resources(), level.Id, TurretTriesLeft(visit) + now.GoesOn};
}
} // namespace

void AddTurretRequests(Requests& requests) {
    requests.Add("startShootBall", StartShootBall);
    requests.Add("shootBall", HearTurretShot);
    requests.Add("endShootBall", EndShootBall);
    requests.On.Login.Add([](Visit&, Login_RecvData& reply) { reply.smallGameEnable = true; });
    requests.On.Snapshot([](Visit& visit, auto& reply) {
        reply.miNiGameItemP = {{TurretGame().Id, TurretTriesLeft(visit)}};
    });
}

} // namespace Morvell::Server
