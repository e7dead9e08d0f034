/*
 * Checks when a list draws its items, where it puts them, and how scrolling, pooling and selection
 * behave. Make shows a list whose renderer notes each index in Drawn; a test changes the count,
 * the scroll position or the selection and compares what was drawn and placed. Drawing happens
 * inside the call that asks for it, so most tests need no frame. Renderers and click handlers may
 * change or dispose the list that is calling them, and several tests do just that.
 */
#include "tests/engine_ui/UiFixture.h"

namespace Engine {
namespace {

class ListTest : public UiFixture {
protected:
    /// A list of 600 x 400 with rows of 100, and what its renderer was asked for.
    Ref<UiList> Make(const std::string& attributes,
                     const std::string& inside = R"(<item size="580 100"><Text_Name/></item>)") {
        // The view is 400 high and a row 100, so four rows fill it. The controller "tab" is there
        // for lists that tie their selection to it.
        const Ref<UiComponent> owner = ShowLayout(
            "<Com_Owner size=\"600 400\" controllers=\"tab:a,b,c,d\"><List_All w=\"600\" h=\"400\" gap=\"0\" " +
            attributes + ">" + inside + "</List_All></Com_Owner>");
        Owner = owner;
        const Ref<UiList> list = owner->GetList("List_All");
        list->SetItemRenderer([this](int index, Ref<UiObject> item) {
            Drawn.push_back(index);
            Items.push_back(item.Get());
        });
        return list;
    }
    // Empties the notes as well, so each check sees what was drawn since the one before.
    std::vector<int> TakeDrawn() { return std::exchange(Drawn, {}); }

