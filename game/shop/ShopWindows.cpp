/*
 * Ties the shop's windows to their panel ids in UIServices. Windows that belong to no group are
 * bound here directly, while offers, store and tracks each bring their own function, so a new
 * window of those groups is added there.
 */
#include "game/ui/AllWindows.h"

#include "game/shop/offers/OfferWindows.h"
#include "game/shop/slotmachine/UISlotMachineController.h"
#include "game/shop/store/StoreWindows.h"
#include "game/shop/tracks/TrackWindows.h"
#include "game/shop/wish/UIAwardPoolController.h"
#include "game/shop/wish/UIWishingController.h"
#include "game/shop/wish/UIWishingGiftController.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void RegisterShopWindows() {
    RegisterOfferWindows();
    UIServices::SetClass<UISlotMachineController>(UiEnum::Panel_SlotMachine);
    UIServices::SetClass<UIWishingController>(UiEnum::Panel_Wishing);
    UIServices::SetClass<UIWishingGiftController>(UiEnum::Panel_WishingGift);
    UIServices::SetClass<UIAwardPoolController>(UiEnum::Panel_AwardPool);
    RegisterStoreWindows();
    RegisterTrackWindows();
}

} // namespace Morvell
