#pragma once
// What the game asks of features that are still to be built; each link answers as a game without the feature would.
// Nothing is added here: whoever builds a service calls it directly and deletes its links.

#include "game/Engine.h"
#include "game/config/Enums.h"
#include "engine/base/Signal.h"

#include <functional>
#include <string>

namespace Morvell {

struct RoomLinks {
    using Action = std::function<void()>;

    /// The level editor may be used again: the window that asked for a text has closed.
    static inline Action UnlockLevelEditor = [] {};
    /// A new day has begun, for whoever counts something daily.
    static inline Signal<> NewDay;
};

} // namespace Morvell
