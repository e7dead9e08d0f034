#pragma once
// The leaderboards, likes, and the look at another player. A refused request calls nobody back.

#include "game/net/ServerHelper.h"
#include "game/net/records/RankingRecords.h"

namespace Morvell::ServerHelper {

/// Into RankingService.
void queryGlobalRank(Action onSuccess = {});
/// `type` is a RankingKind.
void addLike(std::int64_t playerId, int type, std::function<void(std::int64_t likes)> onSuccess = {});
void getShowInfo(std::int64_t playerID, std::function<void(const Rank_RecvData_Show&)> onSuccess);

} // namespace Morvell::ServerHelper
