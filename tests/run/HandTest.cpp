// The running engine without a display, played by its hand.
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/SceneRenderer.h"
#include "engine/run/Hand.h"
#include "engine/scene/Device.h"
#include "engine/scene/SceneWorld.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"
#include "tests/TestFolder.h"

#include <SDL.h>
#include <gtest/gtest.h>

using namespace Engine;

namespace {
// Each test makes its own Runtime from Settings, with a display or without, and builds its windows
// straight on the root. The click counter belongs to the fixture, so it starts at 0 in every test.
class Running : public testing::Test {
protected:
    static RuntimeSettings Settings(RuntimeSettings::Display display) {
        const Path folder = TestFolder("hand-test");
        // The fixed seed and the clocks turned by hand make time pass by what a test asks for, so
        // seconds of play take no real seconds.
        return {.DataFolder = folder, .SettingsFolder = folder, .Show = display, .Seed = 3, .TurnsClocksByHand = true};
    }
    // Settings is called again just for the folder's path, so the folder must have the same name
    // at both calls.
    void TearDown() override { std::filesystem::remove_all(Settings(RuntimeSettings::Display::None).DataFolder); }

    // The window covers the whole root and is opaque, so of two windows the one opened later hides
    // the buttons of the other from the hand.
    static Ref<UiComponent> OpenWindow(const std::string& name) {
        const Ref<UiComponent> window = UiRoot::Instance().Create<UiComponent>(name);
        window->SetSize(UiRoot::Instance().Size());
        window->IsOpaque = true;
        return window;
    }
    Ref<UiButton> AddButton(const Ref<UiComponent>& parent, const std::string& name, Vec2 at) {
        const Ref<UiButton> button = parent->Create<UiButton>(name);
        button->SetPosition(at);
        button->SetSize({200, 80});
        // All buttons of a test add to the same counter, so it tells how many clicks arrived and
        // not where.
        button->OnClick.Add(button.Get(), "count", [this](UiTouch&) { ++Clicks; });
        return button;
    }
    // Gives the message of an Error, or "no error" when the action went through, so that a failed
    // comparison shows what happened. Exceptions of another type are not caught here and fail the
    // test.
    static std::string ErrorOf(const std::function<void()>& action) {
        try {
            action();
        } catch (const Error& error) {
            return error.what();
        }
        return "no error";
    }
    int Clicks = 0;
};
} // namespace

TEST_F(Running, HandTapsWhatAFingerWouldReach) {
    Runtime runtime(Settings(RuntimeSettings::Display::None));
    Hand hand(runtime);
    const Ref<UiComponent> window = OpenWindow("Panel_Main");
    const Ref<UiComponent> bar = window->Create<UiComponent>("Com_Bar");
    bar->SetSize({750, 100});
    const Ref<UiButton> button = AddButton(bar, "Btn_Shop", {100, 10});
    // The same button by two paths: the first leaves out Com_Bar, which lies between, and the
    // second names the child of the bar by its index.
    hand.Tap("Panel_Main/Btn_Shop");
    hand.Tap("Panel_Main/Com_Bar/0");
    EXPECT_EQ(Clicks, 2);

    EXPECT_EQ(ErrorOf([&] { hand.Tap("Btn_Pets", 0.1f); }), "\"Btn_Pets\" could not be tapped: it is not on screen, but Panel_Main");
    const Ref<UiComponent> cover = OpenWindow("Panel_Cover");
    EXPECT_EQ(ErrorOf([&] { hand.Tap("Btn_Shop", 0.1f); }), "\"Btn_Shop\" could not be tapped: \"Panel_Cover\" lies over it");
    // The cover goes away after one second of the runtime's time, so the tap below gets through
    // only if the hand lets frames pass while it waits.
    UiTween::Delay(cover, 1, [cover] { cover->Dispose(); });
    hand.Tap("Btn_Shop"); // waits until it is free
    EXPECT_EQ(Clicks, 3);
    // The bar is switched off and not the button, and the message must name the bar, as that is
    // where the touch is stopped.
    bar->SetTouchable(false);
    EXPECT_EQ(ErrorOf([&] { hand.Tap("Btn_Shop", 0.1f); }),
              "\"Btn_Shop\" could not be tapped: \"Panel_Main/Com_Bar\" takes no touches");
    EXPECT_EQ(ErrorOf([&] { hand.UntilGone("Btn_Shop", 2); }),
              "waited 2 seconds for \"Btn_Shop\" to go; on screen: Panel_Main");
}

TEST_F(Running, HandRefusesWhatLiesOutsideTheScreen) {
    Runtime runtime(Settings(RuntimeSettings::Display::None));
    Hand hand(runtime);
    // The hand aims at the middle: 100 + 200 / 2 = 200 across and 1600 + 80 / 2 = 1640 down, which
    // is the place both messages give.
    AddButton(OpenWindow("Panel_Main"), "Btn_Start", {100, 1600});
    EXPECT_EQ(ErrorOf([&] { hand.Tap("Btn_Start", 0.1f); }),
              "\"Btn_Start\" could not be tapped: its middle lies outside the screen, at 200 1640");
    EXPECT_EQ(ErrorOf([&] { hand.TapAt({200, 1640}); }), "200 1640 lies outside the screen");
    EXPECT_EQ(Clicks, 0);
}

