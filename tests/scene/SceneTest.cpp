/*
 * Plays the scene world frame by frame without a Runtime and checks what its components, routines,
 * scenes, cameras and input do. Witness components write each callback into one shared string, and
 * the fixture's Frame() clears it, runs the phases of one frame in order and returns what was
 * written. Changes made between two frames are therefore read from the string directly, and those
 * made by a frame from Frame()'s result. World, input and scenes are static, so each test starts
 * from a cleared string and ends by emptying the world.
 */
#include "engine/base/Log.h"
#include "engine/base/Routine.h"
#include "engine/base/Time.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Device.h"
#include "engine/scene/Input.h"
#include "engine/scene/SceneWorld.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {
// Shared by all witnesses, so it shows the order of calls across objects. SetUp and Frame() clear
// it.
std::string Calls;

struct Witness : SceneComponent {
    explicit Witness(char name = '?') : Name(name) {}
    char Name;
    // Adds the name, the event and a space, as in "astart ", which is why the expected strings end
    // with a space.
    void Note(const char* what) { Calls += std::string(1, Name) + what + ' '; }
    void OnCreate() override { Note("create"), ListenToFrames(), ListenToFixedSteps(); }
    void OnStart() override { Note("start"); }
    void OnFrame(float) override { Note("frame"); }
    void OnFixedStep() override { Note("step"); }
    // IsRunning takes the parents into account as well: a component that is itself enabled notes
    // "off" when an object above it is switched off.
    void OnEnabledChanged() override { Note(IsRunning() ? "on" : "off"); }
    void OnDestroy() override { Note("destroy"); }
};

// Throws in every frame, to show what an error does to the components called after it.
struct Careless : SceneComponent {
    void OnCreate() override { ListenToFrames(); }
    void OnFrame(float) override { throw Error("careless frame"); }
};

class Scene : public testing::Test {
protected:
    void SetUp() override { Calls.clear(); }
    void TearDown() override {
        SceneWorld::Clear();
        // Fails the test that leaves objects behind instead of letting them disturb the next one.
        EXPECT_EQ(SceneWorld::ObjectCount(), 0);
    }
    // One frame by hand. Fixed steps come before the frame's callbacks, routines go on after them,
    // and EndFrame comes last because it frees what was destroyed. Calls is cleared first, so
    // notes made since the last frame are lost unless a test reads them before.
    static std::string Frame() {
        Calls.clear();
        Time::BeginFrame(0.1f);
        SceneWorld::BeginFrame();
        SceneWorld::RunFixedStep();
        SceneWorld::RunFrame(0.1f);
        ResumeRoutinesAfterFrame();
        SceneWorld::EndFrame();
        return Calls;
    }
    static void ExpectNear(Vec3 actual, Vec3 expected) {
        for (int i = 0; i < 3; ++i) EXPECT_NEAR(actual[i], expected[i], 1e-4) << "axis " << i;
    }
};
} // namespace

TEST_F(Scene, CallsComponentsInOrderAndLeavesOutWhatIsOff) {
    const Ref<SceneObject> object = SceneObject::Create("object");
    const Ref<SceneObject> child = SceneObject::Create("child", object);
    const Ref<Witness> a = object->Add<Witness>('a');
    child->Add<Witness>('b');
    // Creation is noted at once, within Add; the start waits for the next frame.
    EXPECT_EQ(Calls, "acreate bcreate ");
    EXPECT_EQ(Frame(), "astart bstart astep bstep aframe bframe ");
    a->SetEnabled(false);
    EXPECT_EQ(Frame(), "bstep bframe ");
    Calls.clear();
    object->SetActive(false);
    // Nothing comes from a, which was off already: a note is made when the running state changes,
    // not for each switch above it.
    EXPECT_EQ(Calls, "boff ");
    EXPECT_EQ(Frame(), "");
    a->SetEnabled(true);
    child->SetParent(nullptr);
    // Enabling a has no effect while its object is off. The child gets going again because it
    // leaves the inactive parent, without a call to SetActive on itself.
    EXPECT_EQ(Calls, "bon ");
    EXPECT_EQ(Frame(), "bstep bframe ");
}

TEST_F(Scene, StartsAComponentOnceWhenItIsFirstSwitchedOn) {
    const Ref<SceneObject> object = SceneObject::Create("object");
    object->SetActive(false);
    object->Add<Witness>('a');
    EXPECT_EQ(Frame(), "");
    // On, off and on again before a frame has run must still give a single start.
    object->SetActive(true);
    object->SetActive(false);
    object->SetActive(true);
    EXPECT_EQ(Frame(), "astart astep aframe ");
}

