/*
 * Ties each equipment, skin and recycling panel to the controller class that runs it, in a single
 * function that holds nothing but these pairs.
 */
#include "game/equipment/recycling/RecycleShop.h"
#include "game/equipment/recycling/UIRecycleController.h"
#include "game/equipment/recycling/UIRecycleRuleController.h"
#include "game/equipment/skins/UIGotSkinController.h"
#include "game/equipment/skins/UISkinController.h"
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

// The pairs must agree with the panels that other code opens by UiEnum. The recycling window, for
// example, opens Panel_RecycleRule for its help button, and a good in its shop opens
// Panel_RecycleShopPopWindow, handing over its RecycleShopInfo; that works only with a controller
// whose SetValues reads such a value. A new window in this group needs its own line here and the
// include of its controller.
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
    UIServices::SetClass<UISkinController>(UiEnum::Panel_Skin);
    UIServices::SetClass<UIGotSkinController>(UiEnum::Panel_GotSkin);
    UIServices::SetClass<UIRecycleController>(UiEnum::Panel_Recycle);
    UIServices::SetClass<UIRecycleShopPopWindowController>(UiEnum::Panel_RecycleShopPopWindow);
    UIServices::SetClass<UIRecycleRuleController>(UiEnum::Panel_RecycleRule);
}

} // namespace Morvell