TEST_F(Running, ADragRightAfterATapIsNoDoubleClick) {
    Runtime runtime(Settings(RuntimeSettings::Display::None));
    Hand hand(runtime);
    const Ref<UiComponent> board = OpenWindow("Panel_Battle"), cards = OpenWindow("Panel_Cards");
    // The click closes the window that holds the button, which leaves the board open to the next
    // touch at the same place.
    AddButton(cards, "Btn_Card", {100, 100})->OnClick.Add(board.Get(), "close", [cards](UiTouch&) { cards->Dispose(); });
    int begun = 0;
    board->OnTouchBegin.Add(board.Get(), "begin", [&](UiTouch&) { ++begun; });
    hand.Tap("Btn_Card");
    // The drag starts in the middle of the button that has just gone, 100 + 100 and 100 + 40, so
    // place and time are those of a second tap. The board must still get its beginning, and just
    // once: the tap itself landed on the cards.
    hand.Drag({200, 140}, {200, 600});
    EXPECT_EQ(begun, 1);
}

TEST_F(Running, AnyWindowShowsTheGameUprightAndTheMouseFindsIt) {
    Runtime runtime(Settings(RuntimeSettings::Display::OffScreen));
    // Blue is what the camera fills its area with, so the blue byte of a pixel tells the game's
    // area from the bars.
    SceneObject::Create("camera")->Add<Camera>()->Background = {0, 0, 1, 1};
    AddButton(OpenWindow("Panel_Main"), "Btn_Corner", {0, 0});
    const auto click = [&](Vec2 place) {
        // Press and release each get an Advance of their own, so they arrive in different frames
        // as they would from a real mouse.
        for (const Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
            SDL_Event event{.button = {.type = type, .button = SDL_BUTTON_LEFT, .x = int(place.x), .y = int(place.y)}};
            SDL_PushEvent(&event);
            runtime.Advance(0.1f);
        }
    };
    const struct {
        int Width, Height;
        // The area is where the game is drawn, in pixels of the window. A window that is too wide
        // gets bars at the sides: 1040 * 9 / 16 = 585 across, and of the 145 left over 72 lie on
        // the left. One that is too narrow gets them above and below: 1000 - 656 = 344, half of it
        // on top.
        Rect Area;
    } windows[] = {{730, 1040, {72, 0, 585, 1040}}, {1920, 1080, {656, 0, 608, 1080}}, {300, 1000, {0, 172, 300, 656}}};
    for (const auto& [width, height, area] : windows) {
        SCOPED_TRACE(width);
        Graphics::Resize(width, height);
        runtime.Advance(0.1f);
        EXPECT_EQ(Device::ScreenSize(), Vec2(area.Width, area.Height));

        runtime.Draw();
        int across = 0, down = 0, wrong = 0;
        const std::string pixels = Canvas::Current()->ReadPixels(across, down);
        ASSERT_EQ(Vec2(across, down), Vec2(width, height));
        // Four bytes make a pixel and the third is blue. Half a pixel is added to test its centre,
        // so that rounding at the area's edge decides nothing. A blue pixel in a bar and one in
        // the area that is not blue both count as wrong.
        for (int i = 0; i < across * down; ++i)
            wrong += (pixels[i * 4 + 2] == '\xff') != area.Contains(Vec2(i % across, i / across) + 0.5f);
        EXPECT_EQ(wrong, 0) << "the area is blue, the bars are not";

        Clicks = 0;
        // This place lies in a bar in all three windows, whose areas begin at 72 and 656 from the
        // left and at 172 from the top.
        click({10, 10});
        EXPECT_EQ(Clicks, 0);
        // The same distance from the area's own corner meets the button at 0, 0, so the mouse's
        // place must be moved and scaled by the area before the windows see it.
        click({area.X + 10, area.Y + 10});
        EXPECT_EQ(Clicks, 1);
    }
}

