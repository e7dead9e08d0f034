#include "game/shop/tracks/TrackWindows.h"

#include "game/shop/slots/UIGiftAwardSelectController.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void RegisterTrackWindows() {
    UIServices::SetClass<UIGiftAwardSelectController>(UiEnum::Panel_GiftAwardSelect);
}

} // namespace Morvell
