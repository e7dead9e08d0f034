#include "game/ui/AllWindows.h"

namespace Morvell {

void RegisterAllWindows() {
    RegisterCommonWindows();
    RegisterDialogWindows();
    RegisterGuideWindows();
    RegisterLoginWindows();
    RegisterMainWindows();
}

} // namespace Morvell
