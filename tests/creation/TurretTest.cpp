// The turret game, played by taps.

#include "tests/creation/TurretFixture.h"

#include "engine/ui/UiParts.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/settings/GameConfigService.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/SkillRows.h"
#include "game/creation/turret/ShootMaps.h"
#include "game/net/requests/TurretRequests.h"
#include "tests/net/Downloaded.h"
#include "tests/player/AutoPlayer.h"
#include "tests/player/Shortcuts.h"

namespace Morvell {
namespace {

// Sounds
constexpr int NextLevel = 11020, Fanfare = 11030;

int GoldOwned() { return PlayerDataServices::Instance().GetItemNum(GoodsId::Gold); }

/// Ten of a sound play at once, and no more.
bool IsHeard(int sound) {
    int more = 0;
    while (more < 10 && AudioServices::Instance().Play2DSound(sound, &AudioServices::Instance(), [] {})) ++more;
    return more > 0 && more < 10;
}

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
        EXPECT_EQ(IsHeard(Fanfare), Run().IsEndShootBall()) << "between the levels the music goes on";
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
    LanguageHelper::SetSystemLanguage(Language::Korean);
    EXPECT_TRUE(MiniGameService::Instance().HaveHint());
    Begin();
    const int granted = Bullets(), gold = GoldOwned();
    for (int i = 0; i < granted + 2; ++i) {
        Player->TapAt({20, 300});
        Player->Advance(0.4f);
    }
    EXPECT_EQ(Bullets(), 0);
    Player->UntilShown("Panel_SettleShootBall");
    EXPECT_TRUE(IsHeard(11031));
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

TEST_F(TurretTest, TheServerKeepsItClosedBeforeItsChapter) {
    LogIn();
    ExpectError("the turret game is not open yet");
    bool isRefused = false;
    ServerHelper::startShootBall(1, {}, [&](std::int64_t, const std::string&) { isRefused = true; });
    Player->Until("the refusal", [&] { return isRefused; });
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

using DownloadedTurretTest = Downloaded<TurretTest>;

TEST_F(DownloadedTurretTest, TheGoldThatIsCountedIsPaidWhateverHeTaps) {
    LogInAdvanced(*Player);
    Begin();
    const int gold = GoldOwned(), award = Run().GetShootBallGold();
    Player->TapAt({20, 300});
    Player->TapAt({20, 320}); // two taps, one bullet
    Player->Until("the shot", [] { return BallServices::Instance().CheckHaveRunBullet(); });
    EXPECT_TRUE(IsHeard(12004));
    Player->Advance(1);
    for (int turn = 0; turn < 100 && !Cubes().empty(); ++turn)
        if (ShootAimed()) Player->Advance(1.7f);
    Player->Until("the count", [] { return Run().CurrentBattle->CurrentFlow == FlowType::LevelUp; });
    Player->Tap("Panel_ShootBall/Btn_Pause");
    Player->UntilShown("Panel_SettleShootBall");
    EXPECT_FALSE(Player->Find("Panel_Pause"));
    EXPECT_TRUE(IsHeard(NextLevel));
    ASSERT_GT(Bullets(), 0);
    EXPECT_EQ(GoldOwned() - gold, award + 50 * Bullets());
    EXPECT_EQ(Player->Text("Panel_ShootBall/Text_GoldNumber"), fmt::format("X{}", GoldOwned() - gold));
    Player->Advance(0.6f);
    Player->Tap("Panel_SettleShootBall/Btn_Close");
    Player->UntilShown("Panel_Home");
    Player->Advance(2);
    Player->Tap("Panel_Main/List_Bottom/2"); // the list had hidden the bar
}

TEST_F(TurretTest, TheTownAndTheBoardOutlastItsScene) {
    LogInAdvanced(*Player);
    const auto leave = [&] {
        GameController::BackMain(MainMenuType::Home);
        Player->UntilShown("Panel_Home");
        Player->Advance(2);
    };
    for (int visit = 0; visit < 2; ++visit) {
        StartChapter(*Player, 1);
        AutoPlayer bot(*Player, Temper::Careful, 1);
        for (int round = 0; round < 2; ++round) bot.PlayRound();
        Picture(fmt::format("board-{}", visit));
        leave();
        Begin();
        TapWorld(Cubes().front());
        Player->Advance(0.7f);
        Picture(fmt::format("visit-{}", visit));
        leave();
        Picture("town");
        for (const char* model : {"Panel_Home/Buildings/1/Model", "Panel_Home/Graph_Hero"})
            EXPECT_TRUE(Player->Find(model).As<UiGraph>()->Hosted()) << model;
    }
}

TEST_F(TurretTest, ANewDayBringsAllTriesBackAlsoInTheMiddleOfOne) {
    LogInAdvanced(*Player);
    Begin();
    const std::int64_t nextDay = TimeHelper::NextRefreshTime();
    Time::PassPaused(static_cast<float>(TimeHelper::OneDayMax));
    Player->Advance(2);
    GameController::BackMain(MainMenuType::Home);
    Player->UntilShown("Panel_Home");
    Player->Until("the new day", [&] { return TimeHelper::NextRefreshTime() != nextDay; });
    Player->Advance(2);
    EXPECT_EQ(Tries(), 3);
}

TEST_F(TurretTest, ATryThatIsCutOffIsNotResumed) {
    LogInAdvanced(*Player);
    Begin();
    EndGame();
    StartGame();
    LogIn();
    Player->UntilShown("Panel_Main");
    Player->Advance(3);
    EXPECT_FALSE(Player->Find("Panel_PopWindow"));
    EXPECT_FALSE(Run().CurrentBattle);
    EXPECT_EQ(Tries(), 2);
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
