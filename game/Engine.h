#pragma once
// Makes the engine's names visible to the game. Where both have a name, the game's own wins inside its namespace.

namespace Engine {}

namespace Morvell {
using namespace Engine;
}
