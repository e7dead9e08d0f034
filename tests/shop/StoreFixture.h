/*
 * Logs an advanced player in and brings up the shop before a test's body runs, so a test can go
 * straight to a page with GoTo and read the player's stock with Has.
 */
#pragma once
// An advanced player in the shop's tab.

#include "game/app/root/AdvancedAccount.h"
#include "game/shop/ShopServices.h"
#include "game/shop/store/UIShopController.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

class StoreTest : public GameTest {
protected:
    StoreTest() {
        LogInAdvanced(*Player);
        Player->Tap("Panel_Main/List_Bottom/0");
        Player->UntilShown("Panel_Shop");
        Player->Advance(0.4f); // now it listens
    }

    static ShopServices& Shop() { return ShopServices::Instance(); }
    static Ref<UIShopController> Window() {
        return UIServices::Instance().GetOpeningWindow<UIShopController>(UiEnum::Panel_Shop);
    }
    static int Has(GoodsId id) { return PlayerDataServices::Instance().GetItemNum(id); }
    // Calls the window directly instead of tapping a tab, so Panel_Shop must still be open.
    void GoTo(ShopModelType page) {
        Window()->JumpShopModel(page);
        Player->Advance(0.1f);
    }
};

} // namespace Morvell
