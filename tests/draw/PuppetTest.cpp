/*
 * Checks how a puppet plays clips: the order of its callbacks, replacing, looping and queueing,
 * and the pose of its bones. SetUp puts the slime into the world, Noting writes what the callbacks
 * tell into Heard, and Run passes time. Play tells the start at once, while events and the end
 * come from world frames.
 */
#include "Samples.h"

#include "engine/base/Log.h"
#include "engine/draw/Puppet.h"
#include "engine/scene/SceneWorld.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

class PuppetTest : public testing::Test {
protected:
    void SetUp() override {
        Unit = SceneObject::Create("unit")->Add<Puppet>(Samples->Load<PuppetShape>("slime", "unit"));
    }
    void TearDown() override { SceneWorld::Clear(); }

    // By default all the time passes in a single frame, so one long frame must still tell each
    // moment it crosses.
    static void Run(float seconds, int frames = 1) {
        for (int i = 0; i < frames; ++i) SceneWorld::RunFrame(seconds / static_cast<float>(frames));
    }
    // The lambdas copy the name because they run after this call has returned, in later frames.
    ClipCallbacks Noting(const std::string& name) {
        return {[=, this] { Heard += name + ":start "; }, [=, this](const std::string& event) { Heard += event + ' '; },
                [=, this] { Heard += name + ":end "; }};
    }

    std::shared_ptr<Bundle> Samples = SampleBundle();
    Ref<Puppet> Unit;
    std::string Heard;
};

} // namespace

TEST_F(PuppetTest, TellsTheMomentsOfAClipInOrder) {
    EXPECT_FALSE(Unit->Play("fly", false, Noting("fly")));
    EXPECT_TRUE(Unit->Play("attack", false, Noting("attack")));
    EXPECT_EQ(Heard, "attack:start ");
    Run(0.2f);
    EXPECT_EQ(Heard, "attack:start OnStart ");
    // This one frame crosses the events at 0.3 and 0.5 and the clip's end. The bundle lists 0.3
    // before 0.1, so the order heard is that of time, and an event at the very end still precedes
    // the end.
    Run(5);
    EXPECT_EQ(Heard, "attack:start OnStart OnAttackPrimary OnLast attack:end ");
    EXPECT_FALSE(Unit->IsPlaying("attack"));
    EXPECT_EQ(Unit->CurrentClip(), "attack");
    Run(5);
    EXPECT_EQ(Heard, "attack:start OnStart OnAttackPrimary OnLast attack:end ");
}

TEST_F(PuppetTest, NeverEndsAClipInsidePlay) {
    Unit->Play("blink", false, Noting("blink"));
    EXPECT_EQ(Heard, "blink:start ");
    // The clip has length 0, yet its end waits for a frame, so a caller can finish its own work
    // after Play.
    Run(0.01f);
    EXPECT_EQ(Heard, "blink:start blink:end ");
}

TEST_F(PuppetTest, DropsTheCallbacksOfAReplacedClip) {
    Unit->Play("attack", false, Noting("attack"));
    Unit->Play("move", false, Noting("move"));
    // Two seconds end the move of length 1 from the unit's first clip file; the one of length 9 in
    // the second would still run.
    Run(2);
    EXPECT_EQ(Heard, "attack:start move:start move:end ");

    // Also when it is replaced from inside its own event.
    Heard.clear();
    Unit->Play("attack", false,
               {{},
                [&](const std::string& event) { Heard += event + ' ', Unit->Play("move", false); },
                [&] { Heard += "never "; }});
    // OnStart at 0.1 replaces the clip in the middle of the frame. The remaining 1.9 seconds do
    // not count for the new clip, or its single second would be over.
    Run(2);
    EXPECT_EQ(Heard, "OnStart ");
    EXPECT_TRUE(Unit->IsPlaying("move"));
}

