/*
 * Ties the id of each window of the paid offers to the controller class that runs it. Code that
 * opens or closes a window names only the UiEnum value, as the pay plan does when it closes
 * itself, so these pairs decide which class stands behind that value.
 */
#include "game/shop/tracks/TrackWindows.h"

#include "game/shop/pass/UIBattlePassController.h"
#include "game/shop/pass/UIBuyBattlePassController.h"
#include "game/shop/slots/UIGiftAwardSelectController.h"
#include "game/shop/tracks/FundWindows.h"
#include "game/shop/tracks/MonthCardWindows.h"
#include "game/shop/tracks/UIOperationGiftController.h"
#include "game/shop/tracks/UIOptionalGiftController.h"
#include "game/shop/tracks/UIPayPlanController.h"
#include "game/shop/tracks/UISavingPotController.h"
#include "game/ui/UIServices.h"

namespace Morvell {

// No id occurs twice here. A further window needs its own pair, with the header of its controller
// included above.
void RegisterTrackWindows() {
    UIServices::SetClass<UIGiftAwardSelectController>(UiEnum::Panel_GiftAwardSelect);
    UIServices::SetClass<UIGradeChapterAwardController>(UiEnum::Panel_GradeChapterAward);
    UIServices::SetClass<UIGradeLevelAwardController>(UiEnum::Panel_GradeLevelAward);
    UIServices::SetClass<UIPayPlanController>(UiEnum::Panel_PayPlan);
    UIServices::SetClass<UIOptionalGiftController>(UiEnum::Panel_OptionalGift);
    UIServices::SetClass<UIOperationGiftController>(UiEnum::Panel_OperationGift);
    UIServices::SetClass<UISavingPotController>(UiEnum::Panel_SavingPot);
    UIServices::SetClass<UIMonthCardsController>(UiEnum::Panel_MonthCards);
    UIServices::SetClass<UIMonthCardsBuyController>(UiEnum::Panel_MonthCardsBuy);
    UIServices::SetClass<UIBattlePassController>(UiEnum::Panel_BattlePass);
    UIServices::SetClass<UIBuyBattlePassController>(UiEnum::Panel_BuyBattlePass);
}

} // namespace Morvell
