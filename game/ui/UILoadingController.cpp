/*
 * Adds up fixed steps and closes once NeedClose and ShortestTime allow.
 */
#include "game/ui/UILoadingController.h"

#include "engine/base/Time.h"

namespace Morvell {

void UILoadingController::DoUpdate() {
    _runTime += Time::FixedDelta;
    if (NeedClose && _runTime >= ShortestTime) ClosePanel();
}

} // namespace Morvell
