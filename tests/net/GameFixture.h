#pragma once
// The whole game with a game server beside it, played by names and without a display.
//
//     LogIn();
//     Player->Tap("Panel_Main/List_Bottom/2");

#include "engine/base/Settings.h"
#include "engine/base/Time.h"
#include "engine/run/Hand.h"
#include "engine/scene/Device.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/root/GameController.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/config/ConfigService.h"
#include "game/net/publisher/DeviceId.h"
#include "game/screens/guides/GuideServices.h"
#include "game/ui/UIServices.h"
#include "server/core/LocalServer.h"
#include "tests/TestFolder.h"
#include "tests/WatchedTest.h"

#include <gtest/gtest.h>


namespace Morvell {

class GameTest : public WatchedTest {
protected:
    GameTest() {
        std::filesystem::remove_all(Folder);
        StartServer();
        StartGame();
    }
    ~GameTest() override {
        EndGame();
        Server.Stop();
        std::filesystem::remove_all(Folder);
    }

    /// On the same port each time, as a server that was away for a moment.
    void StartServer(unsigned seed = 1) {
        static int port = 0;
        Server.Start({.DataFolder = Folder / "server",
                      .AssetFolder = Programs / "assets",
                      .RequestSalt = "482913",
                      .LoginSecret = "k7Qm2xV9rTz4Lp8W",
                      .Port = port,
                      .Seed = seed,
                      .ZoneHours = 0,
                      .HasTestRequests = true,
                      .GiftCodes = {{"WELCOME", 3900}}});
        port = std::stoi(Server.Address().substr(Server.Address().rfind(':') + 1));
    }

    /// With PICTURES in the environment the game draws, and tests may save what they see.
    void StartGame(int width = 750, int height = 1624) {
        Engine = std::make_unique<Runtime>(RuntimeSettings{
            .DataFolder = Folder / "game",
            .SettingsFolder = Folder / "game",
            .Width = width,
            .Height = height,
            .Show = Draws ? RuntimeSettings::Display::OffScreen : RuntimeSettings::Display::None,
            .Seed = 1,
            .TurnsClocksByHand = true});
        MoveClockTo(StartTime);
        Player = std::make_unique<Hand>(*Engine);
        Device::SetLanguage("en-US");
        GameController::Start(Installed / "assets", Folder / "game");
        GuideServices::Instance().ArePlayed = false; // only its own tests want to be led
        ApplicationSettings::Set("GameServer", Server.Address());
        ApplicationSettings::Set("LoginServer", Server.LoginAddress());
        Player->UntilShown("Panel_Login/Btn_SDKLogin0");
        Player->Until("the tables", ConfigService::IsInit);
        Server.GoOn();
    }
    void EndGame() {
        if (Engine) StartTime = Time::UtcSeconds();
        Server.Pause();
        Player.reset();
        Engine.reset();
        GameController::End();
    }

    /// From the login window to the main screen, under another account when it is named. A new player is spared his
    /// first battle and the question for his name.
    void LogIn(const std::string& device = "") {
        PressStart(device);
        SkipFirstBattle();
        Player->UntilGone("Panel_Login");
    }
    void PressStart(const std::string& device = "") {
        if (!device.empty()) DeviceId::Keep(device);
        Player->UntilShown("Panel_Login/Btn_SDKLogin0");
        if (!PlayerDataServices::Instance().IsApplyPrivacyPolicy) Player->Tap("Panel_Login/Btn_Select");
        Player->Tap("Panel_Login/Btn_SDKLogin0");
    }
    /// After Start was pressed.
    void SkipFirstBattle() {
        Player->Until("the login", [] { return PlayerDataServices::Instance().IsLoggedIn(); });
        PlayerDataServices::Instance().OpenedChangeNick.SetValue(true);
        PlayerCoustomData& own = PlayerDataServices::Instance().CoustomData;
        if (!std::exchange(own.FightGuide, true)) own.SaveToServer();
    }

    /// Answers a message box, once it has popped up.
    void PressOk() {
        Player->UntilShown("Panel_PopWindow/Btn_OK");
        Player->Advance(0.5f);
        Player->Tap("Panel_PopWindow/Btn_OK");
    }
    /// Waits for the window of rewards and closes it at once.
    void CloseReward() {
        Player->UntilShown("Panel_Receive");
        UIServices::Instance().CloseWindow(UiEnum::Panel_Receive);
        Player->UntilGone("Panel_Receive");
    }
    /// The same as a player does it: he watches the rewards come, then taps.
    void TakeReward() {
        Player->UntilShown("Panel_Receive");
        Player->Advance(2);
        Player->TapAt({375, 1400});
        Player->UntilGone("Panel_Receive");
    }
    /// Chooses what a slot of an offer holds.
    void ChooseInSlot(const std::string& slot, int option) {
        Player->Tap(slot);
        Player->UntilShown("Panel_GiftAwardSelect");
        Player->Advance(0.5f);
        Player->Tap("Panel_GiftAwardSelect/ListContent/" + std::to_string(option));
        Picture("choice");
        Player->Tap("Panel_GiftAwardSelect/Btn_Common");
        Player->UntilGone("Panel_GiftAwardSelect");
    }

    static void MoveClockTo(std::int64_t time) {
        Time::TurnWallClockByHand(std::chrono::system_clock::time_point(std::chrono::seconds(time)));
    }

    /// Saves what is on screen, when there is a folder PICTURES.
    void Picture(const std::string& name) {
        if (const char* folder = std::getenv("PICTURES")) Player->SavePicture(Path(folder) / (name + ".png"));
    }
    /// The same, once everything has popped in.
    void SettledPicture(const std::string& name) {
        if (Draws) Player->Advance(0.5f);
        Picture(name);
    }

    const Path Programs = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    Path Installed = Programs; ///< where the game finds its settings and bundles
    const Path Folder = TestFolder("game-test");
    /// When the next game starts: at first on Friday, 15 January 2027, at eight, and then where the last one ended.
    std::int64_t StartTime = 1'800'000'000;
    bool Draws = std::getenv("PICTURES") != nullptr;
    Morvell::Server::LocalServer Server;
    std::unique_ptr<Runtime> Engine;
    std::unique_ptr<Hand> Player;
};

} // namespace Morvell
