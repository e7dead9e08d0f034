// A frame in which nothing happens takes no memory.
#include "engine/base/Routine.h"
#include "engine/run/Runtime.h"
#include "engine/scene/Camera.h"
#include "engine/scene/SceneWorld.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiRoot.h"
#include "tests/Allocations.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {
// Listens to fixed steps without doing anything in them, so that calling them is measured too. The
// turn in each frame gives the scene a real change to handle.
struct Turning : SceneComponent {
    void OnCreate() override { ListenToFrames(), ListenToFixedSteps(); }
    void OnFrame(float delta) override { Object().SetLocalRotation(Object().LocalRotation() + Vec3(0, 0, delta)); }
};
// Sleeps far longer than the test runs, so the hundred routines stay waiting during all of the
// measured frames.
Routine WaitForLong() {
    while (true) co_await Seconds(1000);
}
} // namespace

TEST(Idle, FramesTakeNoMemory) {
    const Path folder = std::filesystem::temp_directory_path();
    Runtime runtime({.DataFolder = folder,
                     .SettingsFolder = folder / "no-settings",
                     .Show = RuntimeSettings::Display::None,
                     .TurnsClocksByHand = true});
    int frames = 0;
    runtime.OnFrame.Add(&frames, "count", [&](float) { ++frames; });
    for (int i = 0; i < 100; ++i) {
        const Ref<SceneObject> object = SceneObject::Create("object");
        object->Add<Turning>();
        StartRoutine(object, WaitForLong());
        UiRoot::Instance().Create<UiButton>("Btn_" + std::to_string(i))->SetSize({100, 50});
    }
    // Lets starts and first-time growth of buffers happen before the counting begins.
    runtime.Advance(0.5f);
    // Where allocations cannot be counted, a count of 0 would prove nothing, so the test is
    // skipped.
    if (!CountAllocations()) GTEST_SKIP();
    frames = 0;
    runtime.Advance(1);
    // Without this the test would also pass if no frame had run at all.
    EXPECT_EQ(frames, 60);
    EXPECT_EQ(Allocations, 0);
    SceneObject::Create("new");
    EXPECT_GT(Allocations, 0); // so it does count
}