TEST_F(Scene, FreesWhatWasDestroyedAtTheFramesEnd) {
    const Ref<SceneObject> object = SceneObject::Create("object");
    const Ref<SceneObject> child = SceneObject::Create("child", object);
    const Ref<Witness> witness = child->Add<Witness>('a');
    // The child is destroyed twice, by itself and with its parent, but may note "destroy" only
    // once.
    child->Destroy();
    object->Destroy();
    // Until the frame ends the references still hold, so code that is running can finish with
    // them, while a search no longer finds the object.
    EXPECT_TRUE(witness);
    EXPECT_FALSE(SceneObject::FindInScene("object"));
    EXPECT_EQ(Frame(), "adestroy ");
    EXPECT_FALSE(object);
    EXPECT_FALSE(child);
    EXPECT_FALSE(witness);
    // A reference whose object was freed turns empty, and using it throws an Error that can be
    // caught.
    EXPECT_THROW(object->Destroy(), Error);
}

TEST_F(Scene, AnErrorEndsOnlyItsOwnCallback) {
    LogCapture log;
    const Ref<SceneObject> object = SceneObject::Create("object");
    // Added before the witness so that its error comes first; the witness must still get its
    // frame.
    object->Add<Careless>();
    object->Add<Witness>('a');
    EXPECT_EQ(Frame(), "astart astep aframe ");
    EXPECT_TRUE(log.Contains("careless frame"));
    EXPECT_TRUE(log.Contains("Careless on \"object\""));
}

TEST_F(Scene, SwitchingAnObjectOffEndsItsRoutines) {
    struct Walker : SceneComponent {
        Routine Walk() {
            while (true) co_await NextFrame();
        }
    };
    const Ref<SceneObject> object = SceneObject::Create("object");
    const Ref<SceneObject> child = SceneObject::Create("child", object);
    const Ref<Walker> walker = child->Add<Walker>();
    // The routine belongs to the walker on the child, and switching off the object above is enough
    // to end it.
    const RoutineHandle walk = StartRoutine(walker, walker->Walk());
    Frame();
    EXPECT_TRUE(walk.IsRunning());
    object->SetActive(false);
    EXPECT_FALSE(walk.IsRunning());
}

TEST_F(Scene, ALoadKeepsOnlyWhatIsMarked) {
    const Ref<SceneObject> old = SceneObject::Create("old");
    const Ref<SceneObject> kept = SceneObject::Create("kept", old);
    const Ref<SceneObject> below = SceneObject::Create("below", kept);
    // Marked while it is a child of "old", which the load frees. It must therefore be taken out of
    // its parent first, and it brings "below" along.
    kept->KeepAcrossScenes();
    int loads = 0;
    Scenes::Define("next", [] { SceneObject::Create("new"); });
    // Adds 1 if the new scene's object is already there and 100 if not, so a sum of 1 means that
    // the callback ran once and after the scene was built.
    Scenes::Load("next", [&] { loads += SceneObject::FindInScene("new") ? 1 : 100; });
    EXPECT_THROW(Scenes::Load("unknown"), Error);
    // A load does not happen within the call: the old objects live on until frames have run. The
    // unknown name before it must not upset the load that is waiting.
    EXPECT_TRUE(old);
    Frame();
    Frame();
    EXPECT_EQ(loads, 1);
    EXPECT_EQ(Scenes::Current(), "next");
    EXPECT_FALSE(old);
    EXPECT_TRUE(below);
    EXPECT_FALSE(kept->Parent());
    // These are "new", "kept" and "below".
    EXPECT_EQ(SceneWorld::ObjectCount(), 3);
}

TEST_F(Scene, PlacesFollowTheirParents) {
    const Ref<SceneObject> parent = SceneObject::Create("parent");
    const Ref<SceneObject> child = SceneObject::Create("child", parent);
    parent->SetLocalPosition({10, 0, 0});
    parent->SetLocalRotation({0, 0, 90});
    parent->SetLocalScale(2);
    child->SetLocalPosition({1, 0, 0});
    // Scale, then rotation, then position: 1 along x becomes 2, a quarter turn points it along y,
    // and the parent's 10 is added, which gives 10, 2, 0.
    ExpectNear(child->Position(), {10, 2, 0});
    ExpectNear(child->Up(), {-1, 0, 0});
    child->SetPosition({10, 6, 5});
    // The way back: 10, 6, 5 less the parent's place is 0, 6, 5, turned back 6, 0, 5, and halved
    // 3, 0, 2.5.
    ExpectNear(child->LocalPosition(), {3, 0, 2.5f});
    child->SetUp({1, 0});
    ExpectNear(child->Up(), {1, 0, 0});
    child->SetParent(nullptr);
    // Leaving the parent keeps the place in the world, so the parent's scale of 2 moves into the
    // child's own.
    ExpectNear(child->Position(), {10, 6, 5});
    ExpectNear(child->Up(), {1, 0, 0});
    ExpectNear(child->LocalScale(), Vec3(2));
    child->SetParent(parent, false);
    // With false the local numbers stay as they are and the place in the world changes instead.
    ExpectNear(child->LocalPosition(), {10, 6, 5});
    // A parent below its own child would make a circle, so this is refused.
    EXPECT_THROW(parent->SetParent(child), Error);
}

