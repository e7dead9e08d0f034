#pragma once
// For developers and tests: turns an open window to everything that it can show.

#include "game/Engine.h"
#include "game/ui/UiEnum.h"

#include <functional>
#include <string>

namespace Morvell {

/// Calls `look` for the window as it is (with ""), with each of its tabs and other choices selected ("-Btn_Week",
/// "-List_Day2"), and each time again with its lists scrolled to their ends ("-Btn_Week-end").
void ForEachView(UiEnum window, const std::function<void(const std::string& view)>& look);

/// Lets animations end, in a few long frames.
void LetRest(float seconds);

} // namespace Morvell
