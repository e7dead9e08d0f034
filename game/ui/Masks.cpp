/*
 * Blocks the player's input in two ways: a counted lock on the touches of the whole UI root, and
 * windows that lie on top. The lock nests through _touchTurnCount, whereas the masks are opened
 * and closed by plain calls without a count.
 */
#include "game/ui/Masks.h"

#include "engine/ui/UiRoot.h"
#include "game/ui/UILoadingController.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

void Masks::SetTouchState(bool value) { UiRoot::Instance().SetTouchable(value); }

void Masks::TouchOff() {
    // Two TouchOff calls make the count 2: the first TouchOn leaves 1 and the lock stays, the
    // second reaches 0 and frees it.
    ++_touchTurnCount;
    SetTouchState(false);
}

void Masks::TouchOn() {
    // Never below 0: one that comes late, after ResetTouch, must not undo the next lock.
    if (_touchTurnCount > 0 && --_touchTurnCount == 0) SetTouchState(true);
}

void Masks::ResetTouch() {
    _touchTurnCount = 0;
    SetTouchState(true);
}

void Masks::OpenHideMask() {
    UIServices::Instance().OpenWindow(UiEnum::Panel_HideMask, UiLayer::High, UiPackageEnum::Login);
}
void Masks::CloseHideMask() { UIServices::Instance().CloseWindow(UiEnum::Panel_HideMask); }

void Masks::OpenLoad(bool show) {
    // Set before the window opens, so that it does not start with the true left by an earlier
    // OpenLoad(false).
    UILoadingController::NeedClose = !show;
    if (show) UIServices::Instance().OpenWindow(UiEnum::Panel_Loading, UiLayer::High, UiPackageEnum::Public);
}

void Masks::OpenLoadMask() {
    UIServices::Instance().OpenWindow(UiEnum::Panel_LoadingMask, UiLayer::High, UiPackageEnum::Public);
}
void Masks::CloseLoadMask() { UIServices::Instance().CloseWindow(UiEnum::Panel_LoadingMask); }

void Masks::ShowWaitWebBack(bool b) {
    UIServices& windows = UIServices::Instance();
    if (b)
        windows.OpenWindow(UiEnum::Panel_WaitWebBack, UiLayer::MiddleHigh, UiPackageEnum::Public);
    else
        windows.CloseWindow(UiEnum::Panel_WaitWebBack);
}

} // namespace Morvell
