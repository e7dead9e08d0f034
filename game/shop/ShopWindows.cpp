#include "game/ui/AllWindows.h"

#include "game/shop/offers/OfferWindows.h"
#include "game/shop/tracks/TrackWindows.h"

namespace Morvell {

void RegisterShopWindows() {
    RegisterOfferWindows();
    RegisterTrackWindows();
}

} // namespace Morvell
