#pragma once
// A developer's request that spares him hundreds of others. The game sees what it did at its next login.

#include "game/net/records/PlayerRecords.h"

namespace Morvell::ServerHelper {

struct TestTrain_SendData : Account_SendData {
    int talentLevelId = 0; ///< the last of the normal talents that he is to have
    int equipLevel = 1; ///< of all that he wears
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("talentLevelId", talentLevelId), f("equipLevel", equipLevel);
    }
};

} // namespace Morvell::ServerHelper
