/*
 * Plays touches, wheel turns, typed text and frames into small inline layouts and compares what
 * the handlers recorded with what should have come. Many handlers append a word to Log, so one
 * string shows both which of them ran and in what order; others count into locals. Taps go by
 * screen position, so whatever lies on top there decides who hears them, and several tests depend
 * on the order in which their layouts are shown. Text, keys and wheel turns are pushed first and
 * checked after Frame or Advance has run.
 */
#include "tests/engine_ui/UiFixture.h"

namespace Engine {
namespace {

class TouchTest : public UiFixture {
protected:
    std::string Log;
    // The pair of this and name is the handler's key: a second call with the same name on one
    // object adds no second entry, while a different name adds another handler beside the first.
    // The trailing space keeps words apart, so expected strings need it too.
    void Listen(const Ref<UiObject>& object, const std::string& name) {
        object->OnClick.Add(this, name, [this, name](UiTouch&) { Log += name + " "; });
    }
};

// The button is 100 wide in a row of 300, which leaves places in the row that miss the button.
// Com_Side alone is neither opaque nor a button; WhatTakesTouches relies on that.
constexpr const char* Boxes = R"(<Com_Outer size="400 400" flow="box" opaque="yes">
    <Com_Row size="300 200" flow="box" opaque="yes"><Btn_A size="100 100" look="bare"/></Com_Row>
    <Com_Side size="50 50" at="0 0"/>
</Com_Outer>)";

TEST_F(TouchTest, AClickClimbsUntilItIsStopped) {
    const Ref<UiComponent> outer = ShowLayout(Boxes);
    const Ref<UiComponent> row = outer->GetCom("Com_Row");
    const Ref<UiButton> button = row->GetButton("Btn_A");
    Listen(outer, "outer");
    Listen(row, "row");
    Listen(button, "button");
    Tap(button);
    EXPECT_EQ(Log, "button row outer ");
    Log.clear();
    // A second key on the same button, so the logging handler stays and still runs. Stopping keeps
    // the click from climbing to the row and outer, not from the button's own handlers.
    button->OnClick.Add(this, "stop", [](UiTouch& touch) { touch.StopPropagation(); });
    Tap(button);
    EXPECT_EQ(Log, "button ");

    Log.clear(); // begin on the button, end beside it: a click on what holds both
    Touch(TouchPhase::Begin, MiddleOf(button));
    // The button reaches 50 to each side of its middle, so 100 to the right is off the button but
    // still within the row.
    Touch(TouchPhase::End, MiddleOf(button) + Vec2(100, 0));
    EXPECT_EQ(Log, "row outer ");
    Log.clear();
    // A click made by code obeys the handlers as a tap does: "stop" is still registered, so the
    // row and outer hear nothing.
    button->Click();
    EXPECT_EQ(Log, "button ");
}

// The button's handler disposes the row and with it the button, while the click is still on its
// way up. The row's own handler must then stay silent, yet outer, which is still alive, must hear
// the click. A Ref to a disposed object tests false, which is how the test sees that both are
// gone.
TEST_F(TouchTest, HandlersMayDisposeTheirSenderAndItsParents) {
    const Ref<UiComponent> outer = ShowLayout(Boxes);
    const Ref<UiComponent> row = outer->GetCom("Com_Row");
    const Ref<UiButton> button = row->GetButton("Btn_A");
    int anyClicks = 0;
    // This event belongs to the class, not to one button, so the handler picks out its button by
    // name.
    UiButton::OnAnyClick.Add(this, "any", [&](UiButton& clicked) { anyClicks += clicked.Name() == "Btn_A"; });
    button->OnClick.Add(this, "close", [&](UiTouch&) { row->Dispose(); });
    Listen(row, "row");
    Listen(outer, "outer");
    Tap(button);
    EXPECT_EQ(Log, "outer ");
    EXPECT_FALSE(row);
    EXPECT_FALSE(button);
    EXPECT_EQ(anyClicks, 1); // the click sound comes all the same
}

TEST_F(TouchTest, ADoubleClickMeansOnlyTheWindowThatHearsItsFirstHalf) {
    AddLayouts(R"(<Com_Upper size="400 400" opaque="yes"/><Com_Lower size="400 400" opaque="yes"/>)");
    // The order counts: the one shown last lies on top, so the first tap meets upper.
    const Ref<UiComponent> lower = Show("Com_Lower"), upper = Show("Com_Upper");
    Listen(lower, "lower");
    upper->OnClick.Add(this, "close", [&](UiTouch&) { upper->Dispose(); });
    Tap({100, 100});
    EXPECT_FALSE(upper);
    // Only 5 units from the first tap and right after it, so it counts as the second half of a
    // double click. The window that heard the first half is gone, and lower must not take the rest
    // for a click of its own.
    Tap({105, 100});
    EXPECT_EQ(Log, "");
    Tap({200, 100}); // elsewhere it is a click of its own
    EXPECT_EQ(Log, "lower ");
    // Same place and just as quick, but lower heard the first half itself, so it gets this click
    // too.
    Tap({200, 100});
    EXPECT_EQ(Log, "lower lower ");
    const Ref<UiComponent> next = Show("Com_Upper");
    Listen(next, "next");
    // The new window now covers lower at the point of the last tap. Neither hears this one: next
    // did not hear the first half, and lower is no longer on top.
    Tap({200, 100});
    EXPECT_EQ(Log, "lower lower ");
    // Once 0.3 seconds have passed, a tap at the same point starts afresh and reaches next.
    Advance(0.3f);
    Tap({200, 100});
    EXPECT_EQ(Log, "lower lower next ");
}

TEST_F(TouchTest, TheSameHandlerCountsOnce) {
    const Ref<UiComponent> outer = ShowLayout(Boxes);
    Listen(outer, "one");
    Listen(outer, "one");
    // The row has no handler here, so the click climbs to outer. Two entries would give "one one
    // ", and the single Remove below would leave one behind.
    Tap(outer->GetCom("Com_Row"));
    EXPECT_EQ(Log, "one ");
    outer->OnClick.Remove(this, "one");
    Tap(outer->GetCom("Com_Row"));
    EXPECT_EQ(Log, "one ");
}

TEST_F(TouchTest, CaptureKeepsMovesAndTheEnd) {
    const Ref<UiComponent> outer = ShowLayout(Boxes);
    const Ref<UiButton> button = outer->GetCom("Com_Row")->GetButton("Btn_A");
    int moves = 0, ends = 0;
    button->OnTouchBegin.Add(this, "begin", [](UiTouch& touch) { touch.Capture(); });
    button->OnTouchMove.Add(this, "move", [&](UiTouch&) { ++moves; });
    button->OnTouchEnd.Add(this, "end", [&](UiTouch&) { ++ends; });
    // The swipe leaves the button at once and ends far outside outer. Without the capture the
    // later moves and the end would go to whatever lies under the finger; with it the button gets
    // all 5 steps and one end.
    Swipe(MiddleOf(button), {700, 1500}, 5);
    EXPECT_EQ(moves, 5);
    EXPECT_EQ(ends, 1);
}

TEST_F(TouchTest, WhatTakesTouches) {
    const Ref<UiComponent> outer = ShowLayout(Boxes);
    UiRoot& root = UiRoot::Instance();
    int through = 0, first = 0;
    root.OnTouchThrough.Add(this, "through", [&](UiTouch&) { ++through; });
    root.OnTouchFirst.Add(this, "first", [&](UiTouch&) { ++first; });
    const Vec2 side = MiddleOf(outer->GetCom("Com_Side"));
    EXPECT_EQ(root.ObjectAt(side), outer); // an empty component that nobody listens to lets touches through
    // Lies outside every box, so the touch falls through the whole interface and is counted as
    // such.
    Tap({700, 1500});
    EXPECT_EQ(through, 1);
    outer->SetTouchable(false);
    EXPECT_FALSE(root.ObjectAt(MiddleOf(outer->GetCom("Com_Row")))); // with all its children
    outer->SetTouchable(true);
    outer->SetGrayed(true);
    EXPECT_TRUE(root.ObjectAt(side)); // grey is only a look
    // With the root itself switched off, the tap does not even count as falling through: both
    // counters stand at 1 after two taps.
    root.SetTouchable(false);
    Tap(side);
    EXPECT_EQ(first, 1);
    EXPECT_EQ(through, 1);
}

TEST_F(TouchTest, ADialogsPanelCoversItsBackground) {
    const Ref<UiComponent> window =
        ShowLayout(R"(<Panel_A><Com_BlackBG/><Text_Title/><Text_Content lines="6"/></Panel_A>)");
    Listen(window->GetChild("Com_BlackBG"), "close");
    // The middle of the 750 by 1624 screen, where the panel lies over its background. The tap near
    // the top edge below misses the panel and reaches the background.
    Tap({375, 812});
    EXPECT_EQ(Log, "");
    Tap({375, 100});
    EXPECT_EQ(Log, "close ");
}

TEST_F(TouchTest, AStoppedTouchBeginPressesNothingAroundAndStillScrolls) {
    const Ref<UiComponent> com = ShowLayout(R"(<Com_X size="400 300"><List_All size="400 300" item="Btn_Row"/></Com_X>
        <Btn_Row look="bare" size="400 100" flow="box" controllers="button:up,down"><Com_Cell size="80 80" opaque="yes"/></Btn_Row>)");
    const Ref<UiList> list = com->GetList("List_All");
    // Twenty rows of 100 in a view of 300 leave plenty to scroll.
    list->SetNumItems(20);
    const Ref<UiButton> row = list->GetChildAt(1).As<UiButton>();
    const Ref<UiComponent> cell = row->GetCom("Com_Cell");
    const Vec2 middle = MiddleOf(cell);
    Touch(TouchPhase::Begin, middle);
    // Page 1 is "down": a touch that begins on the cell also presses the button around it.
    EXPECT_EQ(row->GetController("button")->SelectedIndex(), 1);
    Touch(TouchPhase::End, middle);
    Swipe(middle, middle - Vec2(0, 150));
    EXPECT_GT(list->Scroll()->PosY(), 50);
    // The point in middle was measured with the list at its top, so the list has to be back there
    // before the next touch, or another row would lie under it. The second ScrollTop, after a
    // second of frames, undoes movement in between.
    list->ScrollTop();
    Advance(1);
    list->ScrollTop();
    cell->OnTouchBegin.Add(this, "stop", [](UiTouch& touch) { touch.StopPropagation(); });
    Listen(cell, "cell");
    Touch(TouchPhase::Begin, middle);
    // Stopped at the cell, the begin never reaches the row, which stays on page 0, "up". The
    // cell's click and the list's scrolling must work all the same.
    EXPECT_EQ(row->GetController("button")->SelectedIndex(), 0);
    Touch(TouchPhase::End, middle);
    EXPECT_EQ(Log, "cell ");
    Swipe(middle, middle - Vec2(0, 150));
    EXPECT_GT(list->Scroll()->PosY(), 50);
    EXPECT_EQ(Log, "cell "); // the drag was no click
}

TEST_F(TouchTest, OnABubbleADragAndTheWheelScrollTheListBelow) {
    const Ref<UiComponent> com = ShowLayout(R"(<Com_X size="400 300"><List_All size="400 300" item="Com_Row"/></Com_X>
        <Com_Row size="400 100" opaque="yes"/><Com_Bubble size="100 100" opaque="yes"/>)");
    const Ref<UiList> list = com->GetList("List_All");
    list->SetNumItems(20);
    const Ref<UiComponent> bubble = Show("Com_Bubble");
    const Vec2 middle = MiddleOf(bubble);
    Swipe(middle, middle - Vec2(0, 40));
    EXPECT_EQ(list->Scroll()->PosY(), 0);
    // Until now a drag on the bubble left the list alone, although the list lies right below.
    // Naming an object inside the list is enough to pass drags and the wheel on to it.
    bubble->FloatsOver = list->GetChildAt(0);
    Swipe(middle, middle - Vec2(0, 40));
    EXPECT_GT(list->Scroll()->PosY(), 20);
    list->ScrollTop();
    Input::PushWheel(-1, middle);
    Advance(1);
    EXPECT_GT(list->Scroll()->PosY(), 50);
}

TEST_F(TouchTest, ASliderHasItsTouchToItself) {
    const Ref<UiComponent> com = ShowLayout(R"(<Com_X size="400 300"><List_All size="400 300" item="Com_Row"/></Com_X>
        <Com_Row size="400 100" flow="box"><Slider_A min="1" max="100" w="400"/></Com_Row>)");
    const Ref<UiList> list = com->GetList("List_All");
    list->SetNumItems(20);
    const Vec2 middle = MiddleOf(list->GetChildAt(1).As<UiComponent>()->GetSlider("Slider_A"));
    // Vertical, the way the list scrolls, but begun on a slider; the list must not move at all.
    Swipe(middle, middle - Vec2(0, 150));
    EXPECT_EQ(list->Scroll()->PosY(), 0);
}

TEST_F(TouchTest, TheWheelTurnsWhatLiesUnderThePointer) {
    const Ref<UiComponent> com = ShowLayout(R"(<Com_X size="700 1000" flow="column" gap="0">
            <List_Strip size="700 100" flow="row" item="Com_Cell"/>
            <List_Shop size="700 800" item="Com_Shelf"/>
        </Com_X>
        <Com_Shelf size="700 300" flow="box"><List_Row size="700 100" flow="row" item="Com_Cell"/></Com_Shelf>
        <Com_Cell size="300 100" opaque="yes"/>)");
    const Ref<UiList> strip = com->GetList("List_Strip"), shop = com->GetList("List_Shop");
    strip->SetNumItems(9);
    shop->SetNumItems(9);
    const Ref<UiList> row = shop->GetChildAt(0).As<UiComponent>()->GetList("List_Row");
    row->SetNumItems(9);
    Tap(strip); // what was touched last does not matter
    // The pointer is over a list that only scrolls sideways, inside one that scrolls down. The
    // outer one takes the wheel.
    Input::PushWheel(-1, MiddleOf(row));
    Advance(1);
    EXPECT_EQ(strip->Scroll()->PosX(), 0);
    EXPECT_EQ(row->Scroll()->PosX(), 0); // the shop moves the way the wheel does
    EXPECT_GT(shop->Scroll()->PosY(), 50);
    // No list that scrolls down surrounds the strip, so here the wheel moves it sideways.
    Input::PushWheel(-1, MiddleOf(strip));
    Advance(1);
    EXPECT_GT(strip->Scroll()->PosX(), 50);
    strip->Scroll()->SnapsToPages = true;
    strip->Scroll()->PageStep = {300, 0};
    Input::PushWheel(-1, MiddleOf(strip));
    Advance(1);
    // The first notch left the strip at 160. With pages of 300 that is nearer to 300 than to 0, so
    // it counts as page two, and one notch more leads to 2 * 300 = 600.
    EXPECT_EQ(strip->Scroll()->PosX(), 600); // 160 belong to the second page, the third one follows
}

TEST_F(TouchTest, DraggingHandsOverToAnotherObject) {
    const Ref<UiComponent> outer = ShowLayout(Boxes);
    const Ref<UiComponent> row = outer->GetCom("Com_Row"), side = outer->GetCom("Com_Side");
    row->IsDraggable = true;
    // The handover happens inside the row's own start event: the row lets go before it has moved,
    // and the side box follows the same finger from there.
    row->OnDragStart.Add(this, "start", [&](UiTouch&) {
        row->StopDrag();
        side->StartDrag();
    });
    int ends = 0;
    side->OnDragEnd.Add(this, "end", [&](UiTouch&) { ++ends; });
    side->DragBounds = Rect{0, 0, 300, 1000};
    const Vec2 place = row->Position();
    Swipe(MiddleOf(row), MiddleOf(row) + Vec2(100, 60), 50);
    EXPECT_EQ(row->Position(), place);
    // The side box starts at 0 and the finger travels 100, but about 14 of that go by before the
    // drag begins. The tolerance of 3 allows for the size of the steps, 2 units across each.
    EXPECT_NEAR(side->X(), 86, 3);
    EXPECT_EQ(ends, 1);
    side->IsDraggable = true;
    Swipe(MiddleOf(side), {740, 100}, 20);
    // The finger goes on to 740, but the bounds are 300 wide and the box 50, so its left edge
    // stops at 300 - 50.
    EXPECT_EQ(side->X(), 250); // its bounds
}

TEST_F(TouchTest, ALongPressComesOnceAndIsNoClick) {
    const Ref<UiComponent> outer = ShowLayout(Boxes);
    const Ref<UiComponent> row = outer->GetCom("Com_Row");
    Listen(row, "click");
    outer->OnLongPress.Add(this, "long", [&](UiTouch& touch) { Log += touch.Target->Name() + " "; });
    // 120 from the middle is still inside the row, whose half width is 150, and clear of the
    // button, so the row is the target although outer holds the handler.
    Touch(TouchPhase::Begin, MiddleOf(row) + Vec2(120, 0));
    // Held long enough for a press to repeat if it could; the log must show it once, and no click
    // after the release.
    Advance(2);
    Touch(TouchPhase::End, MiddleOf(row) + Vec2(120, 0));
    EXPECT_EQ(Log, "Com_Row ");
}

TEST_F(TouchTest, TypedTextGoesToTheFocusedField) {
    const Ref<UiComponent> com = ShowLayout(R"(<Com_X size="400 100"><Input_Name max="5" w="300"/></Com_X>)");
    const Ref<UiInput> input = com->GetInput("Input_Name");
    int changes = 0;
    input->OnChanged.Add(this, "changed", [&] { ++changes; });
    Input::PushText("no");
    Frame();
    EXPECT_EQ(input->Text(), "");
    Tap(input);
    // All three inputs wait for one frame and must be applied in order: 魔法ab loses its b, then
    // cdef would make seven letters and is cut to the five allowed. The limit counts letters, not
    // bytes. Each input that alters the text reports once, hence 3 changes.
    Input::PushText("魔法ab");
    Input::PushKey(Input::EditKey::Backspace);
    Input::PushText("cdef");
    Frame();
    EXPECT_EQ(input->Text(), "魔法acd");
    EXPECT_EQ(changes, 3);
}

TEST_F(TouchTest, AFieldTakesClicksOnItsWholePanel) {
    const Ref<UiComponent> com = ShowLayout(R"(<Com_X size="600 300" flow="box">
        <Input_Name panel="input" size="400 100" anchor="top left"/></Com_X>)");
    const Ref<UiInput> input = com->GetInput("Input_Name");
    // Two units inside each corner of the 400 by 100 panel. The tap at 104 lies just below its
    // edge and takes the focus away, so each round starts without it.
    for (const Vec2 point : {Vec2(2, 2), Vec2(398, 2), Vec2(2, 98), Vec2(398, 98)}) {
        Tap(com->LocalToGlobal(point));
        EXPECT_TRUE(input->HasFocus()) << point.x << " " << point.y;
        Tap(com->LocalToGlobal({200, 104}));
        EXPECT_FALSE(input->HasFocus());
    }
}

TEST_F(TouchTest, ComposedLettersAreSeenAndStayInTheirField) {
    const Ref<UiComponent> com = ShowLayout(R"(<Com_X size="400 300"><Input_Name w="300"/><Input_Code w="300"/></Com_X>)");
    const Ref<UiInput> name = com->GetInput("Input_Name"), code = com->GetInput("Input_Code");
    // Counts the letters drawn, which include the one still being composed; Text() holds finished
    // ones only.
    const auto seen = [](const Ref<UiInput>& input) { return input->Layout().Glyphs().size(); };
    EXPECT_FALSE(Device::TextField()); // no input method runs
    Tap(name);
    EXPECT_TRUE(Device::TextField());
    Input::PushText("마");
    Input::PushComposing("버");
    Frame();
    EXPECT_EQ(name->Text(), "마");
    EXPECT_EQ(seen(name), 2u);
    Input::PushText("법"); // finished
    Input::PushComposing("사");
    Frame();
    EXPECT_EQ(seen(name), 3u);
    Input::PushKey(Input::EditKey::Enter); // for the input method
    Frame();
    EXPECT_TRUE(name->HasFocus());
    // Moving to the other field finishes the open letter in the field where it was typed: 사 goes
    // to name, and code stays empty. Device::TextField() is empty for one frame in between.
    Input::PushTouch(TouchPhase::Begin, MiddleOf(code));
    Input::PushTouch(TouchPhase::End, MiddleOf(code));
    Frame();
    EXPECT_EQ(name->Text(), "마법사");
    EXPECT_TRUE(code->HasFocus());
    EXPECT_FALSE(Device::TextField()); // so that the input method lets go of the letter
    Frame();
    EXPECT_TRUE(Device::TextField());
    EXPECT_EQ(code->Text(), "");
    // Hiding the parent is enough to take the focus from a field and end text input.
    code->Parent()->SetVisible(false);
    Frame();
    EXPECT_FALSE(code->HasFocus());
    EXPECT_FALSE(Device::TextField());
}

TEST_F(TouchTest, ASliderTellsOnlyWhatThePlayerDoes) {
    const Ref<UiComponent> com = ShowLayout(R"(<Com_X size="400 100"><Slider_A min="1" max="100" w="400"/></Com_X>)");
    const Ref<UiSlider> slider = com->GetSlider("Slider_A");
    int changes = 0;
    slider->OnChanged.Add(this, "changed", [&] { ++changes; });
    slider->SetValue(30);
    EXPECT_EQ(changes, 0);
    // One unit before the right end of the 400 wide slider, which must give the full maximum.
    Tap(slider->LocalToGlobal({399, 20}));
    EXPECT_EQ(slider->Value(), 100);
    EXPECT_EQ(changes, 1);
}

TEST_F(TouchTest, AComboBoxOpensItsChoicesAndClosesOutside) {
    const Ref<UiComponent> com =
        ShowLayout(R"(<Com_X size="400 100"><ComboBox_Sort items="Newest,Strongest"/></Com_X>)");
    const Ref<UiComboBox> box = com->GetComboBox("ComboBox_Sort");
    const UiRoot& root = UiRoot::Instance();
    int changes = 0;
    box->OnChanged.Add(this, "changed", [&] { ++changes; });
    EXPECT_EQ(box->Title(), "Newest");
    Tap(box);
    // The open choices are a second child of the root, above the layout.
    ASSERT_EQ(root.NumChildren(), 2);
    Tap(root.GetChildAt(1).As<UiComponent>()->GetList("List_Choices")->GetChildAt(1));
    EXPECT_EQ(box->Title(), "Strongest");
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(root.NumChildren(), 1);
    Tap(box);
    // A tap elsewhere closes the choices without picking one, so the number of changes stays at 1.
    Tap({700, 1500});
    EXPECT_EQ(root.NumChildren(), 1);
    EXPECT_EQ(changes, 1);

    Tap(box);
    const Ref<UiComponent> later = ShowLayout(R"(<Com_Y size="750 1624" opaque="yes"/>)");
    // Open choices do not stay above everything: a window with a higher sorting order covers them.
    later->SetSortingOrder(1);
    EXPECT_EQ(UiRoot::Instance().ObjectAt(root.GetChildAt(1)->LocalToGlobal({20, 20})), later);
}

TEST_F(TouchTest, AComboBoxFollowsTheLanguage) {
    std::string language = "en";
    // The function reads language by reference, so RefreshTexts gets the new language from it. Id
    // 1 gives "en1" first and "ko1" later.
    UiPackages::SetTextSource([&](int id) { return language + std::to_string(id); });
    const Ref<UiComponent> com = ShowLayout(R"(<Com_X size="400 100"><ComboBox_Sort items="#1,#2"/></Com_X>)");
    const Ref<UiComboBox> box = com->GetComboBox("ComboBox_Sort");
    EXPECT_EQ(box->Title(), "en1");
    language = "ko";
    UiPackages::RefreshTexts();
    EXPECT_EQ(box->Title(), "ko1");
    Tap(box);
    const Ref<UiList> choices = UiRoot::Instance().GetChildAt(1).As<UiComponent>()->GetList("List_Choices");
    EXPECT_EQ(choices->GetChildAt(1).As<UiButton>()->Title(), "ko2");
}

TEST_F(TouchTest, WindowsShowAndHide) {
    // A question mark in Calls would betray a hook that ran in the wrong state: OnShown expects
    // the window to be showing already, OnHide expects it to be gone.
    struct Window : UiWindow {
        std::string Calls;
        void OnInit() override { Calls += "init "; }
        void OnShown() override { Calls += IsShowing() ? "shown " : "? "; }
        void OnHide() override { Calls += IsShowing() ? "? " : "hide "; }
    };
    AddLayouts("<Panel_A><Btn_OK/></Panel_A>");
    auto* window = new Window;
    window->SetContentPane(UiPackages::Create("Test", "Panel_A").As<UiComponent>());
    window->Show();
    EXPECT_EQ(window->Calls, "init shown ");
    EXPECT_EQ(window->ContentPane()->Size(), Vec2(750, 1624));
    window->Hide();
    // Hiding twice calls OnHide once, and showing again skips OnInit.
    window->Hide();
    window->Show();
    EXPECT_EQ(window->Calls, "init shown hide shown ");
    Device::SetScreenSize({1000, 1000}); // a wide screen: 1624 high
    Frame();
    // A square screen that is 1624 high is 1624 wide as well, and the pane follows it.
    EXPECT_EQ(window->ContentPane()->Width(), 1624);
    Tap(window->ContentPane()->GetButton("Btn_OK"));
}

TEST_F(TouchTest, EnterConfirmsNoFieldBelowAnotherWindowAndNoLetterIsLost) {
    AddLayouts(R"(<Panel_A><Input_Name size="300 60"/></Panel_A>
                  <Panel_B look="bare" opaque="yes"/>)");
    const auto show = [](const char* layout) {
        auto* window = new UiWindow;
        window->SetContentPane(UiPackages::Create("Test", layout).As<UiComponent>());
        window->Show();
        return window;
    };
    UiWindow* dialog = show("Panel_A");
    const Ref<UiInput> name = dialog->ContentPane()->GetInput("Input_Name");
    name->OnSubmit.Add(this, "submit", [&] { Log += "submit "; });
    name->Focus();
    UiWindow* question = show("Panel_B");
    const auto type = [] {
        Input::PushText("a");
        Input::PushKey(Input::EditKey::Enter);
        Frame();
    };
    type();
    // Text and log are joined to check both at once: the letter arrived, but Enter submitted
    // nothing because the question lies above the dialog.
    EXPECT_EQ(name->Text() + Log, "a");
    question->Hide();
    type();
    type(); // the first one was refused
    EXPECT_EQ(name->Text() + Log, "aaasubmit submit ");
    dialog->SetListening(false); // it closes
    type();
    // The fourth letter still arrives, while a dialog that no longer listens submits nothing more.
    EXPECT_EQ(name->Text() + Log, "aaaasubmit submit ");
}

} // namespace
} // namespace Engine
