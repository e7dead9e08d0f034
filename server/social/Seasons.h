#pragma once
// The seasons that a player has joined, and what each has paid him.

#include "server/social/Boards.h"

#include <utility>
#include <vector>

namespace Morvell::Server {

/// A season in which a player has a group. A clock that was wrong for a while can end it early: then he joins it again,
/// and its true end brings what is missing.
struct JoinedSeason {
    int Period = 0;
    bool IsSettled = false;
    std::vector<int> Paid; ///< rows of AwardConfig, by prize
    template <class F> void Fields(F&& f) { f("period", Period), f("isSettled", IsSettled), f("paid", Paid); }

    /// This award is now paid for one of the season's prizes: what it has beyond the one that was paid before.
    std::vector<Amount> Pay(std::size_t prize, int awardId);
};

/// JoinGroup in a season's list.
void JoinSeason(Visit& visit, std::vector<JoinedSeason>& joined, ScoreList list, const GroupKind& kind);
/// Calls `settle(season)` for each that is over, once.
template <class Settle> void SettleSeasons(std::vector<JoinedSeason>& joined, int now, Settle settle) {
    for (JoinedSeason& season : joined)
        if (season.Period < now && !std::exchange(season.IsSettled, true)) settle(season);
}

} // namespace Morvell::Server
