/*
 * Calls the window registration functions of the separate parts of the game in turn, so one call
 * covers all listed here.
 */
#include "game/ui/AllWindows.h"

namespace Morvell {

void RegisterAllWindows() {
    RegisterBattleWindows();
    RegisterCommonWindows();
    RegisterDialogWindows();
    RegisterGuideWindows();
    RegisterLoginWindows();
    RegisterMainWindows();
    RegisterEquipmentWindows();
    RegisterPetWindows();
    RegisterShopWindows();
    RegisterActivityWindows();
    RegisterModeWindows();
    RegisterCreationWindows();
}

} // namespace Morvell
