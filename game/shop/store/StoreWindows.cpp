/*
 * Gathers the registration of the shop's windows and pages behind one call: two panels are tied to
 * their classes here, and the rest is handed to the functions that know their own classes.
 */
#include "game/shop/store/StoreWindows.h"

#include "game/shop/store/ShopModelBase.h"
#include "game/shop/store/UIOpenShopBoxController.h"
#include "game/shop/store/UIShopController.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void RegisterStoreWindows() {
    UIServices::SetClass<UIShopController>(UiEnum::Panel_Shop);
    UIServices::SetClass<UIOpenShopBoxController>(UiEnum::Panel_OpenShopBox);
    RegisterGiftPages();
    RegisterGoodsPages();
    RegisterBoxPages();
    RegisterBoxDetailWindow();
    RegisterWishPoolWindows();
    RegisterNewPlayerGiftWindow();
    RegisterVerifyWindow();
    RegisterTrialShopWindow();
}

} // namespace Morvell
