#include "game/modes/tower/TowerWindows.h"
#include "game/ui/AllWindows.h"

namespace Morvell {

void RegisterModeWindows() {
    RegisterTowerWindows();
}

} // namespace Morvell
