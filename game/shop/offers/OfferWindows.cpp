/*
 * Ties each offer panel's id to the controller class that drives it, so that code elsewhere can
 * open a window by its id alone, as the trade-in does with Panel_SelectPet.
 */
#include "game/shop/offers/OfferWindows.h"

#include "game/shop/offers/UIGiftController.h"
#include "game/shop/offers/UILimitExchangeController.h"
#include "game/shop/offers/UILimitSaleController.h"
#include "game/shop/offers/UIPopGiftController.h"
#include "game/shop/offers/UIRechargeController.h"
#include "game/shop/offers/UISelectPetController.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void RegisterOfferWindows() {
    UIServices::SetClass<UIGiftController>(UiEnum::Panel_Gift);
    UIServices::SetClass<UIPopGiftController>(UiEnum::Panel_PopGift);
    UIServices::SetClass<UILimitSaleController>(UiEnum::Panel_LimitSale);
    UIServices::SetClass<UILimitExchangeController>(UiEnum::Panel_LimitExchange);
    UIServices::SetClass<UISelectPetController>(UiEnum::Panel_SelectPet);
    UIServices::SetClass<UIRechargeController>(UiEnum::Panel_Recharge);
}

} // namespace Morvell
