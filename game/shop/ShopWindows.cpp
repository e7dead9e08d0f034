#include "game/ui/AllWindows.h"

#include "game/shop/tracks/TrackWindows.h"

namespace Morvell {

void RegisterShopWindows() {
    RegisterTrackWindows();
}

} // namespace Morvell
