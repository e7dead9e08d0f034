/*
 * Gives each test a fresh UI world: the constructor resets the clock and the device, starts the
 * root and loads the shared "Style" package, and the destructor takes it all down again. A test
 * then registers its own layouts as package "Test", builds components from them and hangs them on
 * the root. Time passes in Frame alone, and each touch is queued and followed by one frame, so the
 * phases of a gesture are handled one after the other.
 */
#pragma once
// Windows from layouts written in the test, with a finger and a clock that the test moves. Nothing is drawn.

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/bundles/Bundle.h"
#include "engine/scene/Device.h"
#include "engine/scene/Input.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiPackages.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/UiScroll.h"
#include "engine/ui/UiTransition.h"
#include "engine/ui/UiTween.h"
#include "engine/ui/UiWindow.h"

#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

namespace Engine {

class UiFixture : public testing::Test {
protected:
    UiFixture() {
        Time::Reset();
        Device::Reset();
        Device::SetScreenSize({750, 1624});
        UiRoot::Start();
        BundleWriter writer;
        writer.Add("style", "layout", ReadText(STYLE_SHEET));
        // Cuts the file name off, so "a/b/Style.xml" gives "a/b".
        const std::string folder = std::string(STYLE_SHEET).substr(0, std::string(STYLE_SHEET).rfind('/'));
        writer.Add("Com_Choices", "layout", ReadText(folder + "/Login/Com_Choices.xml"));
        UiPackages::Add("Style", Open(writer));
    }
    ~UiFixture() override {
        UiTween::Clear();
        UiRoot::Stop();
        UiPackages::Clear();
        Input::Reset();
    }

    // A file that can't be opened gives an empty text, not an error.
    static std::string ReadText(const std::string& file) {
        std::ifstream stream(file);
        std::stringstream text;
        text << stream.rdbuf();
        return text.str();
    }
    static std::shared_ptr<Bundle> Open(const BundleWriter& writer) { return Bundle::OpenBytes(writer.Finish()); }

    /// Makes the layouts known as package "Test": one component, or several in <components>.
    static void AddLayouts(const std::string& text) {
        BundleWriter writer;
        writer.Add("all", "layout", "<components>" + text + "</components>");
        UiPackages::Add("Test", Open(writer));
    }

    /// Builds a component of the layouts and puts it on the root.
    static Ref<UiComponent> Show(const std::string& name) {
        const Ref<UiComponent> component = UiPackages::Create("Test", name).As<UiComponent>();
        UiRoot::Instance().AddChild(component);
        return component;
    }
    // The component's name is read out of the text, so the text must start with its tag: "<Box
    // size='1,1'/>" has a space at index 4 and gives the 3 letters "Box". With several components
    // the first is shown.
    static Ref<UiComponent> ShowLayout(const std::string& text) {
        AddLayouts(text);
        return Show(text.substr(1, text.find_first_of(" />") - 1));
    }

    static void Frame(float delta = 1 / 60.f) {
        Time::BeginFrame(delta);
        Input::BeginFrame();
        UiTween::RunFrame(delta);
        UiRoot::Instance().RunFrame(delta);
        UiRoot::Instance().EndFrame();
    }
    // Runs whole frames and so rounds up: 0.02 seconds take two frames of 1/60.
    static void Advance(float seconds) {
        for (float time = 0; time < seconds; time += 1 / 60.f) Frame();
    }

    static Vec2 MiddleOf(const Ref<UiObject>& object) { return object->LocalToGlobal(object->Size() * 0.5f); }
    static void Touch(TouchPhase phase, Vec2 point) {
        Input::PushTouch(phase, point);
        Frame();
    }
    static void Tap(Vec2 point) {
        Touch(TouchPhase::Begin, point);
        Touch(TouchPhase::End, point);
    }
    static void Tap(const Ref<UiObject>& object) { Tap(MiddleOf(object)); }
    // From (0, 0) to (0, 100) in 10 steps the finger moves to 10, 20 and so on up to 100 and is
    // lifted there, which takes 12 frames.
    static void Swipe(Vec2 from, Vec2 to, int steps = 10) {
        Touch(TouchPhase::Begin, from);
        for (int i = 1; i <= steps; ++i)
            Touch(TouchPhase::Move, from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps)));
        Touch(TouchPhase::End, to);
    }
};

} // namespace Engine
