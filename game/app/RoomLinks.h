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
    /// Whether the publisher offers a reward for keeping the game on the desktop (0) or has one to give (1).
    static inline std::function<bool(int index)> HaveCollectUI = [](int) { return false; };
    /// Whether an advert of this name can be shown now.
    static inline std::function<bool(const std::string& adName)> HaveAdvert = [](const std::string&) { return false; };
    /// The player is on a quiet tab of the main screen: a timed offer may be queued.
    static inline Action OfferPopGift = [] {};
    /// Timed offers wait for an answer of the server.
    static inline std::function<bool()> OffersWaitForServer = [] { return false; };
    /// Shares the game; `onEnd` hears whether the player did.
    static inline std::function<void(int shareId, std::function<void(bool ok)> onEnd)> Share =
        [](int, const auto& onEnd) { onEnd(false); };
};

} // namespace Morvell
