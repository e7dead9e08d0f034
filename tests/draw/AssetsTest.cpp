// Everything that was made from assets/ must be readable by the engine: nothing may be missing or misspelt.

#include "engine/base/Log.h"
#include "engine/bundles/Bundle.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Puppet.h"
#include "engine/draw/SceneTemplate.h"
#include "engine/scene/SceneWorld.h"

#include <gtest/gtest.h>

#include <filesystem>

using namespace Engine;

// Opens each bundle beside the program and makes everything of the three kinds in it. Most faults
// show only in the log, so the capture has to begin before the first bundle is opened.
TEST(Assets, AllUnitsEffectsAndObjectsAreWhole) {
    // Found from the program's own path, so the directory it is started in doesn't matter.
    const Path folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "assets";
    // Objects name their layers, so these must be known before the first one is made.
    SceneTemplate::DefineObjectLayers({"Monster", "Hero", "Indicator", "Ball", "CellObj", "Pet"});
    LogCapture log;
    int objects = 0;
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        if (file.path().has_extension()) continue;
        const auto bundle = Bundle::Open(file.path());
        ASSERT_TRUE(bundle) << file.path();
        for (const BundleEntry& entry : bundle->Entries()) {
            if (entry.Kind == "unit") {
                // Whatever lives in a scene can at least rest.
                const auto unit =
                    SceneObject::Create(entry.Key)->Add<Puppet>(bundle->Load<PuppetShape>(entry.Key, "unit"));
                EXPECT_TRUE(unit->HasClip("idle") || unit->HasClip("Idle") || unit->HasClip("Hero_Idle")) << entry.Key;
            } else if (entry.Kind == "effect") {
                EXPECT_FALSE(bundle->Load<ParticleEffect>(entry.Key, "effect")->Emitters.empty()) << entry.Key;
            } else if (entry.Kind == "object") {
                bundle->Load<SceneTemplate>(entry.Key, "object")->Instantiate();
                ++objects;
            }
        }
        // Made objects stay in the world until it is cleared, so each bundle starts with an empty
        // one.
        SceneWorld::Clear();
    }
    // An empty folder would otherwise pass without anything being looked at.
    EXPECT_GT(objects, 0);
    EXPECT_EQ(log.CountOf(LogLevel::Warning) + log.CountOf(LogLevel::Error), 0) << log.Text();
}
