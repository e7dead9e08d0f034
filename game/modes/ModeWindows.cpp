#include "game/ui/AllWindows.h"

namespace Morvell {

void RegisterModeWindows() {}

} // namespace Morvell
