// Windows that wait for their turn, and the bar that follows the top window.

#include "tests/windows/WindowFixture.h"

#include "game/app/items/ItemData.h"

using namespace Morvell;

namespace {
// A window that asks the top bar for the given items: with 1000 and 1001 the bar shows two.
template <int... Items>
class Wealthy : public BaseUi {
    std::vector<int> ShowTopRes() const override { return {Items...}; }
};

class WindowQueue : public WindowTest {
protected:
    WindowQueue() {
        AddLayouts("MainUiAsset", {{"Panel_Main", ""}, {"Panel_Shop", ""}, {"Panel_Pet", ""}, {"Panel_Mail", ""}});
        AddLayouts("PublicUiAsset",
                   {{"Panel_Receive", ""}, {"Panel_ResBar", R"(<List_Res><item kind="button" look="bare" size="10"/></List_Res>)"}});
        AddLayouts("SpecialUiAsset", {{"Panel_SignIn", ""}});
        Windows();
        for (const UiEnum window : {UiEnum::Panel_Main, UiEnum::Panel_Mail, UiEnum::Panel_Receive, UiEnum::Panel_SignIn})
            UIServices::SetClass<BaseUi>(window);
        // Waiting windows such as the sign-in need the main window, so it is open before each test
        // begins.
        Windows().OpenWindow(UiEnum::Panel_Main, UiLayer::GuideSpecial, UiPackageEnum::Main);
    }
};
} // namespace

TEST_F(WindowQueue, OneComesAfterTheOther) {
    // Announced first, because the failure comes in the middle of the steps below.
    ExpectError("rechargeuiasset"); // one of them has no bundle
    ExpectError("Panel_Recharge");
    // With false the window is only put in the queue; the true further down also tries to open one
    // now.
    Windows().SetCheckPanel(false, WaitOpenUIType::SignIn);
    Windows().SetCheckPanel(false, WaitOpenUIType::NewPlayerGift); // its window has no layout here
    Windows().SetCheckPanel(true, WaitOpenUIType::Receive, {std::vector<ItemData>{{1000, 5, -1}}});
    // Asked for last and yet opened first, so the order of asking is not what decides.
    EXPECT_TRUE(Windows().IsWindowOpen(UiEnum::Panel_Receive));
    EXPECT_FALSE(Windows().IsWindowOpen(UiEnum::Panel_SignIn));
    Windows().SetCheckPanel(true, WaitOpenUIType::Receive); // it shows already: ignored
    Windows().CloseWindow(UiEnum::Panel_Receive);
    Advance(1);
    EXPECT_TRUE(Windows().IsWindowOpen(UiEnum::Panel_SignIn)) << "the one that could not open blocks nothing";
    // Had the second request been queued instead of ignored, this window could have come back.
    EXPECT_FALSE(Windows().IsWindowOpen(UiEnum::Panel_Receive));
    Windows().CloseWindow(UiEnum::Panel_SignIn);
    EXPECT_FALSE(Windows().HaveWaitUI());
}

TEST_F(WindowQueue, WhatAnOpenWindowKeepsWaitingFollowsIt) {
    // Opened directly and not through the queue, so it carries no values of its own.
    const Ref<BaseUi> bought = Windows().OpenWindow(UiEnum::Panel_Receive, UiLayer::MiddleHigh, UiPackageEnum::Public);
    Windows().SetCheckPanel(true, WaitOpenUIType::Receive, {std::vector<ItemData>{{1000, 5, -1}}});
    Windows().SetCheckPanel(false, WaitOpenUIType::SignIn);
    EXPECT_TRUE(bought->WindowInfo.Values.empty()) << "it shows something else";
    // Closing it hands the same window the waiting rewards, and it is showing again at once. Only
    // the second close lets the sign-in have its turn.
    bought->ClosePanel();
    EXPECT_TRUE(bought->IsShowing());
    EXPECT_EQ(bought->WindowInfo.Values.size(), 1u);
    bought->ClosePanel();
    Advance(1);
    EXPECT_TRUE(Windows().IsWindowOpen(UiEnum::Panel_SignIn));
}

TEST_F(WindowQueue, WhatNeedsTheMainScreenWaitsForIt) {
    Windows().CloseWindow(UiEnum::Panel_Main);
    // Even a request to open now has to wait while the main window is closed, and it must not be
    // lost.
    Windows().SetCheckPanel(true, WaitOpenUIType::SignIn);
    EXPECT_FALSE(Windows().IsWindowOpen(UiEnum::Panel_SignIn));
    EXPECT_TRUE(Windows().HaveTargetWaitUI(WaitOpenUIType::SignIn));
    Windows().OpenWindow(UiEnum::Panel_Main, UiLayer::GuideSpecial, UiPackageEnum::Main);
    // Opening the main window is followed by this call, which takes the waiting one from the queue
    // and says that it did.
    EXPECT_TRUE(Windows().UpdatePopupPanel());
    EXPECT_TRUE(Windows().IsWindowOpen(UiEnum::Panel_SignIn));
}

TEST_F(WindowQueue, TheBarFollowsTheTopWindowThatWantsIt) {
    UIServices::SetClass<Wealthy<1000, 1001>>(UiEnum::Panel_Shop);
    UIServices::SetClass<Wealthy<1002>>(UiEnum::Panel_Pet);
    const auto barItems = [&] {
        // The bar is updated once a frame, so a change of windows shows only after one has passed.
        Frame();
        const Ref<UiObject> list = Player->Find("Panel_ResBar/List_Res");
        return list ? list.As<UiComponent>()->NumChildren() : 0;
    };
    EXPECT_EQ(barItems(), 0);
    Windows().OpenWindow(UiEnum::Panel_Shop, UiLayer::Low, UiPackageEnum::Main);
    EXPECT_EQ(barItems(), 2);
    // Opened with an animation so that closing it takes time, which the check after the closing
    // relies on.
    Windows().OpenWindow(UiEnum::Panel_Pet, UiLayer::Middle, UiPackageEnum::Main, false, WindowAnimationType::Scale);
    Windows().OpenWindow(UiEnum::Panel_Mail, UiLayer::Middle, UiPackageEnum::Main);
    // The mail lies on top but asks for nothing, so the bar takes the next window below that does:
    // one item, not the two of the shop.
    EXPECT_EQ(barItems(), 1) << "the mail wants none";
    Windows().CloseWindow(UiEnum::Panel_Shop);
    Windows().CloseWindow(UiEnum::Panel_Pet);
    // The shop is gone at once, but the pet window is still on its way out and keeps its item
    // until the animation ends.
    EXPECT_EQ(barItems(), 1) << "it goes with its window";
    Advance(1);
    EXPECT_EQ(barItems(), 0);
}
