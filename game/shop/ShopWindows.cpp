#include "game/ui/AllWindows.h"

namespace Morvell {

void RegisterShopWindows() {}

} // namespace Morvell
