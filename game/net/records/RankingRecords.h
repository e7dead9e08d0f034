#pragma once
// The leaderboards, their likes, and the look at another player.

#include "game/net/records/ItemRecords.h"

#include <map>
#include <string>
#include <vector>

namespace Morvell {

/// The leaderboards, in the order of their tabs.
enum RankingKind : int { PowerRanking, SeasonRanking, ElementRanking, RankingKinds };
/// On each of them.
inline constexpr int LikesADay = 3;

} // namespace Morvell

namespace Morvell::ServerHelper {

struct RankingData {
    static constexpr int NoPlace = -1;
    std::string head;
    std::string nick;
    std::string playerId;
    std::int64_t score = 0;
    std::int64_t likes = 0;
    int ord = 0; ///< the place
    template <class F> void Fields(F&& f) {
        f("head", head), f("nick", nick), f("playerId", playerId), f("score", score), f("likes", likes), f("ord", ord);
    }
};

using Rank_SendDatd_Query = Account_SendData;

struct Rank_RecvData {
    std::int64_t rankUpdateTime = 0; ///< from when it may be asked for again
    std::vector<RankingData> powerRank, elementRank, rankRank;
    std::int64_t power = 0, rankScore = 0, elementScore = 0; ///< the player's own
    std::int64_t selfId = 0;
    std::string nick;
    std::string head;
    std::map<int, int> likesGiven; ///< by the player, today, on each RankingKind
    template <class F> void Fields(F&& f) {
        f("rankUpdateTime", rankUpdateTime), f("powerRank", powerRank), f("elementRank", elementRank),
            f("rankRank", rankRank), f("power", power), f("rankScore", rankScore), f("elementScore", elementScore),
            f("selfId", selfId), f("nick", nick), f("head", head), f("likesGiven", likesGiven);
    }
};

struct Rank_SendData_Like : Account_SendData {
    int type = 0; ///< RankingKind + 1
    std::int64_t playerId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("type", type), f("playerId", playerId); }
};

struct Rank_RecvData_Like : OnlyAward_RecvData {
    std::int64_t likes = 0; ///< that the other has now
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("likes", likes); }
};

struct Rank_SendData_Show : Account_SendData {
    std::int64_t otherRoleId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("otherRoleId", otherRoleId); }
};

struct Rank_RecvData_Show {
    std::vector<Equip4> equipInfoList;
    std::vector<Equip4> petInfoList; ///< by slot; an empty one has the id 0
    float roleAttack = 0;
    float roleHp = 0;
    int heroId = 0;
    template <class F> void Fields(F&& f) {
        f("equipInfoList", equipInfoList), f("petInfoList", petInfoList), f("roleAttack", roleAttack),
            f("roleHp", roleHp), f("heroId", heroId);
    }
};

} // namespace Morvell::ServerHelper
