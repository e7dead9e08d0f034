#pragma once
// The farm, as far as the town asks. NotBuilt: the answers are those for a player without it.

#include "game/app/framework/Singleton.h"

namespace Morvell {

class FarmService : public Singleton<FarmService> {
public:
    bool HaveCanPlantFarm() const { return false; }
    bool HaveCanReapFarm() const { return false; }
    int GetFirstRipeCropID() const { return 0; } ///< a row of ItemConfig
};

} // namespace Morvell