TEST_F(Running, AMinimisedWindowIsLetGoAndTheScreenMayBeLocked) {
    Runtime runtime(Settings(RuntimeSettings::Display::OffScreen));
    AddButton(OpenWindow("Panel_Main"), "Btn_Corner", {0, 0});
    // One event and then some frames, so that each expectation sees the state after exactly that
    // event.
    const auto tell = [&](SDL_Event event) {
        SDL_PushEvent(&event);
        runtime.Advance(0.1f);
    };
    const auto window = [](SDL_WindowEventID what) {
        return SDL_Event{.window = {.type = SDL_WINDOWEVENT, .event = static_cast<Uint8>(what)}};
    };
    tell({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 10, .y = 10}});
    EXPECT_TRUE(Input::IsTouching());
    tell(window(SDL_WINDOWEVENT_MINIMIZED)); // nobody tells when the button goes up
    // While minimised the game no longer keeps the screen awake; once restored it does so again.
    EXPECT_TRUE(SDL_IsScreenSaverEnabled());
    tell(window(SDL_WINDOWEVENT_RESTORED));
    EXPECT_FALSE(Input::IsTouching());
    // The touch was dropped and not ended. Had minimising counted as a release, the button under
    // it would have been clicked.
    EXPECT_EQ(Clicks, 0);
    EXPECT_FALSE(SDL_IsScreenSaverEnabled());
    tell({.button = {.type = SDL_MOUSEBUTTONUP, .button = SDL_BUTTON_LEFT, .x = 10, .y = 10}});
    EXPECT_EQ(Clicks, 1); // of the next click the window system tells only the end
}

TEST_F(Running, WithoutAScreensPaceThereAreSixtyFramesASecondAtMost) {
    const auto start = std::chrono::steady_clock::now();
    Runtime runtime(Settings(RuntimeSettings::Display::None));
    // Asks for twice the pace that is allowed without a display. At 120 a second the 30 frames
    // would be over after 250 ms, at 60 they take 500, and the expectation leaves 5 ms for the
    // clocks.
    Device::SetFrameRate(120);
    int frames = 0;
    runtime.OnFrame.Add(this, "frames", [&](float) { if (++frames == 30) Device::Quit(); });
    runtime.Run();
    EXPECT_GT(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(495));
}

TEST_F(Running, HandTypesAndReads) {
    Runtime runtime(Settings(RuntimeSettings::Display::None));
    Hand hand(runtime);
    const Ref<UiInput> input = OpenWindow("Panel_Name")->Create<UiInput>("Input_Name");
    input->SetSize({400, 60});
    input->SetText("old");
    // The comment and the empty line do nothing. What is typed reaches to the end of its line,
    // spaces included, and replaces "old" instead of following it. The last argument is the folder
    // for pictures, which a script may not leave, as the last line of the test shows.
    hand.RunScript("# a new name\nuntil Panel_Name\n\ntype Input_Name Merlin the 2nd\nwait 0.5", ".");
    EXPECT_EQ(hand.Text("Panel_Name/Input_Name"), "Merlin the 2nd");
    // Two spaces in front show that the input lies one level below its window.
    EXPECT_NE(hand.Describe().find("  Input_Name (UiInput) 0 0, 400 x 60 \"Merlin the 2nd\""), std::string::npos);
    EXPECT_NE(ErrorOf([&] { hand.RunScript("jump", "."); }).find("does not understand \"jump\""), std::string::npos);
    EXPECT_NE(ErrorOf([&] { hand.RunScript("picture ../x.png", "."); }).find("inside its folder"), std::string::npos);
}

TEST_F(Running, FramesRunInTheirOrderAtAFixedStep) {
    Runtime runtime(Settings(RuntimeSettings::Display::None));
    int steps = 0, frames = 0;
    std::string order;
    runtime.OnFixedStep.Add(this, "steps", [&] { ++steps, order += 's'; });
    runtime.OnFrame.Add(this, "frames", [&](float) { ++frames, order += 'f'; });
    const auto start = Time::UtcNow();
    runtime.Advance(2);
    // Two seconds hold 2 * 50 fixed steps and 2 * 60 frames, so a step is 0.02 s long whatever the
    // frames do.
    EXPECT_EQ(steps, 100);
    EXPECT_EQ(frames, 120);
    runtime.Pause(true);
    runtime.Advance(3);
    EXPECT_EQ(frames, 120);
    // A pause holds back the frames but not the clock: 2 seconds before it and 3 during it make 5.
    EXPECT_NEAR(std::chrono::duration<double>(Time::UtcNow() - start).count(), 5, 1e-3);
    runtime.Pause(false);
    order.clear();
    // One long frame of 0.06 s holds three steps of 0.02 s, and they all run before the frame's
    // own callback.
    runtime.Frame(0.06f);
    EXPECT_EQ(order, "sssf");
}

TEST_F(Running, SavesAPictureOffScreen) {
    Runtime runtime(Settings(RuntimeSettings::Display::OffScreen));
    ASSERT_TRUE(runtime.HasDisplay());
    SceneObject::Create("camera")->Add<Camera>()->Background = {0.1f, 0.1f, 0.3f, 1};
    const Ref<UiGraph> shape = OpenWindow("Panel_Main")->Create<UiGraph>("Graph");
    shape->SetSize({300, 300});
    shape->DrawRect({1, 0.8f, 0.3f, 1});
    const Path file = runtime.Settings().DataFolder / "picture.png";
    Hand(runtime).SavePicture(file);
    // Tells that a picture with some content was written, not what it shows.
    EXPECT_GT(std::filesystem::file_size(file), 500u);
}
