#include "game/ui/AllWindows.h"

namespace Morvell {

void RegisterEquipmentWindows() {}

} // namespace Morvell
