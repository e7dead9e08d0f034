#pragma once
// The wishing well, as far as the town asks. NotBuilt: the answers are those for a player without it.

#include "game/app/framework/Singleton.h"

namespace Morvell {

class WishService : public Singleton<WishService> {
public:
    bool CheckWishOpen() const { return false; }
};

} // namespace Morvell
