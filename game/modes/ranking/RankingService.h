#pragma once
// The last copy of the three leaderboards, and the likes that the player has given today. Made anew at each login.

#include "game/app/framework/Singleton.h"
#include "game/net/records/RankingRecords.h"

#include <array>

namespace Morvell {

class RankingService : public Singleton<RankingService> {
public:
    using RankingData = ServerHelper::RankingData;

    bool HasData = false;

    void SyncDtta(const ServerHelper::Rank_RecvData& reply);
    /// Whether the copy is missing or no longer fresh.
    bool CanUpdateData() const;

    // `rankType` is a RankingKind.
    /// The best first.
    const std::vector<RankingData>& Rows(int rankType) const;
    bool IsSelf(const RankingData& row) const;
    bool CheckIsOnList(int rankType) const;
    /// The player's row, without a place.
    RankingData SelfRow(int rankType) const;

    static bool CanLike(int rankType);
    /// Counts a like that the server has taken; `likes` is what the other has now.
    void AddLike(int rankType, const std::string& playerId, std::int64_t likes);
    static void ResetAddLikeCount();

private:
    struct List {
        std::vector<RankingData> Rows;
        std::int64_t OwnScore = 0;
    };
    std::array<List, RankingKinds> _lists;
    RankingData _selfData;
    std::int64_t _rankUpdateTime = 0;
};

} // namespace Morvell
