#pragma once
// How a window was opened last, so that it can be opened in the same way again.

#include "game/ui/UiEnum.h"
#include "game/ui/UiLayer.h"
#include "game/ui/UiPackageEnum.h"
#include "game/ui/Values.h"

namespace Morvell {

/// How a window comes and goes. One whose layout has the transition "OpenEffect" plays that instead, and leaves at
/// once.
enum class WindowAnimationType {
    None,
    Scale, ///< pops open and shut
    Dealy  ///< takes touches a moment later
};

/// What kind of window it is: new functions, and so tutorials, wait while a dialog, a pop-up or a screen is open.
enum class WinType { Window, Dialog, PopWin, Tips, Screen };

struct WindowInfo {
    UiEnum ClassName = UiEnum::Count;
    UiLayer Layer = UiLayer::Middle;
    UiPackageEnum PackageName = UiPackageEnum::Null;
    bool IsModal = false;
    WindowAnimationType AnimationType = WindowAnimationType::None;
    Morvell::Values Values;
};

} // namespace Morvell
