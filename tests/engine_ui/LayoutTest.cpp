/*
 * Checks how XML layouts become component trees, how these trees answer later changes, and which
 * faults the checker reports. Most tests write a small layout, show it through the fixture, change
 * a child, a controller or a size, and compare the places that result. Places are read right after
 * a change, so the layout must be up to date without a frame. Faults takes another path: it runs
 * the checker on the text alone and shows nothing. Other tests cover pooled components, loaders
 * and progress bars.
 */
#include "tests/engine_ui/UiFixture.h"

#include "engine/ui/UiLayout.h"
#include "engine/ui/UiStyle.h"

namespace Engine {
namespace {

class LayoutTest : public UiFixture {
protected:
    // The corner is taken to the root, while width and height are the object's own, without any
    // scale. Comparing it with places inside an owner works because the owner stands at the root's
    // corner.
    static Rect PlaceOf(const Ref<UiObject>& object) {
        const Vec2 at = object->LocalToRoot({0, 0});
        return {at.x, at.y, object->Width(), object->Height()};
    }
    // Checks the text as Panel_A.xml of the package Test and returns one line for each fault, as
    // "Panel_A.xml:2: reason", or nothing for a good layout. The two functions in known stand for
    // the game's data: pictures exist in the packages Style and engine, and 110001 is the one text
    // there is.
    static std::string Faults(const std::string& text) {
        UiLayout::Known known;
        known.HasPicture = [](const std::string& address) {
            return address.starts_with("ui://Style/") || address.starts_with("ui://engine/");
        };
        known.HasText = [](int id) { return id == 110001; };
        std::string all;
        for (const UiFault& fault : UiLayout::Check({"Style", "style", "style.xml", ReadText(STYLE_SHEET)},
                                                    {{"Test", "Panel_A", "Panel_A.xml", text}}, known))
            all += fault.File + ":" + std::to_string(fault.Line) + ": " + fault.Reason + "\n";
        return all;
    }
};

TEST_F(LayoutTest, APlainListOfNamesBecomesADialog) {
    const Ref<UiComponent> window = ShowLayout(R"(<Panel_Pop controllers="WinStyle:two,one">
        <Text_Title text="Title"/><Text_Content lines="4"/>
        <Btn_NO title="No" show="WinStyle:two"/><Btn_OK title="Yes"/><Btn_Close/>
    </Panel_Pop>)");
    EXPECT_EQ(window->Size(), Vec2(750, 1624));
    // The five are the named elements of the layout.
    EXPECT_EQ(window->NumChildren(), 5); // decorations do not count
    const Rect title = PlaceOf(window->GetChild("Text_Title")), text = PlaceOf(window->GetChild("Text_Content"));
    const Rect no = PlaceOf(window->GetChild("Btn_NO")), ok = PlaceOf(window->GetChild("Btn_OK")),
               close = PlaceOf(window->GetChild("Btn_Close"));
    EXPECT_LT(title.Bottom(), text.Y);
    EXPECT_LT(text.Bottom(), no.Y);
    EXPECT_EQ(no.Y, ok.Y);
    EXPECT_LT(no.Right(), ok.X);
    // The space left of the first button equals that right of the second, give or take one unit.
    EXPECT_NEAR(no.X, 750 - ok.Right(), 1); // the row stands in the middle
    EXPECT_GT(close.X, ok.X);
    EXPECT_LT(close.Y, text.Y);
    // Page 1 is "one", which hides Btn_NO. The row is laid out again without it, and Btn_OK moves
    // to 375, half of 750.
    window->SetPage("WinStyle", 1);
    EXPECT_NEAR(PlaceOf(window->GetChild("Btn_OK")).Centre().x, 375, 1); // and closes up
    EXPECT_TRUE(window->GetButton("Btn_OK")->Title() == "Yes");
}

// One line of the table in Places: a piece of layout and where Com_X must end up in it.
struct PlaceCase {
    const char* Layout; ///< within a component of 400 x 300
    Rect Place;         ///< of Com_X
};

// Sizes inside a row: 100 + 20 + 80 = 200 leaves 100 on each side of 400, so the second child
// begins at 220, and its height of 30 is centred in 50. With align="spread" the last of three
// children ends at the right edge, 300 + 100. A grid of four columns gives each 100, and its fifth
// child opens the second line. Two children of 300 shrink alike to 200.
TEST_F(LayoutTest, Places) {
    // In the owner a child is centred across and starts at the top: (400 - 50) / 2 = 175. With an
    // anchor, at is a distance from that place: 175 + 10 and 260 - 20. With at alone it counts
    // from the corner. The filling child gets what the others and two gaps of 10 leave: 300 - 100
    // - 50 - 20 = 130. The pads are left, top, right and bottom, so 400 - 10 - 30 = 360.
    const PlaceCase cases[] = {
        {R"(<Com_X size="50 40"/>)", {175, 0, 50, 40}},
        {R"(<Com_X w="50%" h="fill"/>)", {100, 0, 200, 300}},
        {R"(<Com_X size="50 40" anchor="bottom right"/>)", {350, 260, 50, 40}},
        {R"(<Com_X size="50 40" anchor="bottom" at="10 -20"/>)", {185, 240, 50, 40}},
        {R"(<Com_X size="50 40" at="5 6"/>)", {5, 6, 50, 40}},
        {R"(<Com_A h="100"/><Com_X h="fill"/><Com_B h="50"/>)", {0, 110, 400, 130}},
        {R"(<row gap="20"><Com_A size="100 50"/><Com_X size="80 30"/></row>)", {220, 10, 80, 30}},
        {R"(<row gap="0" align="spread"><Com_A size="100 50"/><Com_B size="100 50"/><Com_X size="100 50"/></row>)",
         {300, 0, 100, 50}},
        {R"(<row gap="0"><Com_A w="100" h="50"/><Com_X w="fill" h="50"/></row>)", {100, 0, 300, 50}},
        {R"(<grid columns="4" gap="0"><Com_A h="50"/><Com_B h="50"/><Com_C h="50"/><Com_D h="50"/><Com_X h="40"/></grid>)",
         {0, 50, 100, 40}},
        {R"(<box pad="10 20 30 40"><Com_X w="fill" h="50"/></box>)", {10, 20, 360, 50}},
        {R"(<row gap="0"><Com_A size="300 50"/><Com_X size="300 50"/></row>)",
         {200, 0, 200, 50}}, // too wide: both give way
        {R"(<Group_G h="100" gap="0"><Com_A h="30"/><Com_X h="40"/></Group_G>)", {0, 30, 400, 40}},
    };
    for (const PlaceCase& one : cases) {
        const Ref<UiComponent> owner =
            ShowLayout(std::string(R"(<Com_Owner size="400 300" gap="10">)") + one.Layout + "</Com_Owner>");
        EXPECT_EQ(PlaceOf(owner->GetChild("Com_X")), one.Place) << one.Layout;
        // Takes the owner off the screen before the next case is shown.
        owner->Dispose();
    }
}

TEST_F(LayoutTest, WhatCodeHasMovedKeepsItsDistance) {
    const Ref<UiComponent> owner = ShowLayout(
        R"(<Com_Owner size="400 300" gap="10"><Text_A fit="height" style="body"/><Com_X size="50 40"/><Com_Y size="50 40"/></Com_Owner>)");
    const Ref<UiObject> x = owner->GetChild("Com_X"), y = owner->GetChild("Com_Y");
    // The layout put x at 175; the 33 are kept as a distance from whatever place it gets later.
    x->SetX(x->X() + 33);
    const float before = y->Y();
    owner->GetText("Text_A")->SetText("one\ntwo\nthree"); // a text that grows moves what stands below it
    EXPECT_GT(y->Y(), before + 40);
    EXPECT_EQ(x->X(), 175 + 33);
    x->SetHeight(90);
    // The new height of 90 and the gap of 10.
    EXPECT_EQ(y->Y() - x->Y(), 100);
    owner->SetWidth(500);
    // The middle is now (500 - 50) / 2 = 225, and the 33 come on top.
    EXPECT_EQ(x->X(), 225 + 33);
    EXPECT_EQ(x->Height(), 90);
}

TEST_F(LayoutTest, ALayoutOutlivesItsParts) {
    const Ref<UiComponent> owner = ShowLayout(R"(<Com_Owner size="400 300"><Com_A size="50 40"/><Com_B size="50 40"/>
        <List_C flow="row"><Btn_D/><Btn_E/></List_C></Com_Owner>)");
    owner->GetChild("Com_A")->Dispose();
    UiRoot::Instance().AddChild(owner->GetChild("Com_B")); // or one moves elsewhere
    owner->GetList("List_C")->GetChild("Btn_D")->Dispose();
    // The layout still knows of children that are disposed or have another parent. Arranging anew
    // must pass over them and give them no room, so the list rises to 0.
    owner->SetSize({500, 400});
    EXPECT_EQ(owner->GetList("List_C")->Width(), 500);
    EXPECT_EQ(owner->GetList("List_C")->Y(), 0);
}

TEST_F(LayoutTest, AComponentFollowsItsTexts) {
    const Ref<UiComponent> toast =
        ShowLayout(R"(<Com_Toast flow="row" panel="tip" pad="20" w="auto"><Text_A fit="width"/></Com_Toast>)");
    const Ref<UiText> text = toast->GetText("Text_A");
    text->SetText("A longer text");
    // The width follows the text plus a pad of 20 on either side.
    EXPECT_EQ(toast->Width(), text->Width() + 40);
    EXPECT_EQ(text->X(), 20);
    const float wide = toast->Width();
    text->SetText("Short");
    EXPECT_LT(toast->Width(), wide);
    // Setting the width by hand ends w="auto" for good; later texts leave it alone.
    toast->SetWidth(500); // from now on code decides
    text->SetText("A longer text");
    EXPECT_EQ(toast->Width(), 500);
}

TEST_F(LayoutTest, ControllersChangeWhatTheLayoutSays) {
    // The values after "State." are parted by bars, one for each page, and an empty one falls back
    // to the plain attribute. So the colour is gold on a, rose on b and gold on c. With
    // pages="State:b" the component starts on b.
    const Ref<UiComponent> owner =
        ShowLayout(R"(<Com_Owner size="400 300" controllers="State:a,b,c IsHint" pages="State:b">
        <Text_A color="gold" text="own" State.color="|rose|" State.text="|two"/><Com_X size="50 40" State.move="0 0|10 5" State.size="50 40||80 80" State.alpha="1|0.5"/>
        <Btn_A show="State:a,b IsHint:1"/></Com_Owner>)");
    const Ref<UiController> state = owner->GetController("State");
    const Ref<UiText> text = owner->GetText("Text_A");
    const Ref<UiObject> x = owner->GetChild("Com_X");
    const UiStyle& style = UiStyle::Current();
    EXPECT_EQ(state->SelectedPage(), "b");
    EXPECT_EQ(text->TextColor(), style.ColorOf("rose"));
    EXPECT_EQ(text->Text(), "two");
    const Vec2 moved = x->Position();
    state->SetSelectedIndex(0);
    EXPECT_EQ(text->TextColor(), style.ColorOf("gold"));
    EXPECT_EQ(text->Text(), "own");
    // Page b moves x by 10 and 5, page a by nothing; the size is 50 x 40 on both, so the move is
    // the whole difference.
    EXPECT_EQ(moved - x->Position(), Vec2(10, 5));
    // A comma means "or" and a space means "and": State is a, which would do, but IsHint is still
    // on its page 0.
    EXPECT_FALSE(owner->GetChild("Btn_A")->IsVisible());
    owner->SetPage("IsHint", 1);
    EXPECT_TRUE(owner->GetChild("Btn_A")->IsVisible()); // all that it names must hold
    state->SetSelectedPage("c");
    EXPECT_FALSE(owner->GetChild("Btn_A")->IsVisible());
    EXPECT_EQ(x->Size(), Vec2(80, 80));

    int changes = 0;
    state->OnChanged.Add(this, "changed", [&] { ++changes; });
    // None of these three calls may tell the listener: the first changes nothing, the second names
    // a page that does not exist, and the third moves to page 1 in silence.
    state->SetSelectedIndex(2); // the same page
    state->SetSelectedIndex(7); // there is none
    state->SetIndexSilently(1);
    EXPECT_EQ(state->SelectedIndex(), 1);
    EXPECT_EQ(changes, 0);
    state->SetSelectedIndex(0);
    EXPECT_EQ(changes, 1);
    EXPECT_FALSE(owner->GetController("Missing"));
    // A controller that is not there is passed over; the call need only return.
    owner->SetPage("Missing", 1);
}

TEST_F(LayoutTest, GreyedButtonsReadAlike) {
    const Ref<UiComponent> all = ShowLayout(R"(<Com_A>
        <Btn_Gold look="gold"/><Btn_Rose look="rose"/><Btn_Night look="small-night"/><Btn_Grey look="violet" grey="yes"/>
    </Com_A>)");
    // Reads the colour anew at each call, since enabling and disabling change it.
    const auto letters = [&](const char* name) { return all->GetButton(name)->GetText("title")->Style().Fill; };
    const Color dark = letters("Btn_Gold"), light = letters("Btn_Rose");
    // A violet button declared grey has the same letters as the gold one, so that look stands for
    // "dark" below.
    EXPECT_EQ(letters("Btn_Grey"), dark);
    for (const char* name : {"Btn_Rose", "Btn_Night"}) {
        // Disabling takes the dark letters, and enabling must bring back those of the look.
        all->GetButton(name)->SetEnabled(false);
        EXPECT_EQ(letters(name), dark) << name;
        all->GetButton(name)->SetEnabled(true);
        EXPECT_EQ(letters(name), light) << name;
    }
}

TEST_F(LayoutTest, SharedComponentsOwnClassesAndPresetData) {
    struct Price : UiComponent {
        float WidthAtStart = 0;
        // Runs when the component has been built. The width is noted here to prove that children
        // are already laid out at this moment, not just after the first frame.
        void OnConstructed() override { WidthAtStart = GetText("Text_Num")->Width(); }
    };
    UiPackages::SetTextSource([](int id) { return "text " + std::to_string(id); });
    // The class must be set before the component is built, or Get<Price> below would find a plain
    // component.
    UiPackages::SetClass<Price>("ui://Test/Com_Price");
    AddLayouts(R"(<Com_Price size="120 50" controllers="Kind:gold,gem"><Text_Num data="110119"/></Com_Price>
        <Com_Owner size="400 300"><Com_A src="Com_Price" pages="Kind:gem" Text_Num.text="#7"/></Com_Owner>)");
    const Ref<UiComponent> owner = Show("Com_Owner");
    const Ref<Price> price = owner->Get<Price>("Com_A");
    ASSERT_TRUE(price);
    EXPECT_EQ(price->ResourceUrl(), "ui://Test/Com_Price");
    EXPECT_EQ(price->WidthAtStart, 120); // the places are there
    EXPECT_EQ(price->GetText("Text_Num")->Text(), "text 7");
    // The attribute arrives as a std::string in the std::any; casting it to a number would throw.
    EXPECT_EQ(std::any_cast<std::string>(price->GetText("Text_Num")->Data), "110119");
    EXPECT_EQ(price->GetController("Kind")->SelectedPage(), "gem");

    const LogCapture log;
    // A child of another kind gives an empty Ref and no error in the log. A missing one does log
    // an error with the names of the owner and the child, unless the second argument is true.
    EXPECT_FALSE(owner->GetButton("Com_A")); // another kind: none, and silent
    EXPECT_FALSE(owner->GetButton("Btn_Try", true));
    EXPECT_EQ(log.CountOf(LogLevel::Error), 0);
    EXPECT_FALSE(owner->GetButton("Btn_B"));
    EXPECT_TRUE(log.Contains("Com_Owner没有获取到\nBtn_B"));
}

TEST_F(LayoutTest, ThePoolGivesBackWhatWasPutIn) {
    AddLayouts(R"(<Com_Fly size="40 40"/>)");
    const Ref<UiObject> one = UiPackages::TakeFromPool("ui://Test/Com_Fly");
    one->Data = 5;
    UiRoot::Instance().AddChild(one);
    UiPackages::PutIntoPool(one);
    // If it went in twice, the two takes below would hand the same object to two owners.
    UiPackages::PutIntoPool(one); // twice is once
    // Putting it back has also taken it off its parent.
    EXPECT_FALSE(one->IsOnScreen());
    EXPECT_EQ(UiPackages::TakeFromPool("ui://Test/Com_Fly"), one);
    EXPECT_EQ(std::any_cast<int>(one->Data), 5);
    // The pool is empty again, so this take builds a new one.
    EXPECT_FALSE(UiPackages::TakeFromPool("ui://Test/Com_Fly") == one);
}

TEST_F(LayoutTest, ALoaderBuildsComponentsAndShowsNothingForTheUnknown) {
    AddLayouts(R"(<Com_Cell size="120 120"/><Com_Owner size="400 300"><Container size="60 60"/></Com_Owner>)");
    const Ref<UiLoader> loader = Show("Com_Owner")->GetLoader("Container");
    const LogCapture log;
    // The package Test is known and lacks this name, so one line is logged and nothing is shown.
    loader->SetUrl("ui://Test/Nothing");
    EXPECT_FALSE(loader->Component());
    loader->SetUrl("ui://Test/Com_Cell");
    const Ref<UiComponent> cell = loader->Component();
    ASSERT_TRUE(cell);
    // The cell of 120 is scaled by 60 / 120 = 0.5 to fit the loader.
    EXPECT_EQ(cell->Scale(), Vec2(0.5f));
    EXPECT_EQ(cell->LocalToRoot({120, 120}) - cell->LocalToRoot({0, 0}), Vec2(60, 60));
    loader->SetUrl("ui://Test/Com_Cell");
    // The same address again keeps the component, with whatever state it has.
    EXPECT_EQ(loader->Component(), cell);
    loader->SetUrl("");
    // Clearing the address disposes the component, and so the Ref to it turns empty.
    EXPECT_FALSE(cell);
    loader->SetUrl("ui://Later/icon"); // its package may still come
    // Compares the whole log: the package Later is not loaded, so its picture causes no line.
    EXPECT_EQ(log.Text(), "There is no picture ui://Test/Nothing\n");
}

TEST_F(LayoutTest, BarsFollowTheirValue) {
    const Ref<UiComponent> owner =
        ShowLayout(R"(<Com_Owner size="408 100"><Pro_Exp w="408" titles="value-max"/></Com_Owner>)");
    const Ref<UiProgressBar> bar = owner->GetProgress("Pro_Exp");
    const Ref<UiObject> filling = bar->GetChild("bar");
    bar->SetMax(10);
    bar->SetValue(5);
    // The filling has 400 of the bar's 408 at full value, so 5 of 10 gives 200.
    EXPECT_EQ(filling->Width(), 200);
    EXPECT_EQ(bar->GetText("title")->Text(), "5/10");
    // Nothing may be divided by this maximum; the filling is simply empty.
    bar->SetMax(0); // legal, and empty
    EXPECT_EQ(filling->Width(), 0);
    bar->SetMax(10);
    bar->TweenValue(10, 0.2f);
    // Half a second is well past the 0.2 of the tween, so the value stands at its goal.
    Advance(0.5f);
    EXPECT_EQ(filling->Width(), 400);
    bar->SetWidth(208);
    // The bar stays full when it shrinks: 208 - 8 = 200.
    EXPECT_EQ(filling->Width(), 200);
}

struct FaultCase {
    const char* Inside;
    const char* Reason;
};

TEST_F(LayoutTest, EveryFaultIsReportedWithItsLine) {
    // A good layout first, to show that the checker is silent about one. A controller without page
    // names has the pages 0 and 1, so State:1 exists.
    EXPECT_EQ(Faults(R"(<Panel_A controllers="State"><Text_Title text="#110001"/><Btn_OK show="State:1"/></Panel_A>)"),
              "");
    // Each reason is a part of the message, so the rest of its wording may change. The controller
    // State of the panel has two pages, which is why page 4 and three values are faults.
    const FaultCase cases[] = {
        {R"(<Commander/>)", "add kind="},
        {R"(<Text_A colour="red"/>)", "a text has no attribute \"colour\""},
        {R"(<Text_A color="reddish"/>)", "expected a colour"},
        {R"(<Text_A w="wide"/>)", "\"wide\" is no size"},
        {R"(<Text_A text="#5"/>)", "the language table has no text 5"},
        {R"(<Text_A/><Text_A/>)", "two children are called Text_A"},
        {R"(<Loader_A src="Main/sword"/>)", "there is no picture ui://Main/sword"},
        {R"(<Com_A src="Main/Com_B"/>)", "there is no component ui://Main/Com_B"},
        {R"(<List_A item="Com_Item"/>)", "there is no component ui://Test/Com_Item"},
        {R"(<List_A tabs="page"/>)", "there is no such controller"},
        {R"(<Btn_A look="golden"/>)", "expected one of: "},
        {R"(<Btn_A show="State:4"/>)", "State has no page \"4\""},
        {R"(<Btn_A show="Stat:1"/>)", "of this component"},
        {R"(<Btn_A place="top"/>)", "this look has: "},
        {R"(<Text_A State.color="gold|rose|teal"/>)", "3 values for 2 pages"},
        {R"(<row gab="3"/>)", "<row> has no attribute \"gab\""},
        {R"(<transition name="X"><move of="Btn_Z" keys="0: 0 0"/></transition>)",
         "of=\"Btn_Z\": there is no such child"},
        {R"(<transition name="X"><alpha keys="0: 1 | half: 0"/></transition>)", "\"half: 0\" is not"},
        {R"(<transition name="X" effect="popp"/>)", "not in the style sheet"},
        {R"(<Text_A>)", "mismatch"},
    };
    for (const FaultCase& one : cases) {
        const std::string faults =
            Faults(std::string("<Panel_A controllers=\"State\">\n") + one.Inside + "\n</Panel_A>");
        EXPECT_TRUE(faults.find(one.Reason) != std::string::npos) << one.Inside << "\n" << faults;
        EXPECT_TRUE(faults.starts_with("Panel_A.xml:2:") || faults.starts_with("Panel_A.xml:3:")) << faults;
    }
    // The root element must bear the name of its file, Panel_A.
    EXPECT_NE(Faults("<Panel_B/>").find("another name"), std::string::npos);
}

} // namespace
} // namespace Engine
