#include "game/ui/AllWindows.h"

namespace Morvell {

void RegisterAllWindows() {
    RegisterBattleWindows();
    RegisterCommonWindows();
    RegisterDialogWindows();
    RegisterGuideWindows();
    RegisterLoginWindows();
    RegisterMainWindows();
}

} // namespace Morvell
