// The way into the game and back, against a real server.

#include "engine/base/Random.h"
#include "game/battle/levels/LevelService.h"
#include "game/net/NetworkServices.h"
#include "game/net/ServerHelper.h"
#include "game/net/requests/PlayerRequests.h"
#include "tests/net/GameFixture.h"
#include "tests/player/AutoPlayer.h"

using namespace Morvell;

namespace {
PlayerDataServices& Account() { return PlayerDataServices::Instance(); }
constexpr int Gold = 1000;
} // namespace

// Two accounts take turns in one process, then the first returns after a restart. The server's
// folder outlives EndGame, so the role and its gold must come from there.
TEST_F(GameTest, EachAccountFindsItsOwnThings) {
    Player->Tap("Panel_Login/Btn_SDKLogin0");
    Player->Advance(1);
    EXPECT_TRUE(Player->Find("Panel_Login/Btn_SDKLogin0")) << "not before the player agrees";
    EXPECT_FALSE(Account().IsLoggedIn());

    LogIn("first");
    EXPECT_EQ(SceneServices::Instance().CurScene, SceneEnum::GameScene);
    EXPECT_EQ(Account().PlayerLevel, 1);
    const std::int64_t first = Account().RoleId;
    const int gold = Account().GetItemNum(Gold);
    bool isGiven = false;
    // The gold is counted only after the callback, when the answer has arrived.
    ServerHelper::TestAddItem({{Gold, 123, -1}}, [&] { isGiven = true; });
    Player->Until("the gold", [&] { return isGiven; });
    EXPECT_EQ(Account().GetItemNum(Gold), gold + 123);

    GameController::BackToLogin();
    LogIn("second");
    EXPECT_NE(Account().RoleId, first);
    // A new account starts with what the first one had at its start, without the 123 added since.
    EXPECT_EQ(Account().GetItemNum(Gold), gold);

    EndGame();
    StartGame();
    LogIn("first");
    EXPECT_EQ(Account().RoleId, first);
    EXPECT_EQ(Account().GetItemNum(Gold), gold + 123);
}

TEST_F(GameTest, AServerThatIsAwayLeadsBackToTheLoginUntilItReturns) {
    ExpectError("saveMapData error");
    ExpectError("the login server: Network Error");
    LogIn("first");
    const NetworkServices& network = NetworkServices::Instance();
    // With no request left open, the one sent after the stop is the only one that can fail.
    Player->Until("the answers", [&] { return network.HasEnded(network.LastNetId()); });
    Server.Stop();
    ServerHelper::saveMapData("7", "lost");
    PressOk();
    Player->UntilShown("Panel_Login/Btn_SDKLogin0");

    // The server is still away, so this attempt ends in a message box too, and the login window
    // has to stay usable.
    Player->Tap("Panel_Login/Btn_SDKLogin0");
    PressOk();
    // It returns on the same port, so the addresses in the game's settings still hold.
    StartServer();
    Server.Disturb({.What = Server::Fault::Refuse, .Request = "login", .Code = 0}); // a success without an account
    Player->Tap("Panel_Login/Btn_SDKLogin0");
    PressOk();
    // No GoOn comes before this, so the false success must have been used up by the one attempt
    // above.
    LogIn();
    EXPECT_TRUE(Account().IsLoggedIn());
}

TEST_F(GameTest, AServerThatCannotStoreAnythingCanBeTriedAgain) {
    ExpectError("make the folder");
    ExpectError("the login server: Network Error");
    ApplicationSettings::Set("GameServer", "");
    ApplicationSettings::Set("LoginServer", "");
    const Path accounts = Folder / "game" / "Server";
    // A plain file stands where the folder is to be made, so making it fails. Once it is removed,
    // the next attempt must succeed without a restart.
    WriteFileWhole(accounts, "no folder");
    Player->Tap("Panel_Login/Btn_Select");
    // Tapped by hand, because LogIn would wait for a login that cannot come.
    Player->Tap("Panel_Login/Btn_SDKLogin0");
    PressOk();
    std::filesystem::remove(accounts);
    LogIn();
    EXPECT_TRUE(Account().IsLoggedIn());
}

