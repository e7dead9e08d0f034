/*
 * Drives the game's dialogs, rewards, toasts and tips through a simulated hand and checks what the
 * player would then see. A test opens something through the window manager, turns the clock with
 * Advance so that animations and timers run, taps by name or by place, and then asks which windows
 * are open or which texts show. Names are looked up in the real layouts, and expected texts come
 * from the language table. Time passes only when a test turns it, so the waits are part of what is
 * checked.
 */
#include "DialogFixture.h"
#include "game/config/rows/ItemRows.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/dialogs/UIDialogTipsController.h"
#include "game/ui/dialogs/UITipsController.h"

namespace Morvell {

TEST_F(DialogTest, RewardsCannotBeClosedBeforeTheLastIsThereAndAlwaysAfterwards) {
    // Several things, one, none, and a long list: the early tap must be ignored even when there is
    // nothing to wait for.
    for (const std::size_t count : {5, 1, 0, 40}) {
        Windows().OpenGetAward(std::vector<ItemData>(count, {5001, 1, 3}), true);
        Advance(0.2f);
        Player->TapAt({375, 1500});
        EXPECT_TRUE(Windows().IsWindowOpen(UiEnum::Panel_Receive)) << count;
        Advance(4);
        const Ref<UiObject> second = Player->Find("Panel_Receive/List_Award/1");
        // Five units left of the second thing is the gap between it and the first. With one thing
        // or none there is no second, so the tap goes to a free spot lower down.
        Player->TapAt(second ? second->LocalToRoot({-5, 40}) : Vec2(375, 1500)); // also between the things
        EXPECT_FALSE(Windows().IsWindowOpen(UiEnum::Panel_Receive)) << count;
        // Lets the closing finish before the next count opens the same window.
        Advance(1);
    }

    // Closed from outside in the middle, it begins anew the next time.
    Windows().OpenGetAward(std::vector<ItemData>(10, {5001, 1, 3}), true);
    // Ten things are still arriving at this moment, so the run is really cut in the middle.
    Advance(0.6f);
    Windows().CloseAllWindow();
    EXPECT_FALSE(Windows().IsWindowOpen(UiEnum::Panel_HideMask));
    Windows().OpenGetAward({{5001, 1, 3}, {5002, 1, 3}}, true);
    // The second thing has to arrive again by itself: a run that kept its old state would not get
    // here or would not allow the closing tap below.
    Player->Until("the second award", [&] { return bool(Player->Find("List_Award/1")); });
    Advance(2);
    Player->TapAt({375, 1500});
    EXPECT_FALSE(Windows().IsWindowOpen(UiEnum::Panel_Receive));
    EXPECT_FALSE(Windows().IsWindowOpen(UiEnum::Panel_FlyItem)); // the top bar does not count equipment

    // Unlike the equipment above, this item is counted by the top bar, so closing sends it flying
    // there. The tap is on the middle of the title, which must close the window as well as a free
    // spot does.
    Windows().OpenGetAward({{1000, 500, -1}}, true);
    Advance(2);
    const Ref<UiObject> ribbon = Player->Find("Panel_Receive/Com_Title");
    Player->TapAt(ribbon->LocalToRoot(ribbon->Size() / 2.f));
    EXPECT_TRUE(Windows().IsWindowOpen(UiEnum::Panel_FlyItem));
}

TEST_F(DialogTest, BuyingAsksAndChecksTheAmount) {
    GivePlayer(GoodsId::Gem, 50);
    int bought = 0, closed = 0;
    // Captured by reference, so a window that is already open gets the new answer at its next tap.
    bool isAccepted = false;
    const auto ask = [&](int price) {
        // The comma counts the call first and then returns isAccepted. The window closes only when
        // this callback returns true.
        Windows().ShowCommomBuy([&] { return ++bought, isAccepted; }, [&] { ++closed; }, "Refresh", "New goods?",
                                static_cast<float>(price), 1001, 0);
        Advance(0.5f);
    };
    // 60 is more than the 50 owned, so the callback must not even be called.
    ask(60);
    Player->Tap("Panel_CommonBuy/Btn_BuyExpend_0");
    EXPECT_EQ(bought, 0); // short: it says so and stays
    EXPECT_EQ(Player->Text("Text_Toast"),
              LanguageHelper::GetLanguageFormat(110116, {LanguageHelper::GetLanguage(601001)}));
    EXPECT_TRUE(Windows().IsWindowOpen(UiEnum::Panel_CommonBuy));

    // Exactly what is owned, which must be enough: 50 against 50.
    ask(50);
    Player->Tap("Panel_CommonBuy/Btn_BuyExpend_0");
    EXPECT_EQ(bought, 1); // refused: it stays
    EXPECT_TRUE(Windows().IsWindowOpen(UiEnum::Panel_CommonBuy));
    isAccepted = true;
    Player->Tap("Panel_CommonBuy/Btn_BuyExpend_0");
    EXPECT_EQ(bought, 2);
    Player->UntilGone("Panel_CommonBuy", 1);

    ask(50);
    Player->Tap("Panel_CommonBuy/Btn_Close");
    // One, not two: the accepted purchase also closed its window, but that does not count as
    // closing without buying.
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(bought, 2);
}

// The short text is gone after 1.6 seconds, while the long one still stands after 3.5 and goes
// soon after. A fixed time for both would fail one of the checks.
TEST_F(DialogTest, AToastStaysAsLongAsItTakesToRead) {
    constexpr int copied = 130161, cannotWriteToTheFolder = 147005;
    Windows().ShowToast(copied);
    Advance(1.6f);
    EXPECT_FALSE(Player->Find("Text_Toast"));
    Windows().ShowToast(cannotWriteToTheFolder);
    Advance(3.5f);
    EXPECT_TRUE(Player->Find("Text_Toast"));
    Player->UntilGone("Text_Toast", 2);
}

TEST_F(DialogTest, ADialogTellsTheChoiceWhateverHasClosedIt) {
    // Collects the callbacks in the order of their calls, so one comparison at the end checks both
    // which came and which came first.
    std::string heard;
    const auto open = [&] {
        Windows().ShowDialogTips(
            "Reset", "Sure?", true, [&] { heard += "ok "; }, [&] { heard += "no "; },
            [&](bool isChosen) { heard += isChosen ? "never again. " : "again. "; });
        Advance(0.5f);
    };
    open();
    Player->Tap("Btn_Select");
    Player->Tap("Panel_DialogTips/Btn_OK");
    // The box was ticked the last time and is not touched now: "again." shows that the tick does
    // not carry over.
    open();
    Player->Tap("Panel_DialogTips/Btn_Cancel");
    open();
    Player->Tap("Txt_content"); // on the panel: nothing happens
    Player->Tap("Btn_Select");
    // A tap outside closes the dialog with neither "ok" nor "no", yet the tick is still reported.
    Player->TapAt({375, 1500});
    EXPECT_EQ(heard, "ok never again. no again. never again. ");
}

TEST_F(DialogTest, ATouchedCellTellsAboutItsThingUntilTheNextTouchElsewhere) {
    // Near the left and the right edge of a screen 750 wide, where a bubble centred on its cell
    // could stick out.
    Btn_ItemContainer left(Show(Btn_ItemContainer::URL, {40, 800})), right(Show(Btn_ItemContainer::URL, {570, 800}));
    // Both cells come from the same layout, so they need names of their own for the hand to tell
    // them apart.
    left.Btn->SetName("Left"), right.Btn->SetName("Right");
    left.SetData({1000, 1, -1});
    right.SetData({1001, 1, -1});

    Player->Tap("Left");
    Advance(0.1f);
    EXPECT_EQ(Player->Text("TextTitle"), LanguageHelper::GetLanguage(601000));
    const auto isOnScreen = [&] {
        const Ref<UiObject> bubble = Player->Find("Com_ItemMeg");
        // The bubble's own rectangle is turned into root coordinates, since its X alone counts
        // from its parent.
        const Rect place = bubble->TransformRect({0, 0, bubble->Width(), bubble->Height()}, &UiRoot::Instance());
        return place.X >= 0 && place.X + place.Width <= 750;
    };
    EXPECT_TRUE(isOnScreen());
    Player->Tap("Com_ItemMeg"); // the bubble itself
    EXPECT_TRUE(Windows().TipsUI()->IsShow());
    // One tap does both: it ends the left tip and shows the right one.
    Player->Tap("Right");
    Advance(0.1f);
    EXPECT_EQ(Player->Text("TextTitle"), LanguageHelper::GetLanguage(601001));
    EXPECT_TRUE(isOnScreen());
    Player->TapAt({375, 1400});
    EXPECT_FALSE(Windows().TipsUI()->IsShow());
}

TEST_F(DialogTest, ATipLiesOverAWindowThatHasOpenedSinceTheLastOne) {
    Btn_ItemContainer cell(Show(Btn_ItemContainer::URL));
    cell.SetData({1000, 1, -1});
    // Places the bubble once before the window opens, so that the next tip has to be raised above
    // a newer window.
    cell.ShowTip();
    Windows().OpenGetAward({{1001, 1, -1}}, false);
    Advance(2);
    Player->Tap("Panel_Receive/List_Award/0");
    Advance(0.1f);
    Player->Tap("Com_ItemMeg"); // fails when something lies over it
    EXPECT_TRUE(Windows().TipsUI()->IsShow());
}

TEST_F(DialogTest, ATipWithALongTextLeavesTheNextThingFree) {
    constexpr int longText = 831901;
    const Ref<UiComponent> skill = Show(Btn_ItemContainer::URL), next = Show(Btn_ItemContainer::URL, {386, 800});
    // The first cell covers 300 to 384 and the next starts at 386, so a bubble that reaches only
    // slightly too far right catches the tap.
    skill->SetSize(Vec2(84)), next->SetSize(Vec2(84));
    next->SetName("Next");
    Windows().TipsUI()->ShowTip("", LanguageHelper::GetLanguage(longText), skill, true);
    Advance(0.1f);
    Player->Tap("Next"); // fails when the bubble lies over it
}

TEST_F(DialogTest, TheStoryEndsByItselfOrIsSkipped) {
    int ends = 0;
    const auto open = [&] {
        Windows().OpenWindow(UiEnum::Panel_Storyline, UiLayer::Middle, UiPackageEnum::Public, false,
                             WindowAnimationType::None, {std::function<void(bool)>([&](bool) { ++ends; })});
    };
    open();
    Advance(10);
    EXPECT_TRUE(Player->Find("Text_Story"));
    Player->Tap("Btn_Skip");
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(Player->Find("Text_Story"));
    open();
    Advance(37.5f);
    // Two steps up from the text is the container whose last child fades. After 37.5 seconds of
    // the second showing it must be fully visible, although the first was broken off.
    const Ref<UiComponent> content = Player->Find("Text_Story")->Parent()->Parent();
    EXPECT_EQ(content->GetChildAt(content->NumChildren() - 1)->Alpha(), 1) << "it has faded out once before";
    // That makes 39 seconds with the story still running; at 41 it has ended by itself and called
    // back once more.
    Advance(1.5f);
    EXPECT_EQ(ends, 1);
    Advance(2);
    EXPECT_EQ(ends, 2);
    EXPECT_FALSE(Player->Find("Text_Story"));
}

TEST_F(DialogTest, TheRewardsBubbleFitsItsThingsAndPointsAtItsBoxWhateverItShowedBefore) {
    const Ref<UiComponent> box = Show(Btn_ItemContainer::URL, {440, 800});
    const auto show = [&](std::size_t count) {
        Windows().TipsUI()->ShowTip(std::vector<ItemData>(count, {1000, 5, -1}), box, false);
        const Ref<UiObject> bubble = Player->Find("Com_AwardsList");
        EXPECT_GT(bubble->Width(), Player->Find("Com_AwardsList/List_Awards")->Width()) << count;
        // Hidden before the next showing, so each one has to lay itself out from what the last
        // left behind.
        Windows().TipsUI()->HideTip();
        return bubble->X();
    };
    const float first = show(3);
    EXPECT_EQ(first, show(3));
    // Its place is not compared: it only leaves a narrower bubble behind for the next showing of
    // three.
    show(1);
    EXPECT_EQ(first, show(3));
    EXPECT_EQ(first, show(6));
}

TEST_F(DialogTest, ACellInTheRewardsBubbleTellsAboutItsThing) {
    const Ref<UiComponent> box = Show(Btn_ItemContainer::URL);
    Windows().TipsUI()->ShowTip(std::vector<ItemData>{{1000, 5, -1}, {1001, 5, -1}}, box, false);
    Advance(0.5f);
    // Index 1 is the second thing, 1001, hence the title 601001 below.
    Player->Tap("Com_AwardsList/List_Awards/1");
    Advance(0.5f);
    EXPECT_FALSE(Player->Find("Com_AwardsList"));
    EXPECT_EQ(Player->Text("TextTitle"), LanguageHelper::GetLanguage(601001));
    // The tapped cell vanished with its bubble, so the new tip stands at the middle of the box
    // that the first one belonged to.
    EXPECT_FLOAT_EQ(Player->Find("Com_ItemMeg")->X(), box->X() + box->Width() / 2) << "the cell has gone";
    box->SetVisible(false);
    Advance(0.1f);
    EXPECT_FALSE(Windows().TipsUI()->IsShow());
}

} // namespace Morvell
