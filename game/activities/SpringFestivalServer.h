#pragma once
// The holiday's sign-in, as far as the town asks. NotBuilt: the answers are those for a player without it.

#include "game/app/framework/Singleton.h"

#include <cstdint>

namespace Morvell {

class SpringFestivalServer : public Singleton<SpringFestivalServer> {
public:
    bool IsOpen() const { return false; }
    std::int64_t GetCloseTime() const { return 0; } ///< seconds from now
};

} // namespace Morvell
