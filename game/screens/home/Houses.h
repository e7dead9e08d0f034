#pragma once
// Where the buildings of the town lead, by their FuncType: a list in Houses.cpp.

namespace Morvell {

struct BuildingConfig;

namespace Houses {
/// Its function is closed, or it is the well and not its week.
bool IsLocked(const BuildingConfig& building);
/// Opens what it stands for, or says what it waits for.
void Enter(const BuildingConfig& building);
} // namespace Houses

} // namespace Morvell
