#pragma once
// For developers: opens any window as a player would see it, with the data of the account that is logged in. What a
// window needs for that stands in the list in SampleWindows.cpp.

#include "engine/run/Hand.h"
#include "game/Engine.h"
#include "game/ui/UiEnum.h"

#include <string>
#include <vector>

namespace Morvell::SampleWindows {

/// "Panel_Equip,Panel_Pet", or "all" that can be shown outside a battle. Throws for a name that is no built window's.
std::vector<UiEnum> Named(const std::string& names);
/// False when it shows a thing of a kind that the player does not have.
bool CanOpen(UiEnum window);
/// Closes what is open but for the town, opens the window and waits until it has come to rest.
void Open(Hand& hand, UiEnum window, const Path& assets);

} // namespace Morvell::SampleWindows
