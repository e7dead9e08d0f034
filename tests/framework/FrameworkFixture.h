/*
 * Starts an engine without a display, registers the pool, download and resource services in it and
 * drives them from its frames, so that a test can use callback-style calls as if they were plain
 * functions. Start must come first: it makes the engine and the hand that moves time, and the
 * waiting helpers use both. WritePack and LatestList work on the disk alone and need no engine.
 * End takes the engine down but leaves the folders, so a second Start finds the data that the
 * first one left.
 */
#pragma once
// The resource framework's three services in a running engine, over packs that the asset tool has written.

#include "engine/base/Json.h"
#include "engine/bundles/Bundle.h"
#include "engine/run/Hand.h"
#include "game/app/helpers/PathHelper.h"
#include "game/app/root/GameController.h"
#include "game/resources/framework/ResourceService.h"
#include "game/resources/framework/downloads/DownloadService.h"
#include "game/resources/framework/pools/ObjectPoolService.h"
#include "tests/LoopbackServer.h"
#include "tests/TestFolder.h"
#include "tests/WatchedTest.h"

namespace Morvell::Framework {

/// What `work` throws, or nothing.
template <class Work> std::string ThrownBy(Work work) {
    // An exception with an empty message gives the same result as no exception, and one that does
    // not derive from std::exception passes through to the caller.
    try {
        work();
    } catch (const std::exception& error) {
        return error.what();
    }
    return "";
}

class FrameworkTest : public WatchedTest {
protected:
    FrameworkTest() { std::filesystem::remove_all(Folder); }
    ~FrameworkTest() override {
        // The engine goes first, because its data and settings folders lie inside Folder.
        End();
        std::filesystem::remove_all(Folder);
    }

    /// Also after End, or in place of it: as a program that was killed and is started again.
    ResourceService& Start(ResourceMode mode, const Path& readOnly) {
        End();
        Engine = std::make_unique<Runtime>(RuntimeSettings{.DataFolder = Folder / "engine",
                                                           .SettingsFolder = Folder / "engine",
                                                           .Show = RuntimeSettings::Display::None,
                                                           .Seed = 1,
                                                           .TurnsClocksByHand = true});
        Player = std::make_unique<Hand>(*Engine);
        PathHelper::SetFolders(readOnly, Data);
        ObjectPoolService::Register();
        DownloadService::Register();
        // The mode is set between registration and GameService::Init, so Init already finds it.
        ResourceService::Register().resourceMode = mode;
        GameService::Init();
        Engine->OnFrame.Add(this, "services", [](float delta) { GameService::Update(delta, delta); });
        return ResourceService::Instance();
    }
    void End() {
        if (!Engine) return;
        // Hand was built on a reference to the engine, so it goes first.
        Player.reset();
        Engine.reset();
        GameController::End();
    }

    void WritePack(const Path& bundles, int version) const {
        const std::string command =
            fmt::format("'{}' '{}' '{}' {}", (Programs / "resource-pack").string(), bundles.string(), Pack.string(), version);
        // ASSERT_EQ leaves just this function on a failure; the calling test goes on.
        ASSERT_EQ(std::system(command.c_str()), 0);
    }
    VersionListInfo LatestList() const {
        const Json latest = *ParseJson(*ReadFile(Pack / "server" / "latest.json"));
        return {latest["Length"], latest["HashCode"], latest["ZipLength"], latest["ZipHashCode"]};
    }

    /// Runs a step and waits until it calls the function that it gets.
    template <class Step> void Await(const std::string& what, Step step) {
        // The flag lives in this frame and done refers to it, so a step must not call done after
        // the wait has ended. A step may call it at once: the condition is then met from the
        // start.
        bool isDone = false;
        step([&] { isDone = true; });
        Player->Until(
            what, [&] { return isDone; }, 120);
    }

    /// Gives the failure's message, or nothing.
    std::string FetchList(const VersionListInfo& latest) {
        std::string failure;
        Await("the version list", [&](auto done) {
            ResourceService::Instance().UpdateVersionList(
                latest,
                {[=](auto&, auto&) { done(); }, [=, &failure](auto&, auto& message) { failure = message, done(); }});
        });
        return failure;
    }
    /// Gives how many were removed and how many must be fetched.
    std::pair<int, int> Check() {
        // Filled before done is called, so the values are complete when Await returns.
        std::pair<int, int> counts;
        Await("the check", [&](auto done) {
            ResourceService::Instance().CheckResources([=, &counts](int removed, int outdated, auto, auto) {
                counts = {removed, outdated}, done();
            });
        });
        return counts;
    }
    bool UpdateGroup(const std::string& group = "") {
        bool isWhole = false;
        Await("the update", [&](auto done) {
            ResourceService::Instance().UpdateResources(
                group, [=, &isWhole](auto&, bool result) { isWhole = result, done(); });
        });
        return isWhole;
    }

    const Path Programs = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    // Pack and Data are built from Folder, so Folder has to stay first.
    const Path Folder = TestFolder("framework-test"), Pack = Folder / "pack", Data = Folder / "data";
    std::unique_ptr<Runtime> Engine;
    std::unique_ptr<Hand> Player;
};

} // namespace Morvell::Framework
