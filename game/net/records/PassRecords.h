#pragma once
// The battle pass. Its state, getWarInfo_RecvData, is among the offers' records.

#include "game/net/records/OfferRecords.h"

namespace Morvell {

/// The lines of the pass: free, paid, and the gold beyond the last level.
enum class BPAwardType { Common, High, Bank };

} // namespace Morvell

namespace Morvell::ServerHelper {

using getWarInfo_SendData = RoleFirst_SendData;
using levelUpByDiamond_SendData = RoleFirst_SendData;

struct openSeniorWar_SendData : RoleFirst_SendData {
    std::string buyToken;
    template <class F> void Fields(F&& f) { RoleFirst_SendData::Fields(f), f("buyToken", buyToken); }
};

using openSeniorWar_RecvData = OnlyAward_RecvData;

/// `warType` is the BPAwardType plus 1.
struct getWarAwards_SendData : RoleFirst_SendData {
    int warLevel = 0;
    int warType = 0;
    template <class F> void Fields(F&& f) {
        RoleFirst_SendData::Fields(f), f("warLevel", warLevel), f("warType", warType);
    }
};

/// `rewardsLevel`: all that is claimed of this line.
struct getWarAwards_RecvData : OnlyAward_RecvData {
    std::vector<int> rewardsLevel;
    int warExp = 0;
    int warLevel = 0;
    template <class F> void Fields(F&& f) {
        f("rewardsLevel", rewardsLevel), f("warExp", warExp), f("warLevel", warLevel), OnlyAward_RecvData::Fields(f);
    }
};

struct levelUpByDiamond_RecvData {
    int warLevel = 0;
    std::vector<Item2> changeResources;
    template <class F> void Fields(F&& f) { f("warLevel", warLevel), f("changeResources", changeResources); }
};

} // namespace Morvell::ServerHelper