TEST_F(Scene, FindsObjectsByNameAndPath) {
    const Ref<SceneObject> root = SceneObject::Create("Hero");
    const Ref<SceneObject> middle = SceneObject::Create("HeroRoot", root);
    const Ref<SceneObject> point = SceneObject::Create("ShotPoint", middle);
    // FindChild follows the path from the direct children on, FindDeep searches all levels below.
    // That is why the bare name is found by the second alone.
    EXPECT_EQ(root->FindChild("HeroRoot/ShotPoint"), point);
    EXPECT_FALSE(root->FindChild("ShotPoint"));
    EXPECT_EQ(root->FindDeep("ShotPoint"), point);
    EXPECT_EQ(SceneObject::FindInScene("ShotPoint"), point);
    middle->SetActive(false);
    // Switching off the object above is enough to hide the point from a search of the scene.
    EXPECT_FALSE(SceneObject::FindInScene("ShotPoint"));
    EXPECT_FALSE(root->Child(1));
}

TEST_F(Scene, CamerasLeadFromTheWorldToTheScreenAndBack) {
    Device::SetScreenSize({700, 1400});
    const Ref<SceneObject> object = SceneObject::Create("camera");
    const Ref<Camera> camera = object->Add<Camera>();
    object->SetLocalPosition({0, 0, -10});
    EXPECT_EQ(Camera::Main(), camera);
    EXPECT_EQ(camera->WorldToScreen({0, 0, 0}), Vec2(350, 700));
    // A unit is 100 pixels here: 350 + 100 = 450 across, and 700 - 200 = 500 down, since y grows
    // upwards in the world and downwards on the screen.
    EXPECT_EQ(camera->WorldToScreen({1, 2, 0}), Vec2(450, 500));
    ExpectNear(camera->ScreenToWorld({450, 500}, 10), {1, 2, 0});
    camera->IsOrthographic = false;
    const Vec2 point = camera->WorldToScreen({1, 2, 3});
    // The second argument is the depth from the camera: it stands at z = -10, so 13 leads to z =
    // 3. With perspective the way back is right only with the point's own depth.
    ExpectNear(camera->ScreenToWorld(point, 13), {1, 2, 3});
    EXPECT_GT(camera->PixelsPerUnit({0, 0, 0}), camera->PixelsPerUnit({0, 0, 5}));
    object->SetActive(false);
    EXPECT_FALSE(Camera::Main());
}

TEST_F(Scene, InputArrivesAtTheStartOfTheNextFrame) {
    struct Finger : RefTarget {
        std::string Seen;
    } finger;
    // Input is static and may still hold touches from an earlier test.
    Input::Reset();
    Input::OnTouch.Add(&finger, "touch", [&](TouchPhase phase, Vec2 at) {
        finger.Seen += std::to_string(static_cast<int>(phase)) + ":" + std::to_string(static_cast<int>(at.x)) + " ";
    });
    Input::PushTouch(TouchPhase::Begin, {1, 0});
    Input::PushTouch(TouchPhase::Move, {2, 0});
    Input::PushBack();
    // What is pushed waits for BeginFrame, so the state cannot change in the middle of a frame.
    EXPECT_FALSE(Input::IsTouching());
    Input::BeginFrame();
    EXPECT_EQ(finger.Seen, "0:1 1:2 ");
    EXPECT_TRUE(Input::IsTouching());
    EXPECT_TRUE(Input::IsBackPressed());
    Input::PushTouch(TouchPhase::End, {3, 0});
    Input::BeginFrame();
    EXPECT_FALSE(Input::IsTouching());
    // The back key counts for a single frame, while the last place of the touch is kept after its
    // end.
    EXPECT_FALSE(Input::IsBackPressed());
    EXPECT_EQ(Input::TouchPosition(), Vec2(3, 0));
}
