// The whole application from its first frame to its end, without a screen.

#include "game/app/framework/EventServices.h"
#include "game/app/root/GameController.h"
#include "game/app/framework/TimerService.h"
#include "game/app/helpers/PathHelper.h"
#include "game/app/save/LocalData.h"
#include "game/app/scene/SmallComponents.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/resources/ResourcesService.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"
#include "engine/base/Time.h"
#include "engine/bundles/Bundle.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Puppet.h"
#include "engine/draw/SceneTemplate.h"
#include "engine/run/Runtime.h"
#include "engine/scene/Device.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"
#include "tests/TestFolder.h"
#include "tests/WatchedTest.h"

#include <gtest/gtest.h>

using namespace Morvell;

namespace {
// Runs the application without a screen, on clocks that move only when a test turns them. Each
// test begins without saved data, and Close followed by Open acts as a restart on the same data
// folder.
class AppRun : public WatchedTest {
protected:
    // A run that was broken off may have left its folder behind, so it is cleared before the test
    // as well as after it.
    AppRun() { std::filesystem::remove_all(Data); }
    // The application must end before its data folder is removed under it.
    ~AppRun() override {
        Close();
        std::filesystem::remove_all(Data);
    }
    void Open() {
        // The assets lie beside the test program, so they are found from any working directory.
        const Path programs = std::filesystem::read_symlink("/proc/self/exe").parent_path();
        // The runtime has to exist before the controller starts, and Close takes them down in the
        // order runtime, then controller.
        Engine = std::make_unique<Runtime>(RuntimeSettings{
            .DataFolder = Data, .SettingsFolder = Data, .Show = RuntimeSettings::Display::None, .TurnsClocksByHand = true});
        Device::SetLanguage("ja-JP");
        GameController::Start(programs / "assets", Data);
        Engine->Advance(0.5f);
    }
    // May be called twice, as happens when a test closes by itself and the destructor follows:
    // resetting an empty pointer does nothing.
    void Close() {
        Engine.reset();
        GameController::End();
    }
    const Path Data = TestFolder("run-test");
    std::unique_ptr<Runtime> Engine;
};
} // namespace

TEST_F(AppRun, StartsWithItsTablesAndKeepsTheLanguage) {
    Open();
    EXPECT_TRUE(UIServices::Instance().IsWindowOpen(UiEnum::Panel_Login));
    EXPECT_TRUE(ConfigService::IsInit());
    EXPECT_EQ(SceneServices::Instance().CurScene, SceneEnum::Login);
    EXPECT_EQ(LanguageHelper::SystemLanguage(), Language::English) << "the game does not speak Japanese";
    // A text that is not in the table comes back as its number, as 4321 does below. A result other
    // than the number therefore shows that the row was found.
    const std::string ok = LanguageHelper::GetLanguage(110001);
    EXPECT_NE(ok, "110001");
    LanguageHelper::SetSystemLanguage(Language::ChineseSimplified);
    EXPECT_NE(LanguageHelper::GetLanguage(110001), ok);
    EXPECT_EQ(LanguageHelper::GetLanguage(4321), "4321");
    Close();
    // Open sets the device to Japanese again, so Chinese can only come from what the first run
    // saved.
    Open();
    EXPECT_EQ(LanguageHelper::SystemLanguage(), Language::ChineseSimplified);
}

TEST_F(AppRun, APauseSavesAndALoginCanBeLeft) {
    Open();
    // The account has to be named before its data is loaded, because the id decides which set is
    // read.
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
    // This timer would clear the flag after 0.1 seconds. The single frame of 0.01 is too short for
    // that, but the two seconds after BackToLogin are not, so the flag stays true only if the
    // timer was dropped.
    TimerService::Instance().Decrease(&TimerService::Instance(), 0.1f, [&] { isRunning = false; });
    SceneServices::Instance().LoadScene(SceneEnum::GameScene);
    Engine->Frame(0.01f);
    // Nothing here saves the 13. Finding it again after the next login shows that going back to
    // the login writes the account first.
    gold.SetValue(13);
    UIServices& windows = UIServices::Instance();
    windows.OpenLoad(true);
    PopWindowTask::Create("first", "shown").OpenUI();
    PopWindowTask::Create("second", "waits for the first").OpenUI();
    EXPECT_EQ(windows.CheckOpenPanelCount(), 3);
    GameController::BackToLogin();
    Engine->Advance(2);
    EXPECT_EQ(windows.CheckOpenPanelCount(), 1) << "nothing of the account lies over the login window";
    EXPECT_TRUE(isRunning) << "timers end with the account";
    EXPECT_EQ(SceneServices::Instance().CurScene, SceneEnum::Login);
    EXPECT_EQ(&GameController::Instance(), root) << "the root survives scenes";
    EXPECT_TRUE(UIServices::Instance().IsWindowOpen(UiEnum::Panel_Login));
    DataSaveHelper::SetAccountId(5);
    DataSaveHelper::LoadData(LocalDataType::Player);
    EXPECT_EQ(gold, 13);
}

