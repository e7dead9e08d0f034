/*
 * Ties ten UiEnum ids to the controller classes of their windows: the main screen, home, map,
 * chapter, energy purchase, flying items and the settings group. Code that opens a window needs
 * only the id after that, not the controller's header.
 */
#include "game/screens/chapters/UIChapterController.h"
#include "game/screens/chapters/UIMapController.h"
#include "game/screens/home/UIHomeController.h"
#include "game/screens/hub/UIBuyEnergyController.h"
#include "game/screens/hub/UIFlyItemController.h"
#include "game/screens/hub/UIMainController.h"
#include "game/screens/settings/UIClearDataController.h"
#include "game/screens/settings/UIFeedBackController.h"
#include "game/screens/settings/UISetLanguageController.h"
#include "game/screens/settings/UISettingController.h"
#include "game/ui/AllWindows.h"
#include "game/ui/UIServices.h"

namespace Morvell {

// A new window of this group needs its line here. UIMapController, for one, opens Panel_Chapter by
// id alone and does not include UIChapterController.
void RegisterMainWindows() {
    UIServices::SetClass<UIMainController>(UiEnum::Panel_Main);
    UIServices::SetClass<UIHomeController>(UiEnum::Panel_Home);
    UIServices::SetClass<UIMapController>(UiEnum::Panel_Map);
    UIServices::SetClass<UIChapterController>(UiEnum::Panel_Chapter);
    UIServices::SetClass<UIBuyEnergyController>(UiEnum::Panel_BuyEnergy);
    UIServices::SetClass<UIFlyItemController>(UiEnum::Panel_FlyItem);
    UIServices::SetClass<UISettingController>(UiEnum::Panel_Setting);
    UIServices::SetClass<UISetLanguageController>(UiEnum::Panel_SetLanguage);
    UIServices::SetClass<UIFeedBackController>(UiEnum::Panel_FeedBack);
    UIServices::SetClass<UIClearDataController>(UiEnum::Panel_ClearData);
}

} // namespace Morvell
