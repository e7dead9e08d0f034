#pragma once
// Where the buildings of the town lead, by their FuncType: a list in Houses.cpp.

#include "game/ui/UiEnum.h"

#include <string>

namespace Morvell {

struct BuildingConfig;

namespace Houses {
/// Its function is closed, or the game has no window for it.
bool IsLocked(const BuildingConfig& building);
/// Opens what it stands for, or says what it waits for.
void Enter(const BuildingConfig& building);
} // namespace Houses

/// Whether the game has this window. If not, it tells the player that `name` is still to come.
bool HasWindowOrExcuse(UiEnum window, const std::string& name);

} // namespace Morvell
