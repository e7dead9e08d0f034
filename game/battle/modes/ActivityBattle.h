#pragma once
// The base of the modes that end with an activity's report.

#include "game/battle/core/BattleBase.h"
#include "game/net/records/ActivityFightRecords.h"

namespace Morvell {

class ActivityBattle : public BattleBase {
public:
    using BattleBase::BattleBase;
    using EndActivity_Common = ServerHelper::EndActivityDataBase;

    ServerHelper::EndChallengeDay_RecvData EndChallengeData; ///< the reply to the last report

protected:
    virtual void OnEndActivityBattleBack(const std::vector<ItemData>& changeItems,
                                         const ServerHelper::EndChallengeDay_RecvData& endData) {
        EndFight_WebBack(changeItems);
        EndChallengeData = endData;
    }
};

} // namespace Morvell
