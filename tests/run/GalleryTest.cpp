// The gallery's page of units and effects, through all that the bundles hold.

#include "engine/base/Log.h"
#include "engine/run/Gallery.h"
#include "engine/run/GalleryCast.h"
#include "engine/run/Runtime.h"
#include "engine/ui/UiComponent.h"
#include "engine/ui/UiPackages.h"
#include "engine/ui/UiParts.h"
#include "tests/TestFolder.h"

#include <gtest/gtest.h>

#include <set>

using namespace Engine;

TEST(GalleryTest, StepsThroughAllUnitsAndEffects) {
    // On Linux this link names the running program, so the assets folder is looked for beside the
    // executable and not in the working directory.
    const Path assets = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "assets";
    const Path folder = TestFolder("gallery-test");
    Runtime runtime({.DataFolder = folder, .SettingsFolder = folder, .Show = RuntimeSettings::Display::None});
    UiPackages::Add("Login", OpenBundle(assets, "Login"));
    UiPackages::Add("Gallery", OpenBundle(assets, "GalleryUiAsset"));
    const Ref<UiComponent> page = UiPackages::Create("ui://Gallery/Com_Cast").As<UiComponent>();
    const LogCapture log;
    GalleryCast cast(page, assets);
    std::set<std::string> seen;
    // Keeps what follows the first double space of a caption and tells whether it is new. Names
    // may hold a double space themselves, as "slime  dead" does, so the first one has to be the
    // cut.
    const auto note = [&](const char* caption) {
        const std::string& text = page->GetText(caption)->Text();
        return seen.insert(text.substr(text.find("  ") + 2)).second;
    };
    // The round ends at the first unit caption that was seen before, so each Frame(100) has to
    // bring another unit or the loop stops early. Effects go into the same set, but whether they
    // are new does not matter here.
    for (; note("Text_Unit"); cast.Frame(100), runtime.Frame(0.01f)) note("Text_Effect");
    for (const char* name : {"slime  dead", "slime:ice  idle", "boss-dragon  attack", "chain", "missile-web"})
        EXPECT_TRUE(seen.contains(name)) << name;
    EXPECT_EQ(log.CountOf(LogLevel::Warning), 0) << log.Text();
    std::filesystem::remove_all(folder);
}
