/*
 * Pairs the UiEnum values of shared windows (loading, masks, battle hint, resource bar and two
 * message boxes) with the classes that run them, so that code such as PopWindowTask can open one
 * by its enum value without knowing its class.
 */
#include "game/ui/AllWindows.h"
#include "game/ui/MaskWindows.h"
#include "game/ui/UIBattleHintController.h"
#include "game/ui/UILoadingController.h"
#include "game/ui/UIPopBase.h"
#include "game/ui/UIResBarController.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void RegisterCommonWindows() {
    UIServices::SetClass<UILoadingController>(UiEnum::Panel_Loading);
    UIServices::SetClass<UILoadingMaskController>(UiEnum::Panel_LoadingMask);
    UIServices::SetClass<UIHideMaskController>(UiEnum::Panel_HideMask);
    UIServices::SetClass<UIBlackMaskController>(UiEnum::Panel_BlackMask);
    UIServices::SetClass<UIWaitWebBackController>(UiEnum::Panel_WaitWebBack);
    UIServices::SetClass<UIBattleHintController>(UiEnum::Panel_BattleHint);
    UIServices::SetClass<UIResBarController>(UiEnum::Panel_ResBar);
    UIServices::SetClass<UIPopWindowController>(UiEnum::Panel_PopWindow);
    UIServices::SetClass<UIPopAutoSizeWindowController>(UiEnum::Panel_PopAutoSizeWindow);
}

} // namespace Morvell
