#include "game/ui/AllWindows.h"

namespace Morvell {

void RegisterPetWindows() {}

} // namespace Morvell
