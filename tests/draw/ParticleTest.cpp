/*
 * Plays sample effects through whole world frames and checks when they count as playing, paused or
 * stopped. Make builds an object with an effect from the sample bundle, and Run moves the world's
 * clock; states that depend on time are read after it. TearDown empties the world that the tests
 * share.
 */
#include "Samples.h"

#include "engine/base/Log.h"
#include "engine/draw/Particles.h"
#include "engine/scene/SceneWorld.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

class ParticleTest : public testing::Test {
protected:
    void TearDown() override { SceneWorld::Clear(); }
    Ref<ParticleSystem> Make(const char* effect) {
        return SceneObject::Create(effect)->Add<ParticleSystem>(Samples->Load<ParticleEffect>(effect, "effect"));
    }
    static void Run(float seconds) {
        // The margin keeps rounding from adding a step, so 0.1 seconds give five frames of 0.02.
        for (float time = 0; time < seconds - 0.001f; time += 0.02f) SceneWorld::RunFrame(0.02f);
    }
    std::shared_ptr<Bundle> Samples = SampleBundle();
};

} // namespace

TEST_F(ParticleTest, LivesAsLongAsItsEffect) {
    EXPECT_FLOAT_EQ(Samples->Load<ParticleEffect>("spark", "effect")->Length(), 0.5f);
    const auto spark = Make("spark");
    Run(0.1f);
    EXPECT_TRUE(spark->IsPlaying());
    // Now 0.6 seconds have passed, more than the 0.5 that the longest-lived particle gets.
    Run(0.5f);
    EXPECT_TRUE(spark->IsStopped());
    spark->Play();
    EXPECT_TRUE(spark->IsPlaying());
}

TEST_F(ParticleTest, LoopsUntilItIsStopped) {
    const auto glow = Make("glow");
    Run(3);
    EXPECT_TRUE(glow->IsPlaying());
    glow->Pause();
    Run(1);
    EXPECT_TRUE(glow->IsPaused());
    EXPECT_FALSE(glow->IsStopped());
    glow->Play();
    glow->Stop();
    EXPECT_FALSE(glow->IsStopped()); // the last particles go on
    // A glow particle lives 0.1 seconds, so 0.2 outlasts those still in the air.
    Run(0.2f);
    EXPECT_TRUE(glow->IsStopped());

    const auto other = Make("glow");
    Run(0.2f);
    other->Stop(true);
    EXPECT_TRUE(other->IsStopped());
}

TEST_F(ParticleTest, RefusesEffectsWithUnknownMembers) {
    LogCapture log;
    BundleWriter writer;
    writer.Add("odd", "effect", R"({"emitters": [{"bursts": 3}]})");
    EXPECT_TRUE(Bundle::OpenBytes(writer.Finish())->Load<ParticleEffect>("odd")->Emitters.empty());
    EXPECT_TRUE(log.Contains("an emitter has no bursts"));
}