TEST_F(GameTest, ASlowServerShowsTheMaskAndABanEndsTheLogin) {
    ExpectError("consumeResources: 132");
    LogIn("first");
    // The delay is far longer than any wait here, so the mask stays up until GoOn releases the
    // answer.
    Server.Disturb({.What = Server::Fault::Slow, .Request = "consumeResources", .Seconds = 600});
    ServerHelper::consumeResources(Gold, 1);
    Player->UntilShown("Panel_WaitWebBack");
    Server.GoOn();
    Player->UntilGone("Panel_WaitWebBack");

    Server.Disturb(
        {.What = Server::Fault::Refuse, .Request = "consumeResources", .Code = NetworkServices::PlayerBanned});
    ServerHelper::consumeResources(Gold, 1);
    // Sent right behind the request that meets the ban. One message box has to do for both.
    ServerHelper::saveMapData("7", "never answered");
    PressOk();
    Player->UntilShown("Panel_Login/Btn_SDKLogin0");
    EXPECT_FALSE(Account().IsLoggedIn());
}

TEST_F(GameTest, TheServerHearsOfANewDayOnceAndSetsTheNext) {
    LogIn("first");
    Player->Until("the server's time", TimeHelper::IsGetWebTime);
    const std::int64_t nextDay = TimeHelper::NextRefreshTime();
    // Puts the refresh one second into the past, so the day change falls due at once. The clock
    // itself has not moved, so the server must name the same next day as before.
    TimeHelper::SetNextRefreshTime(TimeHelper::ClientNowSeconds() - 1);
    Player->Until("the new day", [&] { return TimeHelper::NextRefreshTime() == nextDay; });
}

TEST_F(GameTest, MidnightInTheLoginWindowBeginsTheNewDay) {
    LogIn();
    Player->Until("the server's time", TimeHelper::IsGetWebTime);
    const int today = TimeHelper::Day();
    const std::int64_t midnight = TimeHelper::NextRefreshTime();
    GameController::BackToLogin();
    // One minute past midnight, while nobody is logged in: the change has to be noticed by the
    // login itself.
    MoveClockTo(midnight + 60);
    LogIn();
    EXPECT_EQ(TimeHelper::Day(), today + 1);
}

TEST_F(GameTest, ASecondGameInheritsNothingAndLooksLeaveTheRulesAlone) {
    // Each game starts with the same seed, so the second game's first draw must equal this one. It
    // is taken only after a login and a draw from LooksRandom, which proves that neither uses up
    // numbers of Random.
    const std::uint64_t firstDraw = Random::Bits();
    LogIn();
    EndGame();
    StartGame();
    // These values are static and outlive the Runtime, so ending the game has to clear them.
    EXPECT_EQ(ServerHelper::cacheToken, 0);
    EXPECT_FALSE(TimeHelper::IsGetWebTime());
    EXPECT_EQ(TimeHelper::NextRefreshTime(), 0);
    LogIn();
    LooksRandom::Bits();
    EXPECT_EQ(Random::Bits(), firstDraw);
}

TEST_F(GameTest, TheBuiltInSnapshotNeedsNoServer) {
    GameController::Instance().ConnectType = ConnectType::Test;
    // Not LogIn, which would mark the first battle as done; here that battle is wanted.
    PressStart();
    Player->UntilShown("Panel_Battle");
    // From now on a request to this server would fail and bring up the message box that is looked
    // for below.
    Server.Stop();
    Player->Advance(40); // the battle reports its figures meanwhile
    EXPECT_FALSE(Player->Find("Panel_PopWindow"));
    // Noted during the battle: playing it to the end must not unlock a chapter.
    const int chapter = LevelService::Instance().UnlockChapter;
    AutoPlayer player(*Player, Temper::Careful, 1);
    player.PlayToTheEnd();
    player.LeaveResult();
    Player->Tap("Panel_Main/List_Bottom/2");
    Player->UntilShown("Panel_Home");
    EXPECT_GT(Account().GetItemNum(GoodsId::Energy), 0);
    EXPECT_EQ(LevelService::Instance().UnlockChapter, chapter);
}
