#pragma once
// Friends, as far as the town asks. NotBuilt: the answers are those for a player without it.

#include "game/app/framework/Singleton.h"

#include <functional>

namespace Morvell {

class FriendServices : public Singleton<FriendServices> {
public:
    void GetFriendData(const std::function<void()>& onComplete, bool /*isForced*/) { onComplete(); }
};

} // namespace Morvell