    Ref<UiComponent> Owner;
    std::vector<int> Drawn;
    std::vector<UiObject*> Items;
};

using Indices = std::vector<int>;

TEST_F(ListTest, SettingTheCountDrawsEveryItemAgainAtOnce) {
    const Ref<UiList> list = Make("");
    list->SetNumItems(3);
    EXPECT_EQ(TakeDrawn(), (Indices{0, 1, 2}));
    EXPECT_EQ(list->GetChildAt(2)->Y(), 200); // placed when the call returns
    // Callers use this to refresh a list whose data changed but whose length did not, so it must
    // not return early.
    list->SetNumItems(3);
    EXPECT_EQ(TakeDrawn(), (Indices{0, 1, 2})); // the same count too
    list->SetNumItems(0);
    EXPECT_EQ(TakeDrawn(), Indices{});
    EXPECT_EQ(list->NumChildren(), 0);
    list->SetNumItems(2);
    EXPECT_EQ(TakeDrawn(), (Indices{0, 1}));
    EXPECT_FALSE(list->IsOnScreen() && !list->GetChildAt(0)->IsOnScreen());
}

TEST_F(ListTest, TheRuleHoldsForHiddenAndDetachedLists) {
    const Ref<UiList> list = Make("");
    Owner->SetVisible(false);
    list->SetNumItems(2);
    EXPECT_EQ(TakeDrawn(), (Indices{0, 1}));
    // Neither being hidden nor having no parent puts off the drawing.
    Owner->RemoveFromParent();
    list->SetNumItems(2);
    EXPECT_EQ(TakeDrawn(), (Indices{0, 1}));
}

TEST_F(ListTest, ItemsKeepTheirDataInThePool) {
    const Ref<UiList> list = Make("");
    list->SetNumItems(2);
    list->GetChildAt(0)->Data = 7;
    list->GetChildAt(1)->Data = 8;
    list->SetNumItems(0);
    list->SetNumItems(2);
    int sum = 0;
    // The sum is checked and not the order, because the pool may hand the two items out the other
    // way round.
    for (int i = 0; i < 2; ++i) sum += std::any_cast<int>(list->GetChildAt(i)->Data);
    EXPECT_EQ(sum, 15);
}

TEST_F(ListTest, OneFailingRowDoesNotCostTheOthers) {
    const Ref<UiList> list = Make("");
    list->SetItemRenderer([this](int index, Ref<UiObject>) {
        // The error is caught and logged for this row. Its neighbours are still drawn, and row 3
        // is placed at 300 as if nothing had happened.
        if (index == 1) throw Error("broken row");
        Drawn.push_back(index);
    });
    const LogCapture log;
    list->SetNumItems(4);
    EXPECT_EQ(Drawn, (Indices{0, 2, 3}));
    EXPECT_TRUE(log.Contains("broken row"));
    EXPECT_EQ(list->GetChildAt(3)->Y(), 300);
}

TEST_F(ListTest, ARendererMaySetTheCountItself) {
    const Ref<UiList> list = Make("");
    list->SetItemRenderer([&](int index, Ref<UiObject>) {
        Drawn.push_back(index);
        // Asks for 2 in the middle of drawing 5. The inner call draws 0 and 1 to the end, and the
        // outer one must then stop, or it would go on with rows that are gone. The test for 5
        // keeps the inner call from doing the same again.
        if (index == 1 && list->NumItems() == 5) list->SetNumItems(2);
    });
    list->SetNumItems(5);
    EXPECT_EQ(list->NumChildren(), 2);
    EXPECT_EQ(Drawn, (Indices{0, 1, 0, 1}));
    EXPECT_EQ(list->GetChildAt(1)->Y(), 100);
}

TEST_F(ListTest, ARendererMayChangeAVirtualList) {
    const Ref<UiList> list = Make("virtual=\"yes\"");
    list->SetItemRenderer([&](int index, Ref<UiObject>) {
        Drawn.push_back(index);
        // Drawing 50 items leads to 20 items, and drawing these leads to a scroll, each from
        // inside the one before.
        if (index == 1 && list->NumItems() == 50) list->SetNumItems(20);
        if (index == 3 && list->NumItems() == 20) list->ScrollToView(19);
    });
    list->SetNumItems(50);
    // The end of 20 rows is at 2000, and the view of 400 begins at 1600, which is row 16.
    EXPECT_EQ(list->FirstIndexInView(), 16);
    EXPECT_EQ(list->ItemAt(19)->Y(), 1900);
    list->SetNumItems(0);
    EXPECT_EQ(list->NumChildren(), 0);

    list->SetItemRenderer([&](int index, Ref<UiObject>) {
        // Row 3 is the last that fits into 400. The view grows while it is drawn, and the list
        // must go on until six rows fill 600.
        if (index == 3) list->SetHeight(600);
    });
    list->SetNumItems(9);
    EXPECT_EQ(list->NumChildren(), 6);

    list->SetItemRenderer([&](int, Ref<UiObject>) { Owner->Dispose(); });
    list->SetNumItems(9);
    // The list is disposed during its own call, which must return without touching it; the Ref is
    // empty then.
    EXPECT_FALSE(list);
}

TEST_F(ListTest, RowsOfDifferentKindsAndHeights) {
    AddLayouts("<Com_Head size=\"580 60\"/><Com_Row size=\"580 100\"/><Com_List size=\"600 400\"><List_All size=\"600 "
               "400\" gap=\"10\" item=\"Com_Row\"/></Com_List>");
    const Ref<UiList> list = Show("Com_List")->GetList("List_All");
    list->SetItemProvider(
        [](int index) { return std::string(index % 3 == 0 ? "ui://Test/Com_Head" : "ui://Test/Com_Row"); });
    list->SetItemRenderer([&](int index, Ref<UiObject> item) {
        Drawn.push_back(index);
        if (index == 4) item->SetHeight(140); // a row may settle its height while it is drawn
    });
    list->SetNumItems(6);
    EXPECT_EQ(list->GetChildAt(3)->ResourceUrl(), "ui://Test/Com_Head");
    // Heads are 60 high, rows 100 and row 4 is 140, with gaps of 10. Row 5 stands at 360 + 140 +
    // 10 = 510, so the height set while drawing counts for what follows.
    const float tops[] = {0, 70, 180, 290, 360, 510};
    for (int i = 0; i < 6; ++i) EXPECT_EQ(list->GetChildAt(i)->Y(), tops[i]) << i;
    list->ResizeToFit();
    EXPECT_EQ(list->Height(), 610);
    // The first two items and the gap between them: 60 + 10 + 100.
    list->ResizeToFit(2);
    EXPECT_EQ(list->Height(), 170);
    list->SetNumItems(6);
    // Drawing again takes items from the pool, and each index must get one of its own kind.
    EXPECT_EQ(list->GetChildAt(3)->ResourceUrl(), "ui://Test/Com_Head");
}

TEST_F(ListTest, ADialogGrowsWithItsListAsFarAsTheScreenAllows) {
    const Ref<UiComponent> window =
        ShowLayout(R"(<Panel_A><List_A gap="10"><item h="100"/></List_A><Btn_OK/></Panel_A>)");
    const Ref<UiList> list = window->GetList("List_A");
    for (const int count : {1, 4, 2}) {
        list->SetNumItems(count);
        // Each item brings 100 and a gap of 10, and the last has no gap: four items give 430.
        EXPECT_EQ(list->Height(), static_cast<float>(count) * 110 - 10);
    }
    // Fifty rows would need 5490, more than the screen's 1624, so the list stops growing while the
    // button below is still in view.
    list->SetNumItems(50);
    EXPECT_GT(list->Height(), 900);
    EXPECT_LT(window->GetButton("Btn_OK")->LocalToRoot({0, 104}).y, 1624 - 90);
    // The height for three items, 320, stays even when one item is left.
    list->ResizeToFit(3); // code has the last word
    list->SetNumItems(1);
    EXPECT_EQ(list->Height(), 320);
}

TEST_F(ListTest, HiddenItemsLeaveNoGap) {
    const Ref<UiList> list = Make("");
    list->SetNumItems(3);
    list->GetChildAt(0)->SetVisible(false);
    // The third item moves from 200 to 100 and back, at once with the visibility.
    EXPECT_EQ(list->GetChildAt(2)->Y(), 100);
    list->GetChildAt(0)->SetVisible(true);
    EXPECT_EQ(list->GetChildAt(2)->Y(), 200);
}

// A way to arrange items in the list of 600 x 400 and the corners it must give them.
struct FlowCase {
    const char* Attributes;
    std::vector<Vec2> Places; ///< of seven items of 180 x 90
};

TEST_F(ListTest, Layouts) {
    // Three items of 180 fit across 600 and four of 90 fit down 400. The row is centred in height:
    // (400 - 90) / 2 = 155. The centred grid begins at (600 - 540) / 2 = 30, and its last, shorter
    // line begins there too. Pages lie side by side, so the fifth item starts the second page at
    // 600.
    const FlowCase cases[] = {
        {R"(flow="row" align="left")",
         {{0, 155}, {180, 155}, {360, 155}, {540, 155}, {720, 155}, {900, 155}, {1080, 155}}},
        {R"(columns="3" align="left")", {{0, 0}, {180, 0}, {360, 0}, {0, 90}, {180, 90}, {360, 90}, {0, 180}}},
        {R"(flow="grid" align="centre")", {{30, 0}, {210, 0}, {390, 0}, {30, 90}, {210, 90}, {390, 90}, {30, 180}}},
        {R"(flow="grid-down" align="left")", {{0, 0}, {0, 90}, {0, 180}, {0, 270}, {180, 0}, {180, 90}, {180, 180}}},
        {R"(flow="pages" columns="1" align="left")",
         {{0, 0}, {0, 90}, {0, 180}, {0, 270}, {600, 0}, {600, 90}, {600, 180}}},
    };
    for (const FlowCase& one : cases) {
        const Ref<UiList> list = Make(std::string(one.Attributes) + R"( valign="middle")", R"(<item size="180 90"/>)");
        // The row is the one case that keeps valign="middle"; the others are aligned anew by their
        // horizontal side alone, and their places begin at the top.
        if (std::string(one.Attributes).find("row") == std::string::npos)
            list->SetAlignment(list->HorizontalAlignment());
        list->SetNumItems(7);
        for (int i = 0; i < 7; ++i)
            EXPECT_EQ(list->GetChildAt(i)->Position(), one.Places[i]) << one.Attributes << " " << i;
        Owner->Dispose();
    }
}

// Virtual lists.

TEST_F(ListTest, AVirtualListHoldsOnlyWhatIsInView) {
    const Ref<UiList> list = Make(R"(virtual="yes")");
    list->SetNumItems(1000);
    EXPECT_EQ(TakeDrawn(), (Indices{0, 1, 2, 3}));
    EXPECT_EQ(list->NumItems(), 1000);
    list->SetNumItems(1000);
    EXPECT_EQ(TakeDrawn(), (Indices{0, 1, 2, 3}));

    // The view now reaches from 250 to 650 and touches rows 2 to 6. Rows already held are kept and
    // not drawn again.
    list->Scroll()->SetPosition({0, 250});
    EXPECT_EQ(TakeDrawn(), (Indices{4, 5, 6})); // 2 and 3 were there
    // Children are counted within what is held: child 0 is item 2, item 4 is child 2, and an item
    // out of view gives -1.
    EXPECT_EQ(list->ChildIndexToItemIndex(0), 2);
    EXPECT_EQ(list->ItemIndexToChildIndex(4), 2);
    EXPECT_EQ(list->ItemIndexToChildIndex(0), -1);
    EXPECT_EQ(list->FirstIndexInView(), 2);
    EXPECT_EQ(list->ItemAt(5)->Y(), 500);

    // A refresh draws all rows in view again and leaves the view where it is.
    list->RefreshVirtualList();
    EXPECT_EQ(TakeDrawn(), (Indices{2, 3, 4, 5, 6}));
    EXPECT_EQ(list->Scroll()->PosY(), 250);

    list->ScrollToMiddle(500);
    // The middle of row 500 is at 50050, and half the view is 200.
    EXPECT_EQ(list->Scroll()->PosY(), 500 * 100 + 50 - 200);
    EXPECT_TRUE(list->IsChildInView(list->ItemAt(500)));
    list->SetNumItems(3); // the view follows a shorter list
    EXPECT_EQ(list->Scroll()->PosY(), 0);
    EXPECT_EQ(list->NumChildren(), 3);
}

TEST_F(ListTest, AVirtualListLearnsTheHeightsOfItsRows) {
    const Ref<UiList> list = Make(R"(virtual="yes")");
    list->SetItemRenderer([this](int index, Ref<UiObject> item) {
        Drawn.push_back(index);
        item->SetHeight(index == 0 ? 50 : 100);
    });
    list->SetNumItems(10);
    // The first row turns out to be 50 high, so four rows reach just 350 and a fifth is needed to
    // fill the view.
    EXPECT_EQ(TakeDrawn(), (Indices{0, 1, 2, 3, 4}));
    EXPECT_EQ(list->ItemAt(4)->Y(), 350);
}

TEST_F(ListTest, ALoopingListHasNoEnd) {
    const Ref<UiList> list = Make(R"(flow="row" loop="yes")", R"(<item size="200 100"/>)");
    list->SetNumItems(5);
    EXPECT_EQ(TakeDrawn(), (Indices{0, 1, 2}));
    // One item before the start stands the last one, 4; items 0 and 1 stay in view and are not
    // drawn again.
    list->Scroll()->SetPosition({-200, 0});
    EXPECT_EQ(TakeDrawn(), Indices{4});
    EXPECT_EQ(list->ChildIndexToItemIndex(0), 4);
    EXPECT_EQ(list->ChildIndexToItemIndex(1), 0);
    for (int i = 0; i < 12; ++i) list->Scroll()->ScrollBy({200, 0}, false);
    // From -200 the twelve steps lead to 2200.
    EXPECT_EQ(list->FirstIndexInView(), 1); // 11 items further, in rounds of 5
}

TEST_F(ListTest, TheFingerThrowsAListAndAnItemIsNotClicked) {
    const Ref<UiList> list = Make(R"(virtual="yes")");
    int clicks = 0, ends = 0;
    list->OnClickItem.Add(this, "click", [&](UiTouch&) { ++clicks; });
    list->Scroll()->OnScrollEnd.Add(this, "end", [&] { ++ends; });
    list->SetNumItems(100);
    Swipe({300, 350}, {300, 50});
    const float thrown = list->Scroll()->PosY();
    // The finger moves 300 upwards, and the list must follow for at least 250 of them.
    EXPECT_GE(thrown, 250);
    Advance(2);
    // The list runs on after the finger has left, and tells the end of scrolling once when it
    // comes to rest.
    EXPECT_GT(list->Scroll()->PosY(), thrown + 20);
    EXPECT_EQ(ends, 1);
    Swipe({300, 50}, {300, 1500}, 40); // beyond the start it gives way, and comes back
    Advance(2);
    Swipe({300, 50}, {300, 350}, 40);
    Advance(2);
    EXPECT_EQ(list->Scroll()->PosY(), 0);
    // Each swipe begins and ends on the list, and none may count as a click on an item.
    EXPECT_EQ(clicks, 0);
}

// Selection.

TEST_F(ListTest, AClickSelectsFirstAndThenTells) {
    const Ref<UiList> list =
        Make(R"(tabs="tab" flow="row")", R"(<Btn_A look="tab"/><Btn_B look="tab"/><Btn_C look="tab"/>)");
    // No index is -2, so a handler that did not run would be noticed.
    int selected = -2, page = -2, count = 0;
    list->OnClickItem.Add(this, "click", [&](UiTouch& touch) {
        // Read inside the handler on purpose: the list and the controller must both have changed
        // before it is called.
        selected = list->SelectedIndex();
        page = Owner->GetController("tab")->SelectedIndex();
        EXPECT_EQ(touch.Item, list->GetChildAt(selected));
        ++count;
    });
    EXPECT_EQ(list->SelectedIndex(), 0); // the controller's page
    Tap(list->GetChildAt(2));
    EXPECT_EQ(selected, 2);
    EXPECT_EQ(page, 2);
    EXPECT_TRUE(list->GetButton("Btn_C")->IsSelected());
    EXPECT_FALSE(list->GetButton("Btn_A")->IsSelected());
    Owner->SetPage("tab", 1); // and the other way round, without a click
    EXPECT_EQ(list->SelectedIndex(), 1);
    list->SetSelectedIndex(0);
    EXPECT_EQ(Owner->GetController("tab")->SelectedIndex(), 0);
    // Selecting by controller or by code told no click; the tap remains the one.
    EXPECT_EQ(count, 1);
}

TEST_F(ListTest, AnItemMayTakeItselfAwayWhenClicked) {
    const Ref<UiList> list = Make("");
    list->SetNumItems(3);
    // The tapped item goes back to the pool while its click is still being told.
    list->OnClickItem.Add(this, "click", [&](UiTouch&) { list->SetNumItems(0); });
    Tap(list->GetChildAt(1));
    EXPECT_EQ(list->NumChildren(), 0);
    list->SetNumItems(3);
    // Goes further and disposes the list together with its owner; the touch must end without
    // either.
    list->OnClickItem.Set(this, [&](UiTouch&) { Owner->Dispose(); });
    Tap(list->GetChildAt(0));
    EXPECT_FALSE(list);
}

} // namespace
} // namespace Engine
