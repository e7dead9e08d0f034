#pragma once
// The sign-in and the seven first days, as far as the town asks.
// NotBuilt: the answers are those for a player who has none of it.

#include "game/app/framework/Singleton.h"

namespace Morvell {

class LeftActivity : public Singleton<LeftActivity> {
public:
    bool CanShow_SignIn() const { return false; }
    bool CanShow_SevenDay() const { return false; }
};

} // namespace Morvell
