// The turret game, played by taps.

#include "tests/creation/TurretFixture.h"

#include "game/app/settings/GameConfigService.h"
#include "game/config/rows/SkillRows.h"
#include "game/creation/turret/ShootMaps.h"
#include "game/net/requests/TurretRequests.h"

namespace Morvell {
namespace {

int GoldOwned() { return PlayerDataServices::Instance().GetItemNum(GoodsId::Gold); }

TEST_F(TurretTest, AimedShotsWinEveryLevelWithItsOwnBullets) {
    LogInAdvanced(*Player);
    Begin();
    for (const ShootBallConfig* level : ConfigService::GetAll<ShootBallConfig>()) {
        ASSERT_EQ(Run().ShootBall, level);
        const int granted = Bullets(), gold = GoldOwned(), shown = Run().GetShootBallGold();
        const int before = Run().ShootBallGold;
        const std::size_t cubes = Cubes().size();
        Player->Advance(2);
        EXPECT_EQ(Cubes().size(), cubes) << "they stand by themselves";
        Picture(fmt::format("level-{}", level->Id));
        PlayLevel();
        fmt::print("level {}: {} cubes, {} shots of {}\n", level->Id, cubes, granted - Bullets(), granted);
        ASSERT_FALSE(Map().Carrier->HaveCube());
        EXPECT_LE(granted - Bullets(), Run().ShootBallBullet->BulletNumber) << "as after a lost try";
        EXPECT_EQ(GoldOwned() - gold, shown - before + 50 * Bullets());
        EXPECT_EQ(Tries(), Run().IsEndShootBall() ? 2 : 3);
        if (level->Id == 1) Picture("won");
        if (Run().IsEndShootBall()) break;
        Player->Tap("Panel_SettleShootBall/Btn_Func");
        Player->Advance(0.6f);
    }
    EXPECT_FALSE(Player->Find("Panel_SettleShootBall/Btn_Func"));
    Player->Tap("Panel_SettleShootBall/Btn_Close");
    Player->UntilShown("Panel_Home");
    Player->Until("the world's end", [] { return !MapTool::Instance; });
    EXPECT_EQ(Tries(), 2);
}

TEST_F(TurretTest, LostAndAbandonedTriesAreUsedUp) {
    LogInAdvanced(*Player);
    EXPECT_TRUE(MiniGameService::Instance().HaveHint());
    Begin();
    const int granted = Bullets(), gold = GoldOwned();
    for (int i = 0; i < granted + 2; ++i) {
        Player->TapAt({20, 300});
        Player->Advance(0.4f);
    }
    EXPECT_EQ(Bullets(), 0);
    Player->UntilShown("Panel_SettleShootBall");
    Player->Advance(0.6f);
    Picture("lost");
    EXPECT_EQ(Tries(), 2);
    EXPECT_EQ(GoldOwned(), gold);
    Player->Tap("Panel_SettleShootBall/Btn_Func");
    Player->Advance(1);
    EXPECT_EQ(Player->Text("Panel_ShootBall/Text_HaveNumber"), fmt::format("X{}", granted));
    Player->Tap("Panel_ShootBall/Btn_Pause");
    Player->Tap("Panel_Pause/Btn_Home");
    PressOk();
    Player->UntilShown("Panel_Home");
    Player->Advance(2);
    EXPECT_EQ(Tries(), 1);

    Begin(); // the last try goes on after a win
    PlayLevel();
    EXPECT_TRUE(Player->Find("Panel_SettleShootBall/Btn_Func"));
    Player->Tap("Panel_SettleShootBall/Btn_Close");
    Player->UntilShown("Panel_Home");
    Player->Advance(2);
    EXPECT_FALSE(MiniGameService::Instance().HaveHint());
    OpenList();
    EXPECT_TRUE(Player->Find("Panel_MiniGame/Btn_Start")->IsGrayed());
    Player->Tap("Panel_MiniGame/Btn_Close");

    ExpectError("no more tries today");
    ExpectError("this level is not reached");
    for (const int level : {1, 5}) {
        bool isRefused = false;
        ServerHelper::startShootBall(level, {}, [&](std::int64_t, const std::string&) { isRefused = true; });
        Player->Until("the refusal", [&] { return isRefused; });
    }
}

TEST_F(TurretTest, ThePauseHoldsWhatFlies) {
    LogInAdvanced(*Player);
    Begin();
    const int granted = Bullets();
    const std::vector<Vec3> standing = Cubes();
    Player->TapAt({20, 300});
    TapWorld(standing.front()); // while he winds up: one bullet, after the second tap
    Player->Advance(0.45f);
    Picture("shot");
    Player->Advance(0.2f);
    Picture("hit");
    GameController::GamePause();
    Player->Advance(0.1f);
    const std::vector<Vec3> held = Cubes();
    EXPECT_NE(held, standing);
    Player->Advance(4);
    Picture("pause");
    EXPECT_EQ(Cubes(), held);
    EXPECT_TRUE(BallServices::Instance().CheckHaveRunBullet());
    Player->Tap("Panel_Pause/Btn_Continue");
    Player->Advance(3.2f);
    EXPECT_LT(Cubes().size(), standing.size());
    EXPECT_FALSE(BallServices::Instance().CheckHaveRunBullet());
    EXPECT_EQ(Bullets(), granted - 1);
}

TEST_F(TurretTest, AuthorsAreToldOfBadMaps) {
    ShootMapConfig maps{{{1, "Island", {}, {{"Middle", {{"Heap"}, {"Gone"}}}}},
                         {2, "", {}, {{"Middle", {{"Heap"}}}}},
                         {3, "Island", {}, {{"Middle", {}}}}}};
    std::vector<int> withoutCarrier;
    std::set<int> badGroups;
    ShootBall::CheckData(maps, {"Heap"}, withoutCarrier, badGroups);
    EXPECT_EQ(withoutCarrier, std::vector{2});
    EXPECT_EQ(badGroups, (std::set{1, 3}));
    ShootBall::CheckData(maps, {"Heap"});
    EXPECT_EQ(maps.ShootMapDatas[0].CarrierDotDatas[0].RandomCubeGroup.size(), 1u);
    LogIn();
    for (const ShootBallConfig* level : ConfigService::GetAll<ShootBallConfig>())
        for (const int id : level->ShootMapData)
            EXPECT_TRUE(ShootBall::HaveShootMap(GameConfigService::Instance().ShootMap(), id));
}

} // namespace
} // namespace Morvell
