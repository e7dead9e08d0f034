#pragma once
// Windows that only keep the player from touching what lies below.

#include "game/ui/BaseUi.h"

namespace Morvell {

/// While bundles load, during ads and payments.
class UILoadingMaskController : public BaseUi {
public:
    Morvell::WinType WinType() const override { return WinType::Screen; }
};

/// Invisible: during the login and while a list comes in.
class UIHideMaskController : public BaseUi {};

/// A dark screen. Whoever opens it closes it: closing all windows leaves it.
class UIBlackMaskController : public BaseUi {
protected:
    void GetAllComponent() override { IsMustSelfClose = true; }
};

/// While a request waits for the server. It goes with the request, whatever windows come and go meanwhile.
class UIWaitWebBackController : public BaseUi {
protected:
    void GetAllComponent() override { IsMustSelfClose = true; }
};

} // namespace Morvell
