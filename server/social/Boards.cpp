/*
 * Stores what players score by board and period, and turns it into ranked lists that computer-run
 * mages fill up. A row of scores holds a player's score, its time and his group; a row of rooms
 * holds a group's grade, size and bounds for its mages. In an existing row JoinGroup and PutScore
 * leave each other's columns alone, so they can run in either order. Mage scores are not stored
 * but worked out for each reader. Both lists read people first, append mages and end in Placed;
 * OwnRow and OwnStanding then search the finished list.
 */
#include "server/social/Boards.h"

#include "game/config/rows/ArenaPrizeRows.h"
#include "game/config/rows/ComputerMageRows.h"
#include "game/config/rows/RankRows.h"
#include "server/social/Profiles.h"

#include <cmath>
#include <random>

namespace Morvell::Server {

namespace {
int NumberOf(Board board) { return static_cast<int>(board); }

/// 0 when he has none.
std::int64_t OwnGroupId(Visit& visit, ScoreList list) {
    // A row that PutScore made has the room 0, so a score without a group gives 0 just like a
    // missing row.
    Rows rows = visit.Store.Shared().Ask("SELECT room FROM scores WHERE role = ? AND board = ? AND period = ?",
                                         visit.RoleId, NumberOf(list.Board), list.Period);
    return rows.Next() ? rows.Number(0) : 0;
}

/// Groups fill one after another, so only the newest of a grade can have room; 0 when it has none.
std::int64_t GroupWithRoom(Database& tables, ScoreList list, int grade) {
    // Free seats are the size less the rows of scores that name this group: 20 with 17 rows leaves
    // 3. Mages have no rows and so take no seat.
    Rows rows = tables.Ask("SELECT id, size - (SELECT count(*) FROM scores WHERE room = rooms.id AND room != 0)"
                           " FROM rooms WHERE board = ? AND period = ? AND grade = ? ORDER BY id DESC LIMIT 1",
                           NumberOf(list.Board), list.Period, grade);
    return rows.Next() && rows.Number(1) > 0 ? rows.Number(0) : 0;
}

std::vector<Standing> ReadStandings(Rows rows) {
    std::vector<Standing> standings;
    while (rows.Next()) standings.push_back({rows.Number(0), rows.Text(1), rows.Text(2), rows.Number(3)});
    return standings;
}

using Mages = std::vector<const ComputerMageConfig*>;

/// What the computer-run mages of a list reach.
struct Scores {
    std::int64_t Least = 0, Most = 0;
};

/// From 0 to 1, the same all through a period and in the groups of all grades.
double LuckOfMage(ScoreList list, int index) {
    std::seed_seq seed{NumberOf(list.Board), list.Period, index};
    std::uint32_t drawn = 0;
    // One 32-bit draw over 2^32 stays below 1. The standard fixes what seed_seq generates, so
    // readers agree without anything being stored.
    seed.generate(&drawn, &drawn + 1);
    return drawn / 0x1p32;
}

/// Scores lie evenly by their ratios, so who does half as much again passes as many mages at the top as at the bottom.
std::int64_t ScoreAt(double share, Scores scores) {
    // Raised to 1, as a bound of 0 could not be divided by. From 2000 to 9000, a share of 0.5
    // gives 2000 * 4.5^0.5, about 4243.
    const double least = std::max(1.0, static_cast<double>(scores.Least));
    return std::llround(least * std::pow(static_cast<double>(scores.Most) / least, share));
}

/// The best first, and the same for each who looks. The better half does a little more than the mages in a group of the
/// highest grade: so nobody stands better among everybody than in his group. The others follow down to the weakest of
/// the lowest grade: so each player finds himself between them.
template <class Grade> std::vector<std::int64_t> ScoresAmongAll(ScoreList list) {
    const std::vector<const Grade*>& grades = ConfigService::GetAll<Grade>();
    // In whole numbers, dividing first: 9000 becomes 180 * 51 = 9180.
    const auto aLittleMore = [](std::int64_t score) { return score / 50 * 51; };
    const Scores best{aLittleMore(grades.back()->RobotHurtMin), aLittleMore(grades.back()->RobotHurtMax)};
    const Scores others{grades.front()->RobotHurtMin, best.Least};
    std::vector<std::int64_t> scores;
    // An index has the same luck here as in GroupStandings, which ties the first 50 scores to
    // those in a group with the highest grade's bounds. The sort below then parts scores from
    // indices.
    for (int index = 0; index < TopPlaces; ++index)
        scores.push_back(ScoreAt(LuckOfMage(list, index), index < TopPlaces / 2 ? best : others));
    std::ranges::sort(scores, std::greater());
    return scores;
}

void AddMage(std::vector<Standing>& standings, const ComputerMageConfig& mage, std::int64_t score) {
    standings.push_back({mage.Id, TravellingNick(mage.Name), mage.Head, score});
}

std::vector<Standing> Placed(std::vector<Standing> standings) {
    // Stable, so equal scores keep the order they came in: people as the query sorted them, then
    // the mages appended after them.
    std::ranges::stable_sort(standings, std::greater(), &Standing::Score);
    int place = 0;
    for (Standing& standing : standings) standing.Place = ++place;
    return standings;
}
} // namespace

// The size and mage bounds of `kind` count only when a new group is made; who enters an existing
// one gets what its row says.
bool JoinGroup(Visit& visit, ScoreList list, const GroupKind& kind) {
    if (OwnGroupId(visit, list) != 0) return false;
    Database& tables = visit.Store.Shared();
    std::int64_t group = GroupWithRoom(tables, list, kind.Grade);
    if (group == 0) {
        Rows made = tables.Ask("INSERT INTO rooms VALUES (NULL, ?, ?, ?, ?, ?, ?) RETURNING id", NumberOf(list.Board),
                               list.Period, kind.Grade, kind.Size, kind.LeastOfMages, kind.MostOfMages);
        if (made.Next()) group = made.Number(0);
    }
    // A score put before he joined stays, with its time: the conflict changes the room alone.
    tables.Run("INSERT INTO scores VALUES (?1, ?2, ?3, 0, ?4, ?5) ON CONFLICT DO UPDATE SET room = ?5", visit.RoleId,
               NumberOf(list.Board), list.Period, visit.Now, group);
    return true;
}

std::optional<GroupKind> OwnGroup(Visit& visit, ScoreList list) {
    Rows rows =
        visit.Store.Shared().Ask("SELECT grade, size, least, most FROM rooms WHERE id = ?", OwnGroupId(visit, list));
    if (!rows.Next()) return {};
    const auto grade = static_cast<int>(rows.Number(0)), size = static_cast<int>(rows.Number(1));
    return GroupKind{grade, size, rows.Number(2), rows.Number(3)};
}

void PutScore(Visit& visit, ScoreList list, std::int64_t score) {
    // The time moves only when the score does, so sending the same score again does not cost him
    // his lead among equals. A new row gets the room 0, which means no group.
    visit.Store.Shared().Run("INSERT INTO scores VALUES (?1, ?2, ?3, ?4, ?5, 0)"
                             " ON CONFLICT DO UPDATE SET score = ?4, time = ?5 WHERE score != ?4",
                             visit.RoleId, NumberOf(list.Board), list.Period, score, visit.Now);
}

void PutBestScore(Visit& visit, ScoreList list, std::int64_t score) {
    if (score > OwnScore(visit, list)) PutScore(visit, list, score);
}

std::int64_t OwnScore(Visit& visit, ScoreList list) {
    Rows rows = visit.Store.Shared().Ask("SELECT score FROM scores WHERE role = ? AND board = ? AND period = ?",
                                         visit.RoleId, NumberOf(list.Board), list.Period);
    return rows.Next() ? rows.Number(0) : 0;
}

std::vector<Standing> GroupStandings(Visit& visit, ScoreList list) {
    const std::optional<GroupKind> group = OwnGroup(visit, list);
    if (!group) return {};
    std::vector<Standing> standings =
        ReadStandings(visit.Store.Shared().Ask("SELECT role, nick, head, score FROM scores CROSS JOIN profiles"
                                               " USING (role) WHERE room = ? AND room != 0 ORDER BY time, role",
                                               OwnGroupId(visit, list)));
    const Mages& mages = ConfigService::GetAll<ComputerMageConfig>();
    // With 3 people in a group of 20, mages 0 to 16 fill up. A fourth person displaces mage 16,
    // and the others keep their scores. at() throws when the table has too few mages.
    for (int index = 0; std::ssize(standings) < group->Size; ++index)
        AddMage(standings, *mages.at(index),
                ScoreAt(LuckOfMage(list, index), {group->LeastOfMages, group->MostOfMages}));
    return Placed(std::move(standings));
}

std::vector<Standing> TopStandings(Visit& visit, ScoreList list) {
    std::vector<Standing> standings = ReadStandings(
        visit.Store.Shared().Ask("SELECT role, nick, head, score FROM scores CROSS JOIN profiles USING (role)"
                                 " WHERE board = ? AND period = ? AND score > 0 ORDER BY score DESC, time LIMIT ?",
                                 NumberOf(list.Board), list.Period, TopPlaces));
    const Mages& mages = ConfigService::GetAll<ComputerMageConfig>();
    // Power draws no scores: the empty list makes each mage count with his own power below.
    const std::vector<std::int64_t> scores = list.Board == Board::Rank      ? ScoresAmongAll<QualifyingConfig>(list)
                                             : list.Board == Board::Element ? ScoresAmongAll<ElementGradeConfig>(list)
                                                                            : std::vector<std::int64_t>();
    for (int index = 0; std::ssize(standings) < TopPlaces; ++index) {
        // In period 6, 6 % 4 = 2 swaps 0 with 2 and 1 with 3. Swaps stay within blocks of four and
        // TopPlaces is a multiple of four, so no mage comes twice and no index passes 99.
        const int inTurn = index ^ (list.Period % 4); // each period they change places with their neighbours
        const ComputerMageConfig& mage = *mages.at(mages.size() - 1 - inTurn);
        AddMage(standings, mage, scores.empty() ? ProfileOf(mage).power : scores[index]);
    }
    return Placed(std::move(standings));
}

Standing OwnRow(Visit& visit, const std::vector<Standing>& standings) {
    const auto own = std::ranges::find(standings, visit.RoleId, &Standing::RoleId);
    return own != standings.end() ? *own : Standing{visit.RoleId, TravellingNick(visit.Me.Nick), visit.Me.Head};
}

Standing OwnStanding(Visit& visit, ScoreList list, const std::vector<Standing>& top) {
    Standing own = OwnRow(visit, top);
    own.Score = OwnScore(visit, list);
    if (own.Place > 0 || own.Score <= 0) return own;
    Rows better = visit.Store.Shared().Ask("SELECT count(*) FROM scores WHERE board = ? AND period = ? AND score > ?",
                                           NumberOf(list.Board), list.Period, own.Score);
    // Mages are not counted, as they are listed only while people leave places free. With 250
    // better he is 251st; with 95 better and many equal he is 101st, since the list holds the
    // first 100 places.
    if (better.Next()) own.Place = std::max(static_cast<int>(better.Number(0)), TopPlaces) + 1;
    return own;
}

// The rows of rooms stay. His seat goes to a mage in the list and, in the newest group of a grade,
// to the next player who joins.
void DeleteScores(Visit& visit) { visit.Store.Shared().Run("DELETE FROM scores WHERE role = ?", visit.RoleId); }

} // namespace Morvell::Server
