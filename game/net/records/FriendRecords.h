#pragma once
// Friends and what they send each other.

#include "game/net/records/ItemRecords.h"

#include <vector>

namespace Morvell::ServerHelper {

/// Two flags: whether gifts and whether requests of friends have arrived.
struct heartBeat_RecvData {
    std::vector<int> flags;
    template <class F> void Fields(F&& f) { f("flags", flags); }
};

} // namespace Morvell::ServerHelper
