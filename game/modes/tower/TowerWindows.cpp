/*
 * Binds the panel ids of the tower mode to the controller classes that serve them, so that other
 * code opens a window by its UiEnum value and need not know the class.
 */
#include "game/modes/tower/TowerWindows.h"

#include "game/modes/tower/SkillWindows.h"
#include "game/modes/tower/UIClearanceSkillSelectController.h"
#include "game/modes/tower/UIPagodaController.h"
#include "game/modes/tower/UIPagodaSkillSelectController.h"
#include "game/modes/tower/UISettlePagodaController.h"
#include "game/ui/UIServices.h"

namespace Morvell {

// Panel_TrialShop, which the tower's window also opens, has no entry among these.
void RegisterTowerWindows() {
    UIServices::SetClass<UIPagodaController>(UiEnum::Panel_Pagoda);
    UIServices::SetClass<UIPagodaSkillSelectController>(UiEnum::Panel_PagodaSkillSelect);
    UIServices::SetClass<UIPagodaSkillGroupController>(UiEnum::Panel_PagodaSkillGroup);
    UIServices::SetClass<UIPagodaSkillTipsController>(UiEnum::Panel_PagodaSkillTips);
    UIServices::SetClass<UIDialogSkillReplaceController>(UiEnum::Panel_DialogSkillReplace);
    UIServices::SetClass<UIClearanceSkillSelectController>(UiEnum::Panel_ClearanceSkillSelect);
    UIServices::SetClass<UISettlePagodaController>(UiEnum::Panel_SettlePagoda);
}

} // namespace Morvell
