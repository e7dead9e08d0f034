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
    Rows rows = visit.Store.Shared().Ask("SELECT room FROM scores WHERE role = ? AND board = ? AND period = ?",
                                         visit.RoleId, NumberOf(list.Board), list.Period);
    return rows.Next() ? rows.Number(0) : 0;
}

/// Groups fill one after another, so only the newest of a grade can have room; 0 when it has none.
std::int64_t GroupWithRoom(Database& tables, ScoreList list, int grade) {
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

/// What the mages of the highest grade score at best.
double MostOfAllMages(Board board) {
    return static_cast<double>(board == Board::Element
                                   ? ConfigService::GetAll<ElementGradeConfig>().back()->RobotHurtMax
                                   : ConfigService::GetAll<QualifyingConfig>().back()->RobotHurtMax);
}

/// The same all through a period, in a group as among everybody. Their ratios lie evenly, so who does half as much
/// again passes as many of them at the top as at the bottom. The mages that a group has no place for play in higher
/// grades: each does a little better than the one before, up to the best of the highest grade.
std::int64_t ScoreOfMage(ScoreList list, const GroupKind& group, int index) {
    std::seed_seq seed{NumberOf(list.Board), list.Period, group.Grade, index};
    std::uint32_t drawn = 0;
    seed.generate(&drawn, &drawn + 1);
    const double luck = drawn / 0x1p32;
    const double least = std::max(1.0, static_cast<double>(group.LeastOfMages));
    const auto most = static_cast<double>(group.MostOfMages);
    const double best = MostOfAllMages(list.Board);
    if (index < group.Size || most >= best) return std::llround(least * std::pow(most / least, luck));
    return std::llround(most * std::pow(best / most, (index - group.Size + luck) / (TopPlaces - group.Size)));
}

/// Adds computer-run mages up to `size` rows, and gives all their places.
void FillAndPlace(std::vector<Standing>& standings, int size, ScoreList list, const GroupKind& group) {
    const auto& mages = ConfigService::GetAll<ComputerMageConfig>();
    for (int index = 0; index < std::ssize(mages) && std::ssize(standings) < size; ++index) {
        const ComputerMageConfig& mage = *mages[index];
        const std::int64_t score = list.Board == Board::Power ? ProfileOf(mage).power : ScoreOfMage(list, group, index);
        standings.push_back({mage.Id, TravellingNick(mage.Name), mage.Head, score});
    }
    std::ranges::stable_sort(standings, std::greater(), &Standing::Score);
    int place = 0;
    for (Standing& standing : standings) standing.Place = ++place;
}

/// The mages that somebody sees who has joined no group.
GroupKind LowestGroup(Board board) {
    if (board == Board::Element) {
        const ElementGradeConfig& grade = *ConfigService::GetAll<ElementGradeConfig>().at(0);
        return {grade.Id, grade.LastPlaces.back(), grade.RobotHurtMin, grade.RobotHurtMax};
    }
    const QualifyingConfig& grade = *ConfigService::GetAll<QualifyingConfig>().at(0);
    return {grade.Id, grade.TotalNumber, grade.RobotHurtMin, grade.RobotHurtMax};
}
} // namespace

void JoinGroup(Visit& visit, ScoreList list, const GroupKind& kind) {
    if (OwnGroupId(visit, list) != 0) return;
    Database& tables = visit.Store.Shared();
    std::int64_t group = GroupWithRoom(tables, list, kind.Grade);
    if (group == 0) {
        Rows made = tables.Ask("INSERT INTO rooms VALUES (NULL, ?, ?, ?, ?, ?, ?) RETURNING id", NumberOf(list.Board),
                               list.Period, kind.Grade, kind.Size, kind.LeastOfMages, kind.MostOfMages);
        if (made.Next()) group = made.Number(0);
    }
    tables.Run("INSERT INTO scores VALUES (?1, ?2, ?3, 0, ?4, ?5) ON CONFLICT DO UPDATE SET room = ?5", visit.RoleId,
               NumberOf(list.Board), list.Period, visit.Now, group);
}

std::optional<GroupKind> OwnGroup(Visit& visit, ScoreList list) {
    Rows rows =
        visit.Store.Shared().Ask("SELECT grade, size, least, most FROM rooms WHERE id = ?", OwnGroupId(visit, list));
    if (!rows.Next()) return {};
    const auto grade = static_cast<int>(rows.Number(0)), size = static_cast<int>(rows.Number(1));
    return GroupKind{grade, size, rows.Number(2), rows.Number(3)};
}

void PutScore(Visit& visit, ScoreList list, std::int64_t score) {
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
    FillAndPlace(standings, group->Size, list, *group);
    return standings;
}

std::vector<Standing> TopStandings(Visit& visit, ScoreList list) {
    std::vector<Standing> standings = ReadStandings(
        visit.Store.Shared().Ask("SELECT role, nick, head, score FROM scores CROSS JOIN profiles USING (role)"
                                 " WHERE board = ? AND period = ? AND score > 0 ORDER BY score DESC, time LIMIT ?",
                                 NumberOf(list.Board), list.Period, TopPlaces));
    FillAndPlace(standings, TopPlaces, list, OwnGroup(visit, list).value_or(LowestGroup(list.Board)));
    return standings;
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
    if (better.Next()) own.Place = std::max(static_cast<int>(better.Number(0)), TopPlaces) + 1;
    return own;
}

void DeleteScores(Visit& visit) { visit.Store.Shared().Run("DELETE FROM scores WHERE role = ?", visit.RoleId); }

} // namespace Morvell::Server
