#pragma once
// The base of the modes that end with an activity's report.

#include "game/battle/core/BattleBase.h"
#include "game/net/requests/HallRequests.h"

namespace Morvell {

class ActivityBattle : public BattleBase {
public:
    using BattleBase::BattleBase;
    using EndActivity_Common = ServerHelper::EndActivityDataBase;

    ServerHelper::EndChallengeDay_RecvData EndChallengeData; ///< the reply to the last report

protected:
    /// Drops by the chapter that sets the difficulty, with the scales of the activity's row.
    void InitActivityDrops(DropSrcType source) const;

    /// Adds what all reports have to the mode's own figures, and sends it.
    template <class Report>
    void SendReport(ActivityType type, Report report, Morvell::GameStatus gameResult,
                    const std::vector<ItemData>& dropItems) {
        FillReport(report, gameResult, dropItems);
        report.configId = static_cast<int>(type);
        ServerHelper::endChallengeDay(std::move(report), RowOf(type),
                                      std::bind_front(&ActivityBattle::OnEndActivityBattleBack, this),
                                      std::bind_front(&ActivityBattle::GameOverError, this));
    }
    virtual void OnEndActivityBattleBack(const std::vector<ItemData>& changeItems,
                                         const ServerHelper::EndChallengeDay_RecvData& endData);

private:
    static const ActivityConfig& RowOf(ActivityType type);
};

} // namespace Morvell
