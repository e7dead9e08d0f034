#pragma once
// The activities, as far as a battle asks for them.

#include "game/app/framework/Singleton.h"

#include <vector>

namespace Morvell {

struct BuffShowUiConfig;

class ActivityServices : public Singleton<ActivityServices> {
public:
    /// The buffs that come with the running battle: those of its challenge, its season or its chapter. Without
    /// `onBallte` the challenge is the one chosen now, not the one that was when the battle began.
    std::vector<const BuffShowUiConfig*> GetBuff_Challenge(bool onBallte) const;
};

} // namespace Morvell
