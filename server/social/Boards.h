#pragma once
// Scores that players compare: by board and period, among everybody and in small groups. Places that people leave free
// are taken by computer-run mages. A period's rows stay when it ends, so nothing has to happen at that moment: each
// player is settled at his next request.
//
//     const ScoreList list{Board::Rank, period.Number};
//     JoinGroup(visit, list, {.Grade = grade.Id, .Size = 20, .LeastOfMages = 2000, .MostOfMages = 9000});
//     PutBestScore(visit, list, damage);
//     const int place = OwnRow(visit, GroupStandings(visit, list)).Place;

#include "server/core/Visit.h"

#include <optional>
#include <string>
#include <vector>

namespace Morvell::Server {

/// In the order of the leaderboards' tabs. The numbers are stored.
enum class Board { Power, Rank, Element };

struct ScoreList {
    Server::Board Board = Board::Power;
    int Period = 0; ///< Period::Number; power has none
};

/// A row of a list.
struct Standing {
    std::int64_t RoleId = 0;
    std::string Nick; ///< as it travels
    std::string Head;
    std::int64_t Score = 0;
    int Place = -1; ///< from 1; -1: not on the list
};

struct GroupKind {
    int Grade = 0; ///< only players of one grade meet
    int Size = 0;
    std::int64_t LeastOfMages = 0, MostOfMages = 0; ///< what the computer-run ones score
};

/// Puts the player into a group that has room, with a score of 0. Who has a group in this list keeps it: then false.
bool JoinGroup(Visit& visit, ScoreList list, const GroupKind& kind);
/// None when he has joined none.
std::optional<GroupKind> OwnGroup(Visit& visit, ScoreList list);
/// Replaces his score.
void PutScore(Visit& visit, ScoreList list, std::int64_t score);
/// Keeps the better one.
void PutBestScore(Visit& visit, ScoreList list, std::int64_t score);
std::int64_t OwnScore(Visit& visit, ScoreList list);

/// His group, filled to its size, the best first; of equal scores the earlier one. Empty when he has none.
std::vector<Standing> GroupStandings(Visit& visit, ScoreList list);
inline constexpr int TopPlaces = 100;
/// The best of everybody who has scored, filled to TopPlaces; the same for each who looks.
std::vector<Standing> TopStandings(Visit& visit, ScoreList list);
/// His row among these; when they lack him, one without a score and a place.
Standing OwnRow(Visit& visit, const std::vector<Standing>& standings);
/// His row among everybody, also below `top`, the list's TopStandings. Without a score he has no place.
Standing OwnStanding(Visit& visit, ScoreList list, const std::vector<Standing>& top);

/// At the account's end.
void DeleteScores(Visit& visit);

} // namespace Morvell::Server
