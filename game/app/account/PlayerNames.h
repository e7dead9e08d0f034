#pragma once
// Names and pictures of players. Both travel as base-62 texts; a name that the server gave ("user1234") travels as it
// is. GameController has these functions too.

#include "engine/base/Ref.h"
#include "game/Engine.h"

#include <functional>
#include <memory>
#include <string>

namespace Engine {
struct Picture;
}

namespace Morvell {

struct PlayerNames {
    using Head = std::shared_ptr<const Picture>;

    /// The name to show for a name text from the server.
    static std::string GetRoleName(const std::string& str);
    /// Whether the server gave this name and the player has not changed it.
    static bool IsDefaultName(const std::string& name) { return name.starts_with("user"); }
    /// Takes a new name of the player's own; an empty one changes nothing.
    static void SetUserName(const std::string& name);

    /// Hands over the player's picture for the address text `url`, or none when there is none: at once when it is
    /// known, else after it was fetched. Pictures are fetched one after the other; a failure counts for the whole run.
    static void GetHeadIcon(const std::string& url, Ref<RefTarget> owner, std::function<void(const Head&)> onBack);
    /// Forgets who still waits. A picture that is being fetched still arrives.
    static void ClearLoadHead();
};

} // namespace Morvell
