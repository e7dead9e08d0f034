#include "game/app/RoomLinks.h"
#include "game/screens/chapters/UIChapterController.h"
#include "game/screens/chapters/UIMapController.h"
#include "game/screens/home/UIHomeController.h"
#include "game/screens/hub/UIBuyEnergyController.h"
#include "game/screens/hub/UIFlyItemController.h"
#include "game/screens/hub/UIMainController.h"
#include "game/ui/AllWindows.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
Ref<UIMainController> OpenMain() {
    return UIServices::Instance().TryGetOpeningWindow<UIMainController>(UiEnum::Panel_Main);
}
} // namespace

void RegisterMainWindows() {
    UIServices::SetClass<UIMainController>(UiEnum::Panel_Main);
    UIServices::SetClass<UIHomeController>(UiEnum::Panel_Home);
    UIServices::SetClass<UIMapController>(UiEnum::Panel_Map);
    UIServices::SetClass<UIChapterController>(UiEnum::Panel_Chapter);
    UIServices::SetClass<UIBuyEnergyController>(UiEnum::Panel_BuyEnergy);
    UIServices::SetClass<UIFlyItemController>(UiEnum::Panel_FlyItem);
    RoomLinks::ShowMainPanel = UIMainController::ShowMainPanel;
    RoomLinks::MainTab = [] { return OpenMain() ? OpenMain()->CurMenu : MainMenuType::Home; };
    RoomLinks::CheckPopWin = [] {
        if (const auto main = OpenMain()) main->CheckWin();
    };
}

} // namespace Morvell
