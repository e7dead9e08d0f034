// The player finds his game again, or is told the truth; and no server can lead the game astray.

#include "engine/base/Json.h"
#include "game/app/account/EnergyCountServices.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/app/root/SampleWindows.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/net/requests/DailyRequests.h"
#include "server/core/Database.h"
#include "tests/net/FalseReplies.h"
#include "tests/net/GameFixture.h"
#include "tests/player/AutoPlayer.h"

#include <limits>

using namespace Morvell;
namespace fs = std::filesystem;

namespace {

// Starts the whole game on damaged, old or lying data and checks that the player gets his game
// back or reads the right message. Restart closes the game, lets the test change the folder and
// starts it again on the game's own server; TakeOldFolder puts a stored folder in place of the
// present one. ExpectTold goes from Start to a message and back to Start, so several failures can
// follow one another in one test. Other tests keep the server and falsify its replies with
// Exaggerate before they reach the game.
class ProgressTest : public GameTest {
protected:
    /// Starts the game again, with its own server, after something has happened to its folder.
    void Restart(const std::function<void()>& meanwhile) {
        // The folder may change only between these two calls, while the game holds none of its
        // files.
        EndGame();
        meanwhile();
        StartGame();
        // The empty addresses make the game use its own server, and must be set before anyone logs
        // in.
        ApplicationSettings::Set("GameServer", "");
        ApplicationSettings::Set("LoginServer", "");
    }
    void TakeOldFolder(const char* version = "0") const {
        fs::remove_all(Data);
        fs::copy(Path(OLD_DATA) / version, Data, fs::copy_options::recursive);
    }
    void TapStart() {
        // The box is tapped only while the policy is not yet accepted, as Start may be pressed
        // several times in one game.
        if (!PlayerDataServices::Instance().IsApplyPrivacyPolicy) Player->Tap("Panel_Login/Btn_Select");
        Player->Tap("Panel_Login/Btn_SDKLogin0");
    }
    /// Start leads to this message, and back to Start.
    void ExpectTold(int text) {
        TapStart();
        Player->UntilShown("Panel_PopWindow/Text_Content");
        EXPECT_EQ(Player->Text("Panel_PopWindow/Text_Content"), LanguageHelper::GetLanguage(text));
        if (const char* pictures = std::getenv("PICTURES")) {
            Player->Advance(1);
            Player->SavePicture(Path(pictures) / ("told-" + std::to_string(text) + ".png"));
        }
        PressOk();
        Player->UntilGone("Panel_PopWindow");
        Player->UntilShown("Panel_Login/Btn_SDKLogin0");
    }
    // Accounts is built from Data, so Data has to stand first.
    const Path Data = Folder / "game", Accounts = Data / "Server" / "accounts.db";
};

/// Every amount, count, level and time becomes the least or the most that its type can hold.
void Exaggerate(Json& json, bool isUp, const std::string& name = "") {
    // The argument serves only to name the type: an int becomes 2147483647 or -2147483648, and a
    // time becomes the limit of 64 bits.
    const auto pick = [&]<class T>(T) { json = isUp ? std::numeric_limits<T>::max() : std::numeric_limits<T>::min(); };
    if (json.is_structured()) {
        // The members of an array have their index as name, so plain numbers in a list stay as
        // they are, while objects in it are searched: in {"list":[{"count":3}]} the 3 is changed.
        for (auto& [key, member] : json.items()) Exaggerate(member, isUp, key);
    } else if (name.ends_with("Time") || name.ends_with("Seconds") || name == "now") {
        pick(std::int64_t());
    } else if (name == "count" || name.ends_with("Count") || name == "energy" || name == "loginDays" ||
               name == "level") {
        pick(int());
    }
}

} // namespace

