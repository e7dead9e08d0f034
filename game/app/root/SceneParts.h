#pragma once

namespace Morvell {

/// Tells the engine the layers and components that the game's object templates name.
void DefineSceneParts();

} // namespace Morvell
