#pragma once
// The gifts that pop up for a time, as far as the town asks.
// NotBuilt: the answers are those for a player who has none of it.

#include "game/app/framework/Singleton.h"
#include "game/config/Enums.h"

#include <string>

namespace Morvell {

class TimeOperateGiftServices : public Singleton<TimeOperateGiftServices> {
public:
    bool HavePopGiftModel() const { return false; }
    /// The time until the first of them ends.
    std::string GetMinTime() const { return ""; }
    /// The first kind that is held.
    PopGiftType DefaultShow() const { return {}; }
};

} // namespace Morvell