TEST_F(AppRun, ACoinSpinsAboutItsOwnAxis) {
    Open();
    const Ref<SceneObject> coin = ResourcesService::Instance().GetSceneObject("Drop", "Coin");
    const Ref<SceneObject> body = coin->FindChild("Body");
    // With this quarter turn about Z, the body's own Y no longer points along its parent's Y, so a
    // spin about the wrong one of the two would be noticed.
    body->SetLocalRotation({0, 0, 90});
    const Ref<Rotate> spin = body->Add<Rotate>();
    spin->Axis = Rotate::RotateAxis::Y;
    spin->Speed = 240;
    // A matrix column is one axis of the body as seen in the world: column 0 is its X, column 1
    // its Y.
    const auto axis = [&](int number) { return Vec3(body->WorldMatrix()[number]); };
    const Vec3 x = axis(0), y = axis(1);
    Engine->Advance(0.75f); // half a turn
    // 240 degrees a second for 0.75 seconds make 180 degrees. X then points the other way, with a
    // product of -1, and Y, the axis of the spin, has not moved.
    EXPECT_NEAR(glm::dot(axis(0), x), -1, 0.01f);
    EXPECT_NEAR(glm::dot(axis(1), y), 1, 0.001f);
}

TEST_F(AppRun, WhatIsMissingOrMistypedIsAnError) {
    Open();
    ResourcesService::Instance().GetSceneObject("Drop", "Nothing");
    ExpectError("Nothing not in Drop");

    UiRoot::Instance().Create<UiLoader>("Loader_Icon")->SetUrl("ui://Login/nothing");
    ExpectError("There is no picture ui://Login/nothing");

    // A puppet without a shape has no clips at all, so playing one must report an error and not
    // crash.
    SceneObject::Create("Slime")->Add<Puppet>(nullptr)->Play("fly", false);
    ExpectError("There is no clip fly for Slime");

    struct Listener : RefTarget {
        void OnGrade(std::int64_t) {}
    } listener;
    EventServices::AddListener<&Listener::OnGrade>(CustomEventType::GradePet, &listener);
    // The 5 is an int, while the listener takes a 64-bit number. Argument types must match
    // exactly, and a mismatch is reported instead of converted.
    EventServices::Broadcast(CustomEventType::GradePet, 5);
    ExpectError("广播事件错误");
}

TEST_F(AppRun, AllUnitsEffectsAndObjectsAreWhole) {
    const Path folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "assets";
    Open(); // the game knows its own layers and components
    // Capturing begins after Open, so only warnings from loading the bundles count at the end.
    const LogCapture log;
    int objects = 0;
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        // Bundles are the files without an extension; everything else in the folder is passed
        // over.
        if (file.path().has_extension()) continue;
        const auto bundle = Bundle::Open(file.path());
        ASSERT_TRUE(bundle) << file.path();
        for (const BundleEntry& entry : bundle->Entries()) {
            if (entry.Kind == "unit") {
                // Whatever lives in a scene can at least rest.
                const auto unit =
                    SceneObject::Create(entry.Key)->Add<Puppet>(bundle->Load<PuppetShape>(entry.Key, "unit"));
                EXPECT_TRUE(unit->HasClip("idle") || unit->HasClip("Idle") || unit->HasClip("Hero_Idle")) << entry.Key;
                unit->Object().Destroy();
            } else if (entry.Kind == "effect") {
                EXPECT_FALSE(bundle->Load<ParticleEffect>(entry.Key, "effect")->Emitters.empty()) << entry.Key;
            } else if (entry.Kind == "object") {
                // Building each object once brings out warnings about its parts, and destroying it
                // at once keeps the scene from filling up.
                bundle->Load<SceneTemplate>(entry.Key, "object")->Instantiate()->Destroy();
                ++objects;
            }
        }
    }
    // Without this check, a folder with no objects in it would pass unnoticed.
    EXPECT_GT(objects, 0);
    EXPECT_EQ(log.CountOf(LogLevel::Warning), 0) << log.Text();
}
