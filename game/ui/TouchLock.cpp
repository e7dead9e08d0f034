/*
 * Passes only real changes of the lock on to UIServices, as one TouchOff or TouchOn.
 */
#include "game/ui/TouchLock.h"

#include "game/ui/UIServices.h"

#include <utility>

namespace Morvell {

void TouchLock::Set(bool isLocked) {
    if (std::exchange(_isLocked, isLocked) == isLocked) return;
    if (isLocked) UIServices::Instance().TouchOff();
    else UIServices::Instance().TouchOn();
}

} // namespace Morvell
