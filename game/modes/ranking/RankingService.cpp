/*
 * Holds one reply of the server as three lists, with the player's own record and his score in
 * each. SyncDtta replaces all of it together and sets the time from which CanUpdateData calls for
 * a new copy. Between replies, AddLike is what changes a row.
 */
#include "game/modes/ranking/RankingService.h"

#include "engine/base/Record.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"

#include <algorithm>

namespace Morvell {

void RankingService::SyncDtta(const ServerHelper::Rank_RecvData& reply) {
    _lists[PowerRanking] = {reply.powerRank, reply.power};
    _lists[SeasonRanking] = {reply.rankRank, reply.rankScore};
    _lists[ElementRanking] = {reply.elementRank, reply.elementScore};
    // The id becomes text so that IsSelf can compare it with the rows. The score differs by list,
    // so SelfRow fills it in.
    _selfData = {reply.head, reply.nick, std::to_string(reply.selfId), 0, 0, RankingData::NoPlace};
    _rankUpdateTime = reply.rankUpdateTime;
    Player().PlayerAddLikeCount.SetValue(reply.likesGiven); // a killed game may hold yesterday's
    HasData = true;
}

bool RankingService::CanUpdateData() const { return !HasData || TimeHelper::ClientNowSeconds() >= _rankUpdateTime; }

// Before the first reply the list is empty. A kind out of range throws from at().
const std::vector<RankingService::RankingData>& RankingService::Rows(int rankType) const {
    return _lists.at(rankType).Rows;
}

bool RankingService::IsSelf(const RankingData& row) const { return row.playerId == _selfData.playerId; }

bool RankingService::CheckIsOnList(int rankType) const {
    return std::ranges::any_of(Rows(rankType), [this](const RankingData& row) { return IsSelf(row); });
}

RankingService::RankingData RankingService::SelfRow(int rankType) const {
    RankingData row = _selfData;
    row.score = _lists.at(rankType).OwnScore;
    return row;
}

bool RankingService::CanLike(int rankType) { return Player().PlayerAddLikeCount.Value()[rankType] < LikesADay; }

// The server's total replaces the old number instead of adding one, so likes from others show too.
// A player who has left the list changes no row, but the like still counts against the limit.
void RankingService::AddLike(int rankType, const std::string& playerId, std::int64_t likes) {
    for (RankingData& row : _lists.at(rankType).Rows)
        if (row.playerId == playerId) row.likes = likes;
    ++Player().PlayerAddLikeCount.Value()[rankType];
    Player().PlayerAddLikeCount.Save();
}

void RankingService::ResetAddLikeCount() {
    Player().PlayerAddLikeCount.Value().clear();
    Player().PlayerAddLikeCount.Save();
}

} // namespace Morvell