TEST_F(ProgressTest, TheDataFolderAloneLeadsToThePlayer) {
    const Path settings = Data / "settings.json", id = Data / "device-id";
    // The events build on one another, since only the first brings a fresh folder. The settings
    // are lost, then cut short by one byte, then those of another device; at last the device's id
    // itself is cut.
    const std::function<void()> events[] = {
        [&] { TakeOldFolder(), fs::remove(settings); },
        [&] { fs::remove_all(Data / "MorvellDataSave"), fs::resize_file(settings, fs::file_size(settings) - 1); },
        [&] { fs::remove_all(Data / "MorvellDataSave"), WriteFileWhole(settings, R"({"DeviceId":"another's"})"); },
        [&] { fs::remove_all(Data / "MorvellDataSave"), fs::resize_file(id, 20); },
    };
    for (const auto& event : events) {
        Restart(event);
        LogIn();
        EXPECT_EQ(PlayerDataServices::Instance().UserName, "Merlin") << &event - events;
        EXPECT_EQ(PlayerDataServices::Instance().PlayerLevel, 9) << &event - events;
    }
    // Settings that could not be read are put aside under this name and not simply overwritten.
    EXPECT_TRUE(fs::exists(Data / "settings.json.bad"));
}

TEST_F(ProgressTest, ABattleThatAnEarlierVersionLeftGoesOn) {
    Restart([&] { TakeOldFolder("1"); });
    LogIn();
    PressOk();
    AutoPlayer player(*Player, Temper::Careful, 1);
    ASSERT_TRUE(player.UntilAim());
    EXPECT_EQ(PlayerDataServices::Instance().ChapterIndex, 3);
    // Chapter and roll count come from the stored battle; a battle begun anew would not stand at
    // 7. Playing one more round shows that it is not merely displayed.
    EXPECT_EQ(BattleServices::Instance().CurrentBattle->RollCount, 7);
    player.PlayRound();
}

TEST_F(ProgressTest, ThePlayerIsToldWhatBecameOfHisGame) {
    constexpr int unreadable = 147001, tooNew = 147002, restored = 147003, lost = 147004;
    ExpectError("set aside");
    ExpectError("login: 12");
    ExpectError("login refused");
    // The database object is gone at the end of the statement, before Restart starts the game on
    // the same file.
    const auto change = [&](const std::string& sql) { Morvell::Server::Database(Accounts).RunScript(sql); };
    Restart([&] { TakeOldFolder(), change("UPDATE roles SET player = json_set(player, '$.level', 'high')"); });
    ExpectTold(unreadable);
    Restart([&] { TakeOldFolder(), change("PRAGMA user_version = 9999"); });
    ExpectTold(tooNew);

    Restart([&] { TakeOldFolder(); });
    LogIn();
    PlayerDataServices::Instance().UnlockMaxChapterIndex.SetValue(7); // reached after the copy was made
    // A file of 100 bytes is no longer a database, so the game falls back on its copy. The copy
    // still says chapter 3, and the 7 set above is lost.
    Restart([&] { fs::resize_file(Accounts, 100); });
    ExpectTold(restored);
    LogIn();
    EXPECT_EQ(PlayerDataServices::Instance().UserName, "Merlin");
    EXPECT_EQ(PlayerDataServices::Instance().UnlockMaxChapterIndex.Value(), 3);

    PlayerDataServices::Instance().UpdateChapterPassRatio(1, 0.5f);
    // With the copy gone as well, a new account is all that is left. The pass ratio of 0.5 set
    // before belonged to the old one and must not turn up in it.
    Restart([&] { fs::resize_file(Accounts, 100), fs::remove(Accounts.string() + ".good"); });
    ExpectTold(lost);
    LogIn();
    EXPECT_EQ(PlayerDataServices::Instance().GetChapterPassRatio(1), 0) << "nothing of the other's own file";
    Player->Advance(1);
    if (const char* pictures = std::getenv("PICTURES")) Player->SavePicture(Path(pictures) / "begun-anew.png");
}

TEST_F(ProgressTest, AnyFailureOnTheWayInLeadsBackToStart) {
    constexpr int noAnswer = 130166, didNotWork = 130152;
    ExpectError("is no whole number");
    ExpectError("planted");
    ExpectError("could not be sent");
    ExpectError("unreadable");
    Morvell::Server::LocalServer odd;
    // The oldest version that this server names has a part that is not a number, and the game has
    // to survive reading it.
    odd.Start({.DataFolder = Folder / "odd",
               .LoginSecret = ApplicationSettings::Text("LoginSecret"),
               .OldestVersion = "1.0.0-beta"});
    ApplicationSettings::Set("LoginServer", odd.LoginAddress());
    ExpectTold(noAnswer);
    ApplicationSettings::Set("LoginServer", Server.LoginAddress());

    // A list where an object is expected.
    Falsify([](Json& data) { data = Json::array(); });
    ExpectTold(didNotWork);
    NetworkServices::Instance().SetTransport([](auto&&...) -> HttpHandle { throw Error("planted"); });
    ExpectTold(didNotWork);
    // The real transport replaces the throwing one; that the login now works shows that the
    // failures left nothing behind.
    NetworkServices::Instance().SetTransport(SendHttp);
    LogIn();
}

TEST_F(ProgressTest, ItsOwnServerIsNotAskedThroughAProxy) {
    // An exemption in the environment would hide the very thing that is tested.
    for (const char* name : {"no_proxy", "NO_PROXY"}) unsetenv(name);
    // The variable must be set before the start, and is taken back below so that later tests do
    // not inherit it.
    setenv("http_proxy", "http://127.0.0.1:9", 1);
    Restart([] {});
    LogIn();
    Player->Until("the server's time", TimeHelper::IsGetWebTime);
    unsetenv("http_proxy");
}

/// An overflow anywhere on this road ends the test in the sanitizer.
TEST_F(ProgressTest, NumbersOfALyingServerAreBounded) {
    for (const bool isUp : {false, true}) {
        Falsify([=](Json& data) { Exaggerate(data, isUp); });
        LogIn();
        bool isUpdated = false, isBought = false;
        ServerHelper::buyEnergy(true, [&] { isBought = true; });
        // updateEnergy is asked again at each look until its callback has run.
        Player->Until("the replies", [&] { // one is refused while the game itself is asking
            if (!isUpdated) ServerHelper::updateEnergy([&] { isUpdated = true; });
            return isUpdated && isBought;
        });
        UIServices::Instance().OpenWindow(UiEnum::Panel_BuyEnergy, UiLayer::Middle, UiPackageEnum::Main);
        Player->UntilShown("Panel_BuyEnergy");
        Player->Advance(3);
        // Amounts are held between 0 and 2000000000, which leaves room below the largest int of
        // 2147483647.
        EXPECT_EQ(PlayerDataServices::Instance().GetItemNum(GoodsId::Gem), isUp ? 2'000'000'000 : 0);
        EXPECT_GE(EnergyCountServices::Instance().NextrecoverTime, -1);
        // The bound is 8589934592 seconds, far below the limit sent by the server.
        EXPECT_LT(TimeHelper::NextRefreshTime(), std::int64_t(1) << 33);
        GameController::BackToLogin();
    }
}

TEST_F(ProgressTest, LyingLevelsOfGearPetsAndSoulsOverflowNothing) {
    // The true login first gives the account its gear, pets and souls; only the second one
    // receives them with the largest levels.
    LogInAdvanced(*Player);
    GameController::BackToLogin();
    Falsify([](Json& data) { Exaggerate(data, true); });
    LogIn();
    for (const UiEnum window : SampleWindows::Named("Panel_Equip,Panel_EquipData,Panel_Pet,Panel_WarSoul"))
        SampleWindows::Open(*Player, window, Installed / "assets");
}

TEST_F(ProgressTest, ATimeBeyondAllCalendarsIsNotTaken) {
    Morvell::Server::LocalServer odd;
    // The offset is 2 to the power of 62, so the server's time is far outside any calendar.
    odd.Start({.DataFolder = Folder / "odd", .ClockOffset = std::int64_t(1) << 62});
    TimeHelper::SetGameUrl(odd.Address());
    TimeHelper::GetWebTime();
    Player->Advance(3);
    EXPECT_FALSE(TimeHelper::IsGetWebTime());
    TimeHelper::SetGameUrl(Server.Address());
    // The test does not ask for the time again: the game must do so by itself after the bad
    // answer.
    Player->Until("a sound time", TimeHelper::IsGetWebTime);
}
