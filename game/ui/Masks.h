#pragma once
// What keeps the player from touching things for a while: the touch lock, masks and the loading window. Part of
// UIServices.

namespace Morvell {

class Masks {
public:
    /// Locks all touches; as many TouchOn as TouchOff set them free again.
    void TouchOff();
    void TouchOn();
    void ResetTouch();
    void SetTouchState(bool value);

    /// An invisible mask: during the login and while a list comes in.
    void OpenHideMask();
    void CloseHideMask();
    /// The loading window: it stays for a second at least and closes itself after OpenLoad(false).
    void OpenLoad(bool show);
    /// The mask of ads, payments and loading bundles.
    void OpenLoadMask();
    void CloseLoadMask();
    /// The mask of requests that wait for the server.
    void ShowWaitWebBack(bool b);

private:
    int _touchTurnCount = 0;
};

} // namespace Morvell
