#include "game/ui/AllWindows.h"

namespace Morvell {

void RegisterActivityWindows() {}

} // namespace Morvell
