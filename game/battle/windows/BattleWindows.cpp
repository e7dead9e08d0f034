#include "game/ui/AllWindows.h"

namespace Morvell {

void RegisterBattleWindows() {}

} // namespace Morvell
