#pragma once
// The gifts for paying, as far as the town asks. NotBuilt: the answers are those for a player without it.

#include "game/app/framework/Singleton.h"

namespace Morvell {

class RechargeLoginService : public Singleton<RechargeLoginService> {
public:
    bool Available() const { return false; }
};

} // namespace Morvell
