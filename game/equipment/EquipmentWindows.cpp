#include "game/equipment/windows/AdvanceResults.h"
#include "game/equipment/windows/Reductions.h"
#include "game/equipment/windows/UIAdvRuleController.h"
#include "game/equipment/windows/UIEquipAdvanceController.h"
#include "game/equipment/windows/UIEquipController.h"
#include "game/equipment/windows/UIEquipDataController.h"
#include "game/equipment/windows/UIEquipSuitController.h"
#include "game/ui/AllWindows.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void RegisterEquipmentWindows() {
    UIServices::SetClass<UIEquipController>(UiEnum::Panel_Equip);
    UIServices::SetClass<UIEquipDataController>(UiEnum::Panel_EquipData);
    UIServices::SetClass<UIEquipAdvanceController>(UiEnum::Panel_EquipAdvance);
    UIServices::SetClass<UIEquipAdvResultController>(UiEnum::Panel_EquipAdvResult);
    UIServices::SetClass<UIEquipsAdvResultController>(UiEnum::Panel_EquipsAdvResult);
    UIServices::SetClass<UIEquipReductionController>(UiEnum::Panel_EquipReduction);
    UIServices::SetClass<UIEquipBreakDownController>(UiEnum::Panel_EquipBreakDown);
    UIServices::SetClass<UIEquipSuitController>(UiEnum::Panel_EquipSuit);
    UIServices::SetClass<UIAdvRuleController>(UiEnum::Panel_AdvRule);
}

} // namespace Morvell
