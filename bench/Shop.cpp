// The shop with all its pages: the longest frame of logic when it opens for the second time, and while it scrolls.

#include "bench/Frames.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiScroll.h"
#include "tests/shop/StoreFixture.h"

namespace Morvell {
namespace {

TEST_F(StoreTest, OpensAgainAndScrolls) {
    Player->Tap("Panel_Main/List_Bottom/2");
    Player->UntilGone("Panel_Shop");
    const Ref<UiObject> tab = Player->Find("Panel_Main/List_Bottom/0");
    ExpectQuickFrames(*Engine, "opening again", 40, [&](int frame) {
        if (frame == 0) tab->Click();
    });
    const Ref<UiList> pages = Player->Find("Panel_Shop/ListShop").As<UiList>();
    ASSERT_EQ(pages->NumItems(), std::ssize(ShopServices::ShopModelTypes));
    ExpectQuickFrames(*Engine, "scrolling down", 80, [&](int) { pages->Scroll()->ScrollBy({0, 100}, false); });
    ExpectQuickFrames(*Engine, "scrolling up", 80, [&](int) { pages->Scroll()->ScrollBy({0, -100}, false); });
}

} // namespace
} // namespace Morvell
