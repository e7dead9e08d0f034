#pragma once
// The carnival, as far as the town asks. NotBuilt: the answers are those for a player without it.

#include "game/app/framework/Singleton.h"

namespace Morvell {

struct CarnivalConfig;

class CarnivalService : public Singleton<CarnivalService> {
public:
    const CarnivalConfig* CarnConfig = nullptr; ///< the one that runs
    bool IsOpen() const { return false; }
    bool IsCarnivalGiftOpen() const { return false; }
};

} // namespace Morvell
