#pragma once
// How high a window lies: its sorting order among all windows.

namespace Morvell {

enum class UiLayer {
    Lowest = 0, ///< the resource bar, until it goes with a window
    Low = 20,   ///< full screens: the battle, the chapter map, pets, activities
    WarSoul = 21,
    GuideSpecial = 25, ///< the main window and the windows that tutorials lead to
    InfoPanel = 30,
    Middle = 40,     ///< most windows and dialogs
    MiddleHigh = 50, ///< rewards that show at once, the mask that waits for the server
    High = 60,       ///< masks, loading, tutorials, flying things, toasts
    Highest = 100,   ///< tips, message boxes, queued rewards
    Floating = 120
};

} // namespace Morvell
