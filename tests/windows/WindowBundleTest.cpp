// Bundles: one a frame, also when some are missing or damaged.

#include "tests/windows/WindowFixture.h"

#include "game/app/Define.h"

using namespace Morvell;

using WindowBundles = WindowTest;

// Four different bundles are asked for, since "ball" and "Ball" are one. Each frame finishes one
// of them, whether it loads or fails, and calls all its callbacks: the third frame adds "b!" at
// once.
TEST_F(WindowBundles, LoadOneAFrameAndAlwaysEnd) {
    AddBundle("Ball", {{"Ball", "object", "<object name=\"Ball\"/>"}});
    AddFile("Drop", "BMB1 this is damaged");
    AddFile("Guide", ""); // in the list, but not there
    ResourcesService& resources = ResourcesService::Instance();
    std::string ended;
    // The name is captured by value because the loop variable changes before the callbacks run.
    for (const char* name : {"Drop", "Guide", "ball", "Unknown"}) resources.LoadBundleAsync(name, [&, name] { ended += name[0]; });
    resources.LoadBundleAsync("Ball", [&] { ended += "!"; });
    EXPECT_EQ(resources.NeedLoadCount(), 4) << "letter case does not matter";
    for (const char* expected : {"D", "DG", "DGb!", "DGb!U"}) {
        EXPECT_FALSE(resources.AsyncLoadCompleted());
        Frame();
        EXPECT_EQ(ended, expected);
    }
    EXPECT_TRUE(resources.AsyncLoadCompleted());
    EXPECT_TRUE(resources.IsABLoaded("BALL"));
    EXPECT_FALSE(resources.IsABLoaded("Drop"));
    for (const char* error : {"drop could not", "guide could not", "unknown could not", "unknown 的hash"})
        ExpectError(error);
    // A failed load still calls back, so the callback alone does not say that the bundle can be
    // used.
    EXPECT_THROW(resources.GetAsset("Drop"), Error);

    // The bundle is already there, yet the callback does not run inside this call: the last letter
    // is still that of "Unknown".
    resources.LoadBundleAsync("Ball", [&] { ended += "?"; });
    EXPECT_TRUE(resources.AsyncLoadCompleted()) << "nothing is loaded for it";
    EXPECT_EQ(ended.back(), 'U');
    Frame();
    EXPECT_EQ(ended.back(), '?') << "in a later frame, as always";
}

TEST_F(WindowBundles, AnEffectOutlivesItsBundle) {
    // The particles live 0.2 seconds, so half a second later the effect has surely ended.
    AddBundle("Monstr_1", {{"Hit", "object", "<object name=\"Hit\"><Particles effect=\"hit\"/></object>"},
                           {"hit", "effect", R"({"emitters": [{"picture": "ui://engine/dot", "burst": 3, "life": 0.2}]})"}});
    ParticleService& effects = ParticleService::Instance();
    const Ref<CustomEffect> first = effects.ShowParticle("Hit", "Monstr_1");
    ASSERT_TRUE(first);
    // Kept apart from the effect, whose reference turns empty at the end while the object lives
    // on.
    const Ref<SceneObject> object = first->GObj();
    Advance(0.5f);
    EXPECT_FALSE(first) << "it has ended";
    EXPECT_FALSE(object->IsActive()) << "and waits in its pool";

    StartRoutine(&ResourcesService::Instance(), ResourcesService::Instance().UnloadAssetWhenEndGame());
    Advance(0.1f);
    EXPECT_FALSE(ResourcesService::Instance().IsABLoaded("Monstr_1"));
    // The pool holds just one object. This call takes it, so the next has to load the unloaded
    // bundle again.
    const Ref<CustomEffect> second = effects.ShowParticle("Hit", "Monstr_1", Vec3(0), Vec3(0), nullptr, true);
    const Ref<CustomEffect> third = effects.ShowParticle("Hit", "Monstr_1");
    ASSERT_TRUE(second && third);
    EXPECT_EQ(second->GObj(), object) << "from the pool";
    EXPECT_NE(third->GObj(), object) << "newly made: the bundle comes back for it";
    Advance(1);
    EXPECT_TRUE(second) << "it loops";
    // Counted from here: still alive after 0.4 seconds, gone after 0.6.
    effects.DelayRecycleEffect(second, 0.5f);
    Advance(0.4f);
    EXPECT_TRUE(second);
    Advance(0.2f);
    EXPECT_FALSE(second);
    EXPECT_FALSE(effects.ShowParticle("Miss", "Monstr_1"));
    ExpectError("Miss");
}
