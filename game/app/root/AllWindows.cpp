#include "game/ui/AllWindows.h"

namespace Morvell {

void RegisterAllWindows() {
    RegisterCommonWindows();
    RegisterDialogWindows();
    RegisterGuideWindows();
    RegisterLoginWindows();
    RegisterMainWindows();
    RegisterBattleWindows();
    RegisterEquipmentWindows();
    RegisterPetWindows();
    RegisterShopWindows();
    RegisterActivityWindows();
    RegisterModeWindows();
    RegisterCreationWindows();
}

} // namespace Morvell
