/*
 * Sets up a small game in a folder of its own, with an engine that shows nothing and whose time
 * moves only through Advance and Frame. The constructor starts the engine, loads short tables and
 * hooks the services to the engine's steps and frames. Tests then write bundles with AddBundle or
 * AddLayouts before anything loads them, open windows through the manager and tap with Player. The
 * destructor takes it all down again, so that each test starts from an empty folder and new
 * services.
 */
#pragma once
// The window manager with bundles made by the test: windows of a few lines, a clock that the test turns, no display.

#include "game/app/root/GameController.h"
#include "game/app/framework/GameModule.h"
#include "game/app/framework/TimerService.h"
#include "game/app/helpers/PathHelper.h"
#include "game/app/save/DataSaveHelper.h"
#include "game/config/ConfigService.h"
#include "game/resources/ParticleService.h"
#include "game/resources/ResourcesService.h"
#include "game/ui/BaseUi.h"
#include "game/ui/ResBarService.h"
#include "game/ui/UIPackageServices.h"
#include "game/ui/UIServices.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/run/Hand.h"
#include "engine/ui/UiPackages.h"
#include "tests/TestFolder.h"
#include "tests/WatchedTest.h"

#include <gtest/gtest.h>


namespace Morvell {

class WindowTest : public WatchedTest {
protected:
    WindowTest() {
        // Removes what a run that broke off may have left, so no old bundle or save is found.
        std::filesystem::remove_all(Folder);
        MakeFolder(Folder / "assets");
        Engine = std::make_unique<Runtime>(RuntimeSettings{.DataFolder = Folder,
                                                           .SettingsFolder = Folder,
                                                           .Show = RuntimeSettings::Display::None,
                                                           .Seed = 1,
                                                           .TurnsClocksByHand = true});
        Player = std::make_unique<Hand>(*Engine);
        PathHelper::SetFolders(Folder / "assets", Folder);
        DataSaveHelper::SetFolder(Folder);
        DataSaveHelper::LoadData(LocalDataType::System);
        ConfigService::PreLoad();
        // Tables are text: a line of column names, then one line for each row, with tabs between
        // the columns. Package 7, for example, is found in MainUiAsset. Table faults are ignored
        // here.
        ConfigService::InitConfig({{"UIPackageConfig", "Id\tAssetBundleName\n7\tMainUiAsset\n13\tPublicUiAsset\n"
                                                       "14\tRechargeUiAsset\n19\tSpecialUiAsset"},
                                   {"ItemConfig", "Id\n1000\n1001\n1002"}},
                                  [](const TableFault&) {});
        SceneObject::Create("Game")->Add<GameModule>();
        Engine->OnFixedStep.Add(this, "step", [] { TimerService::Instance().Update(); });
        // Each service is looked up anew in every frame, so one that a test has made again with
        // ReCreateInstance is updated too.
        Engine->OnFrame.Add(this, "frame", [](float) {
            ResourcesService::Instance().Update();
            ParticleService::Instance().Update();
            ResBarService::Instance().Update();
            UIPackageServices::Instance().Update();
        });
    }
    ~WindowTest() override {
        // The hand was built on the engine and goes before it. The folder goes last, when nothing
        // uses its files any more.
        Player.reset();
        Engine.reset();
        GameController::End();
        std::filesystem::remove_all(Folder);
    }

    struct Entry {
        std::string Key, Kind, Text;
    };
    /// Puts a bundle into the game's folder and its list; before anything is loaded.
    void AddBundle(const std::string& name, const std::vector<Entry>& entries) {
        BundleWriter writer;
        for (const Entry& entry : entries) writer.Add(entry.Key, entry.Kind, entry.Text);
        AddFile(name, writer.Finish());
    }
    // Writes the bytes as name_1, where 1 is the hash given in the list: "Ball" becomes
    // assets/Ball_1. With empty bytes only the list entry is made, which gives a bundle that is
    // listed but absent.
    void AddFile(const std::string& name, const std::string& bytes) {
        if (!bytes.empty()) WriteFileWhole(Folder / "assets" / (name + "_1"), bytes);
        _versions.push_back({{"AssetName", name}, {"AssetHash", "1"}});
        WriteFileWhole(Folder / "assets" / "Version.txt", CompactJson(_versions));
    }
    /// A UI package of windows without any look.
    void AddLayouts(const std::string& bundle, const std::vector<std::pair<std::string, std::string>>& layouts) {
        // Each pair becomes one layout that fills its parent: Panel_Main with nothing inside
        // becomes an element Panel_Main with no children.
        std::vector<Entry> entries;
        for (const auto& [name, inside] : layouts)
            entries.push_back({name, "layout", "<" + name + " look=\"bare\" w=\"fill\" h=\"fill\">" + inside + "</" + name + ">"});
        AddBundle(bundle, entries);
    }

    void Advance(float seconds) { Engine->Advance(seconds); }
    void Frame() { Engine->Frame(1 / 60.f); }
    static UIServices& Windows() { return UIServices::Instance(); }

    const Path Folder = TestFolder("windows-test");
    std::unique_ptr<Runtime> Engine;
    std::unique_ptr<Hand> Player;

private:
    // Grows with each added file; the whole list is written again each time.
    Json _versions = Json::array();
};

} // namespace Morvell
