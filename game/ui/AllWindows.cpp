#include "game/ui/AllWindows.h"

namespace Morvell {

void RegisterAllWindows() {
    RegisterCommonWindows();
}

} // namespace Morvell
