// The whole application from its first frame to its end, without a screen.

#include "game/app/root/GameController.h"
#include "game/app/framework/TimerService.h"
#include "game/app/helpers/PathHelper.h"
#include "game/app/save/LocalData.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"
#include "engine/base/Time.h"
#include "engine/run/Runtime.h"
#include "engine/scene/Device.h"
#include "tests/TestFolder.h"

#include <gtest/gtest.h>

using namespace Morvell;

namespace {
class AppRun : public testing::Test {
protected:
    AppRun() { std::filesystem::remove_all(Data); }
    ~AppRun() override {
        Close();
        std::filesystem::remove_all(Data);
    }
    void Open() {
        const Path programs = std::filesystem::read_symlink("/proc/self/exe").parent_path();
        Engine = std::make_unique<Runtime>(RuntimeSettings{
            .DataFolder = Data, .SettingsFolder = Data, .Show = RuntimeSettings::Display::None, .TurnsClocksByHand = true});
        Device::SetLanguage("ja-JP");
        GameController::Start(programs / "assets", Data);
        Engine->Advance(0.5f);
    }
    void Close() {
        Engine.reset();
        GameController::End();
        ConfigService::PreLoad();
    }
    const Path Data = TestFolder("run-test");
    std::unique_ptr<Runtime> Engine;
};
} // namespace

TEST_F(AppRun, StartsWithItsTablesAndKeepsTheLanguage) {
    int opened = 0;
    const auto openLoginPanel = std::exchange(RoomLinks::OpenLoginPanel, [&] { ++opened; });
    Open();
    EXPECT_EQ(opened, 1);
    EXPECT_TRUE(ConfigService::IsInit());
    EXPECT_EQ(SceneServices::Instance().CurScene, SceneEnum::Login);
    EXPECT_EQ(LanguageHelper::SystemLanguage(), Language::English) << "the game does not speak Japanese";
    const std::string ok = LanguageHelper::GetLanguage(110001);
    EXPECT_NE(ok, "110001");
    LanguageHelper::SetSystemLanguage(Language::ChineseSimplified);
    EXPECT_NE(LanguageHelper::GetLanguage(110001), ok);
    EXPECT_EQ(LanguageHelper::GetLanguage(4321), "4321");
    Close();
    Open();
    EXPECT_EQ(LanguageHelper::SystemLanguage(), Language::ChineseSimplified);
    RoomLinks::OpenLoginPanel = openLoginPanel;
}

TEST_F(AppRun, APauseSavesAndALoginCanBeLeft) {
    int opened = 0;
    const auto openLoginPanel = std::exchange(RoomLinks::OpenLoginPanel, [&] { ++opened; });
    Open();
    DataSaveHelper::SetAccountId(5);
    DataSaveHelper::LoadData(LocalDataType::Player);
    LocalDataInt gold("test");
    gold.SetValue(12);
    Engine->Pause(true);
    DataSaveHelper::LoadData(LocalDataType::Player); // what stands in the file
    EXPECT_EQ(gold, 12);
    Engine->Pause(false);

    const GameController* root = &GameController::Instance();
    bool isRunning = true;
    TimerService::Instance().Decrease(&TimerService::Instance(), 0.1f, [&] { isRunning = false; });
    SceneServices::Instance().LoadScene(SceneEnum::GameScene);
    Engine->Frame(0.01f);
    gold.SetValue(13);
    UIServices& windows = UIServices::Instance();
    windows.OpenLoad(true);
    PopWindowTask::Create("first", "shown").OpenUI();
    PopWindowTask::Create("second", "waits for the first").OpenUI();
    EXPECT_EQ(windows.CheckOpenPanelCount(), 2);
    GameController::BackToLogin();
    Engine->Advance(2);
    EXPECT_EQ(windows.CheckOpenPanelCount(), 0) << "nothing of the account lies over the login window";
    EXPECT_TRUE(isRunning) << "timers end with the account";
    EXPECT_EQ(SceneServices::Instance().CurScene, SceneEnum::Login);
    EXPECT_EQ(&GameController::Instance(), root) << "the root survives scenes";
    EXPECT_EQ(opened, 2);
    DataSaveHelper::SetAccountId(5);
    DataSaveHelper::LoadData(LocalDataType::Player);
    EXPECT_EQ(gold, 13);
    RoomLinks::OpenLoginPanel = openLoginPanel;
}

TEST_F(AppRun, WithoutABattleThePlayerStillComesBackToTheMainWindow) {
    Open();
    bool isLoadShown = false, isMainShown = false;
    const auto openLoad = std::exchange(RoomLinks::OpenLoad, [&](bool isShown) { isLoadShown = isShown; });
    const auto showMain = std::exchange(RoomLinks::ShowMainPanel, [&](bool isShown, MainMenuType) { isMainShown = isShown; });
    GameController::BackMain(MainMenuType::Home);
    EXPECT_TRUE(isLoadShown);
    Engine->Frame(0.01f);
    EXPECT_TRUE(isMainShown);
    EXPECT_FALSE(isLoadShown);
    RoomLinks::OpenLoad = openLoad;
    RoomLinks::ShowMainPanel = showMain;
}