TEST_F(PuppetTest, RepeatsLoopsAndPlaysWhatWaitsInLine) {
    int rounds = 0;
    Unit->Play("attack", true, {{}, {}, [&] { ++rounds; }});
    // Rounds of 0.5 end at 0.5, 1.0 and 1.5.
    Run(1.6f);
    EXPECT_EQ(rounds, 3);
    Unit->PlayNext("move", false, Noting("move"));
    EXPECT_TRUE(Unit->IsPlaying("attack"));
    // The waiting clip begins when the fourth round ends at 2.0, not at once.
    Run(0.5f);
    EXPECT_TRUE(Unit->IsPlaying("move"));
    Run(1.1f, 4);
    EXPECT_EQ(Heard, "move:start move:end ");
    EXPECT_EQ(rounds, 4);
}

TEST_F(PuppetTest, FreezesWithoutSpeedAndWhileDisabled) {
    Unit->Play("attack", false, Noting("attack"));
    Unit->Speed = 0;
    Run(1);
    Unit->Speed = 1;
    Unit->SetEnabled(false);
    Run(1);
    EXPECT_EQ(Heard, "attack:start ");
    Unit->SetEnabled(true);
    Run(0.2f);
    EXPECT_EQ(Heard, "attack:start OnStart ");
}

TEST_F(PuppetTest, ErrorsInCallbacksCostOnlyThemselves) {
    LogCapture log;
    Unit->Play("attack", false,
               {{}, [](const std::string&) { throw Error("careless event"); }, [&] { Heard = "end"; }});
    // All three events throw within this frame, and the end is still told.
    Run(1);
    EXPECT_EQ(Heard, "end");
    EXPECT_TRUE(log.Contains("careless event"));
}

TEST_F(PuppetTest, CarriesFollowersOnItsBones) {
    // Without blending the bones stand exactly where the clip puts them.
    Unit->BlendSeconds = 0;
    Unit->Object().SetPosition({5, 0, 0});
    const Ref<SceneObject> hat = Unit->Follower("body");
    EXPECT_EQ(Unit->Follower("body"), hat);
    EXPECT_FALSE(Unit->Follower("wing"));
    // The bone lies at -50 and the scale is 0.01: up is negative in the unit's data and positive
    // in the world.
    EXPECT_NEAR(hat->Position().y, 0.5f, 0.001f);
    Unit->Play("move", false);
    Run(0.5f);
    EXPECT_NEAR(hat->Position().x, 5.5f, 0.001f);
    Unit->IsMirrored = true;
    Run(0.1f);
    // After 0.6 seconds the bone has moved 0.6, which mirroring takes from 5 instead of adding.
    EXPECT_NEAR(Unit->BonePosition("body").x, 4.4f, 0.001f);
    EXPECT_NEAR(hat->Position().x, 4.4f, 0.001f);
}

TEST_F(PuppetTest, GrowsOutOfThePoseThatItFinds) {
    Unit->Play("move", false, {}, 1);
    Run(0.2f);
    EXPECT_NEAR(Unit->BonePosition("body").x, 1, 0.001f);
    Unit->Play("attack", false);
    // The attack moves no bones, so its own pose has the body at 0. The blend starts from the 1 it
    // finds, is half way after 0.04 seconds and done after 0.09.
    EXPECT_NEAR(Unit->BonePosition("body").x, 1, 0.001f);
    Run(0.04f);
    EXPECT_NEAR(Unit->BonePosition("body").x, 0.5f, 0.001f);
    Run(0.05f);
    EXPECT_NEAR(Unit->BonePosition("body").x, 0, 0.001f);
}

TEST_F(PuppetTest, WearsOnlyWholeSkins) {
    EXPECT_TRUE(Unit->SetSkin("red"));
    // This skin names a picture that the bundle lacks, so it is refused whole and the red one
    // stays on.
    EXPECT_FALSE(Unit->SetSkin("unused"));
    EXPECT_EQ(Unit->Skin(), "red");
    EXPECT_TRUE(Unit->SetSkin(""));
}
