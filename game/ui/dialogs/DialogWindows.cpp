/*
 * Ties the dialog panels' ids to the controller classes that run them, and one component of the
 * Main package to its own class. It holds no state and opens nothing itself; it only fills the
 * registers of UIServices and UiPackages.
 */
#include "engine/ui/UiPackages.h"
#include "game/ui/AllWindows.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/List_Awards.h"
#include "game/ui/dialogs/UIAPKInfoController.h"
#include "game/ui/dialogs/UICommonBuyController.h"
#include "game/ui/dialogs/UICommonInquiryController.h"
#include "game/ui/dialogs/UIDescribeController.h"
#include "game/ui/dialogs/UIDialogTipsController.h"
#include "game/ui/dialogs/UIGradeUpController.h"
#include "game/ui/dialogs/UIInputDialogController.h"
#include "game/ui/dialogs/UIPopItemWindowController.h"
#include "game/ui/dialogs/UIReceiveController.h"
#include "game/ui/dialogs/UIShowProbabilityController.h"
#include "game/ui/dialogs/UIStorylineController.h"
#include "game/ui/dialogs/UITipsController.h"

namespace Morvell {

// Has to run before the first of these panels is opened, since the registers are what lead from an
// id to a class. A new dialog of this folder needs its own line here.
void RegisterDialogWindows() {
    UIServices::SetClass<UIDialogTipsController>(UiEnum::Panel_DialogTips);
    UIServices::SetClass<UICommonBuyController>(UiEnum::Panel_CommonBuy);
    UIServices::SetClass<UICommonInquiryController>(UiEnum::Panel_CommonInquiry);
    UIServices::SetClass<UIInputDialogController>(UiEnum::Panel_InputDialog);
    UIServices::SetClass<UIPopItemWindowController>(UiEnum::Panel_PopItemWindow);
    UIServices::SetClass<UIReceiveController>(UiEnum::Panel_Receive);
    UIServices::SetClass<UIGradeUpController>(UiEnum::Panel_GradeUp);
    UIServices::SetClass<UIDescribeController>(UiEnum::Panel_Describe);
    UIServices::SetClass<UIShowProbabilityController>(UiEnum::Panel_ShowProbability);
    UIServices::SetClass<UIAPKInfoController>(UiEnum::Panel_APKInfo);
    UIServices::SetClass<UITipsController>(UiEnum::Panel_Tips);
    UIServices::SetClass<UIStorylineController>(UiEnum::Panel_Storyline);

    // Goes to UiPackages and is keyed by the component's address instead of a UiEnum value,
    // because it is not registered as a panel.
    UiPackages::SetClass<UIEquipPartGradeMat>("ui://Main/UIEquipPartGradeMat");
}

} // namespace Morvell
