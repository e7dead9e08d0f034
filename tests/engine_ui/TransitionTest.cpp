/*
 * Checks when transitions and tweens move things and when they call back. Note makes callbacks
 * that append a word to Log, so the order of labels, completions and tween events can be read from
 * one string. Time moves only as the tests step it: Frame makes a single step, which may be very
 * long, and Advance lets a span of time pass. The transitions come from inline layouts, while the
 * tweens are started in code and belong to an object.
 */
#include "tests/engine_ui/UiFixture.h"

namespace Engine {
namespace {

class TransitionTest : public UiFixture {
protected:
    std::string Log;
    // The callback keeps its own copy of the word, since the string passed in is gone by the time
    // it runs.
    std::function<void()> Note(const std::string& what) {
        return [this, what] { Log += what + " "; };
    }
};

// Fly takes one second and moves the text from x 10 to 110 at a steady rate, so x is easy to work
// out at any time. StartPos and EndPos name its keys for SetValue. Empty has a label but no
// duration.
constexpr const char* Flight = R"(<Com_Flight size="300 300">
    <Text_Name w="100" h="40"/>
    <transition name="Fly"><place of="Text_Name" keys="0 StartPos: 10 20 | 1 EndPos: 110 20" ease="linear"/><label name="Half" at="0.5"/><label name="Late" at="1"/></transition>
    <transition name="Hidden"><alpha of="Text_Name" keys="0: 0 | 0.2: 1"/></transition>
    <transition name="Empty" labels="Now:0"/>
</Com_Flight>)";

TEST_F(TransitionTest, LabelsRunInOrderThenTheCompletionOnceAndNeverInsidePlay) {
    const Ref<UiTransition> fly = ShowLayout(Flight)->GetTransition("Fly");
    // Set in reverse on purpose: labels must run by their time, not in the order of registration.
    // Late shares its time with the end and still comes before the completion.
    fly->SetHook("Late", Note("late"));
    fly->SetHook("Half", Note("half"));
    fly->Play(Note("end"));
    EXPECT_EQ(Log, "");
    Advance(0.4f);
    EXPECT_EQ(Log, "");
    Advance(0.2f);
    EXPECT_EQ(Log, "half ");
    Advance(3);
    EXPECT_EQ(Log, "half late end ");
    EXPECT_FALSE(fly->IsPlaying());
}

TEST_F(TransitionTest, ItAlwaysCompletesAndRunsItsLabels) {
    struct Case {
        const char* Name;
        std::function<void(Ref<UiComponent>)> Prepare;
    };
    const Case cases[] = {
        {"hidden", [](Ref<UiComponent> one) { one->SetVisible(false); }},
        {"off the root", [](Ref<UiComponent> one) { one->RemoveFromParent(); }},
        {"invisible", [](Ref<UiComponent> one) { one->SetAlpha(0); }},
        {"target gone", [](Ref<UiComponent> one) { one->GetChild("Text_Name")->Dispose(); }},
    };
    for (const Case& one : cases) {
        const Ref<UiComponent> component = ShowLayout(Flight);
        one.Prepare(component);
        Log.clear();
        component->GetTransition("Fly")->SetHook("Half", Note("half"));
        component->GetTransition("Fly")->Play(Note("end"));
        Frame(10); // even in one long frame
        EXPECT_EQ(Log, "half end ") << one.Name;
        // Clears the root for the next case, which shows the same layout again.
        component->Dispose();
    }
    const Ref<UiTransition> empty = ShowLayout(Flight)->GetTransition("Empty");
    Log.clear();
    empty->SetHook("Now", Note("now"));
    empty->SetHook("Unknown", Note("unknown")); // a label that the layout lacks counts as the end
    empty->Play(Note("end"));
    // Even with nothing to play, the callbacks wait for the next frame, so a caller can finish its
    // own work after Play.
    EXPECT_EQ(Log, "");
    Frame();
    EXPECT_EQ(Log, "now unknown end ");
}

TEST_F(TransitionTest, OnlyDisposingEndsItSilently) {
    const Ref<UiComponent> component = ShowLayout(Flight);
    component->GetTransition("Fly")->Play(Note("end"));
    component->Dispose();
    Advance(2);
    EXPECT_EQ(Log, "");
}

TEST_F(TransitionTest, TwoMayStartEachOther) {
    const Ref<UiComponent> component = ShowLayout(R"(<Com_Breath size="300 300">
        <Text_Name w="100" h="40"/>
        <transition name="In"><place of="Text_Name" keys="0: 0 0 | 1: 100 0" ease="linear"/><play transition="Out" at="1"/></transition>
        <transition name="Out"><place of="Text_Name" keys="0: 100 0 | 1: 0 0" ease="linear"/><play transition="In" at="1"/></transition>
    </Com_Breath>)");
    component->GetTransition("In")->Play();
    const Ref<UiObject> text = component->GetChild("Text_Name");
    for (int breath = 0; breath < 3; ++breath) {
        // At 0.8 seconds In has brought the text to about 80. One second later Out is 0.8 seconds
        // in and has brought it back to about 20. The last 0.2 complete the round of two seconds,
        // and the margins absorb small drift over three rounds.
        Advance(0.8f);
        EXPECT_GT(text->X(), 70);
        Advance(1);
        EXPECT_LT(text->X(), 35);
        Advance(0.2f);
    }
}

TEST_F(TransitionTest, StoppingAndStartingPlaces) {
    const Ref<UiComponent> component = ShowLayout(Flight);
    const Ref<UiTransition> fly = component->GetTransition("Fly");
    const Ref<UiObject> text = component->GetChild("Text_Name");
    fly->Play();
    fly->Stop(false, false);
    EXPECT_EQ(text->X(), 10); // the first frame applies at once
    fly->Play(Note("once"));
    Advance(0.5f);
    // With both flags set the text jumps to its end and the completion runs now. A second Stop
    // finds nothing playing, so "once" is not logged again.
    fly->Stop(true, true);
    EXPECT_EQ(text->X(), 110);
    fly->Stop(true, true);
    EXPECT_EQ(Log, "once ");
    fly->PlayReverse(Note("back"));
    EXPECT_EQ(text->X(), 110);
    // The end of a reversed run is the first key, so the text jumps to 10.
    fly->Stop(true, true);
    EXPECT_EQ(text->X(), 10);
    EXPECT_EQ(Log, "once back ");

    fly->SetValue("StartPos", {0, 0});
    fly->SetValue("EndPos", {200, 100});
    fly->Play();
    EXPECT_EQ(text->X(), 0);
    // One step of exactly half the duration, so the midpoint of (0, 0) and (200, 100) can be
    // compared exactly.
    Frame(0.5f);
    EXPECT_EQ(text->Position(), Vec2(100, 50));
}

TEST_F(TransitionTest, PlayingAgainDropsTheEarlierCompletion) {
    const Ref<UiTransition> fly = ShowLayout(Flight)->GetTransition("Fly");
    fly->Play(Note("first"));
    Advance(0.5f);
    fly->SetHook("Half", [&] {
        Log += "again ";
        // Without this the new run would reach Half, start over again and never get to "second".
        // The hook must survive being removed while it runs.
        fly->SetHook("Half", nullptr); // from inside itself
        fly->Play(Note("second"));
    });
    // Replaces the run that held "first"; the hook then replaces this one in turn, so neither
    // completion is heard.
    fly->Play(Note("dropped"));
    Advance(3);
    EXPECT_EQ(Log, "again second ");
}

TEST_F(TransitionTest, RoundsAndSpeed) {
    const Ref<UiTransition> fly = ShowLayout(Flight)->GetTransition("Fly");
    fly->SetHook("Half", Note("half"));
    fly->Play(Note("end"), 3);
    // All three rounds pass in this one step; the label runs once per round, the completion only
    // after the last.
    Frame(10);
    EXPECT_EQ(Log, "half half half end ");
    Log.clear();
    fly->Play(Note("end"), -1);
    Advance(10.2f);
    EXPECT_TRUE(fly->IsPlaying());
    fly->Stop();
    Log.clear();
    fly->SetSpeed(3);
    fly->Play(Note("end"));
    // At triple speed one second takes about 0.33, so 0.4 is enough to finish.
    Advance(0.4f);
    EXPECT_EQ(Log, "half end ");
}

TEST_F(TransitionTest, PagesPlayTransitions) {
    const Ref<UiComponent> component = ShowLayout(R"(<Com_X size="100 100" controllers="State:idle,won">
        <Text_A/><transition name="Beat" on="State:won" times="-1"><alpha of="Text_A" keys="0: 1 | 0.5: 0"/></transition></Com_X>)");
    const Ref<UiTransition> beat = component->GetTransition("Beat");
    EXPECT_FALSE(beat->IsPlaying());
    component->SetPage("State", 1);
    Advance(0.2f);
    EXPECT_TRUE(beat->IsPlaying());
    // Leaving the page stops the endless fade partway, and the text must not stay half faded: its
    // alpha returns to 1.
    component->SetPage("State", 0);
    EXPECT_FALSE(beat->IsPlaying());
    EXPECT_EQ(component->GetChild("Text_A")->Alpha(), 1);
}

// Tweens.

TEST_F(TransitionTest, ATweenEndsExactlyAtItsGoalAndDiesWithItsOwner) {
    const Ref<UiComponent> one = ShowLayout(Flight), other = Show("Com_Flight");
    UiTween::Fade(one, 0.3f, 0.1f).OnStart(Note("start")).OnComplete(Note("faded"));
    UiTween::Fade(other, 0.3f, 0.1f).OnComplete(Note("never"));
    // Disposes the other object halfway through its fade of 0.1, so "never" is not logged. The
    // delay belongs to one and thus outlives that.
    UiTween::Delay(one, 0.05f, [&] { other->Dispose(); });
    Advance(0.3f);
    EXPECT_EQ(one->Alpha(), 0.3f);
    EXPECT_EQ(Log, "start faded ");
    EXPECT_FALSE(UiTween::IsTweening(one.Get()));

    TweenHandle handle =
        UiTween::To(one, 0, 10, 1).Repeat(-1, true).OnUpdate([&](float value) { one->SetX(value); }).Handle();
    Advance(5.5f);
    EXPECT_TRUE(handle.IsRunning());
    handle.Kill();
    EXPECT_FALSE(handle.IsRunning());
    UiTween::Move(one, {50, 60}, 1).OnComplete(Note("moved"));
    // With true the tween is finished rather than dropped: the object lands on its goal and the
    // completion runs.
    UiTween::KillAll(one.Get(), true);
    EXPECT_EQ(one->Position(), Vec2(50, 60));
    EXPECT_EQ(Log, "start faded moved ");
}

TEST_F(TransitionTest, AnEndlessTweenStaysSmooth) {
    const Ref<UiComponent> one = ShowLayout(Flight);
    UiTween::To(one, 0, 1, 1).Repeat(-1).Easing(Ease::Linear).OnUpdate([&](float value) { one->SetX(value); });
    // 360000 seconds in all. A float of that size moves in steps of about 0.03, so a running time
    // summed in one would swallow the 0.001 that follows.
    for (int hour = 0; hour < 100; ++hour) UiTween::RunFrame(3600);
    const float before = one->X();
    UiTween::RunFrame(0.001f);
    EXPECT_NEAR(one->X() - before, 0.001f, 0.0001f);
}

TEST_F(TransitionTest, ATweenMayEndItselfAndStartOthers) {
    const Ref<UiComponent> one = ShowLayout(Flight);
    UiTween::To(one, 0, 1, 1).OnComplete(Note("never")).OnUpdate([&](float) {
        Log += "step ";
        // Ends the tween that is calling, without its completion. The order matters: a delay
        // started before this line would belong to the same object and be ended too.
        UiTween::KillAll(one.Get());
        UiTween::Delay(one, 0, Note("next"));
    });
    Advance(0.2f);
    EXPECT_EQ(Log, "step next ");
}

} // namespace
} // namespace Engine
