#include "game/ui/AllWindows.h"

namespace Morvell {

void RegisterCreationWindows() {}

} // namespace Morvell
