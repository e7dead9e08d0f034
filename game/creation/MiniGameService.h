#pragma once
// The small games, as far as the town asks. NotBuilt: the answers are those for a player without it.

#include "game/app/framework/Singleton.h"

namespace Morvell {

class MiniGameService : public Singleton<MiniGameService> {
public:
    bool HaveModel() const { return false; }
};

} // namespace Morvell
