#include "game/activities/hall/UIActivityController.h"
#include "game/ui/AllWindows.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void RegisterActivityWindows() {
    UIServices::SetClass<UIActivityController>(UiEnum::Panel_Activity);
}

} // namespace Morvell
