// The three leaderboards, the likes on them, and the look at another player.

#include "server/core/Calendar.h"
#include "server/requests/AllRequests.h"
#include "server/social/Boards.h"
#include "server/social/Profiles.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// Builds the three leaderboards for a reply, adds likes to them and looks up another player's
// appearance. Totals of likes lie in the shared store under role and board, while the record here
// holds what the visiting player has given today. AddLike raises both, and Leaderboard joins the
// totals to the standings. Hooks publish the player's profile after a visit and remove his traces
// when he is deleted.
struct LikesToday {
    static constexpr Kept As{"likes", Kept::Today};
    std::map<int, int> Given; ///< by RankingKind
    template <class F> void Fields(F&& f) { f("given", Given); }
};

// A role that nobody has liked on this board has no row and counts as 0.
std::int64_t LikesOf(Visit& visit, std::int64_t roleId, Board board) {
    Rows rows = visit.Store.Shared().Ask("SELECT count FROM likes WHERE role = ? AND board = ?", roleId,
                                         static_cast<int>(board));
    return rows.Next() ? rows.Number(0) : 0;
}

std::vector<RankingData> Leaderboard(Visit& visit, ScoreList list) {
    std::vector<RankingData> rows;
    // LikesOf runs one more query for each standing, so a longer list costs more queries.
    for (const Standing& row : TopStandings(visit, list))
        rows.push_back({row.Head, row.Nick, std::to_string(row.RoleId), row.Score,
                        LikesOf(visit, row.RoleId, list.Board), row.Place});
    return rows;
}

Rank_RecvData QueryGlobalRank(Visit& visit, const Rank_SendDatd_Query&) {
    constexpr std::int64_t freshSeconds = 60;
    // The season's number is part of the list's key, so a new season reads other scores; power has
    // no season.
    const ScoreList power{Board::Power}, rank{Board::Rank, PeriodOf(visit, CalendarEvent::RankedSeason).Number},
        element{Board::Element, PeriodOf(visit, CalendarEvent::ArenaSeason).Number};
    return {.rankUpdateTime = visit.Now + freshSeconds,
            .powerRank = Leaderboard(visit, power),
            .elementRank = Leaderboard(visit, element),
            .rankRank = Leaderboard(visit, rank),
            .power = OwnScore(visit, power),
            .rankScore = OwnScore(visit, rank),
            .elementScore = OwnScore(visit, element),
            .selfId = visit.RoleId,
            .nick = TravellingNick(visit.Me.Nick),
            .head = visit.Me.Head,
            .likesGiven = visit.Mine<LikesToday>().Given};
}

Rank_RecvData_Like AddLike(Visit& visit, const Rank_SendData_Like& send) {
    constexpr int awardOfALike = 3730;
    Require(send.type >= 1 && send.type <= RankingKinds, "there is no such leaderboard");
    // The request counts boards from 1 and the store from 0: type 1 becomes board 0.
    const int kind = send.type - 1;
    Require(FindProfile(visit, send.playerId).has_value(), "nobody has this id");
    // The count goes up before it is compared, and per board: with a limit of 3, the third like
    // passes as 3 <= 3 and the fourth fails.
    Require(++visit.Mine<LikesToday>().Given[kind] <= LikesADay, "no more likes today");
    // The first like inserts a row with 1, later ones run into the key and add 1.
    visit.Store.Shared().Run("INSERT INTO likes VALUES (?, ?, 1) ON CONFLICT DO UPDATE SET count = count + 1",
                             send.playerId, kind);
    visit.GiveAward(awardOfALike);
    return {visit.Totals(), LikesOf(visit, send.playerId, static_cast<Board>(kind))};
}

Rank_RecvData_Show GetShowInfo(Visit& visit, const Rank_SendData_Show& send) {
    const std::optional<Rank_RecvData_Show> looks = FindLooks(visit, send.otherRoleId);
    Require(looks.has_value(), "nobody has this id");
    return *looks;
}

// Removes the likes he received; those he gave stay in the totals of others.
void DeleteLikes(Visit& visit) { visit.Store.Shared().Run("DELETE FROM likes WHERE role = ?", visit.RoleId); }
} // namespace

void AddRankingRequests(Requests& requests) {
    requests.Add("queryGlobalRank", QueryGlobalRank);
    requests.Add("addLike", AddLike);
    requests.Add("getShowInfo", GetShowInfo);
    requests.On.AfterVisit.Add(PublishProfile);
    for (const auto forget : {DeleteProfile, DeleteScores, DeleteLikes}) requests.On.Deleted.Add(forget);
}

} // namespace Morvell::Server
