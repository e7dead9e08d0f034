/*
 * Runs the registration functions of the common, dialog and login windows.
 */
#include "game/ui/AllWindows.h"

namespace Morvell {

void RegisterAllWindows() {
    RegisterCommonWindows();
    RegisterDialogWindows();
    RegisterLoginWindows();
}

} // namespace Morvell
