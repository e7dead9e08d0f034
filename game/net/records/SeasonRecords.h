#pragma once
// The element arena's lists, shop and sweep, and the ranked season's room.

#include "game/net/records/AccountRecords.h"
#include "game/net/records/FightRecords.h"

namespace Morvell {

/// A row of the arena's lists; `ord` is the place, -1 for somebody who is not on the list.
struct RankData {
    std::string head;
    std::string nick;
    std::string playerId;
    std::int64_t score = 0;
    int ord = 0;
    template <class F> void Fields(F&& f) {
        f("head", head), f("nick", nick), f("playerId", playerId), f("score", score), f("ord", ord);
    }
};

/// The player's group and the list of everybody, each with his own row.
struct RankInfo {
    std::vector<RankData> rankData;
    RankData roleInfo;
    std::vector<RankData> globalRankData;
    RankData globalRole;
    int grade = 0;
    template <class F> void Fields(F&& f) {
        f("rankData", rankData), f("roleInfo", roleInfo), f("globalRankData", globalRankData),
            f("globalRole", globalRole), f("grade", grade);
    }
};

/// What an arena battle's start has as its "activityInfo".
struct ElementLineUp {
    std::vector<std::int64_t> elementPets;
    template <class F> void Fields(F&& f) { f("elementPets", elementPets); }
};

/// The last places of a ranked room's first zone, whose players rise, and of its second, below which they fall.
inline constexpr int RankRoomRisers = 15, RankRoomStayers = 40;
/// The item that lets a player fight when the day's ranked tries are used up.
inline constexpr int RankTicket = 2055;

} // namespace Morvell

namespace Morvell::ServerHelper {

struct BuyElementShop_SendData : Account_SendData {
    int configId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("configId", configId); }
};

struct BuyElementShop_RecvData : OnlyAward_RecvData {
    int configId = 0;
    int buyCount = 0; ///< purchases that are left
    template <class F> void Fields(F&& f) {
        f("configId", configId), f("buyCount", buyCount), OnlyAward_RecvData::Fields(f);
    }
};

struct ClearElement_RecvData : OnlyAward_RecvData {
    int count = 0; ///< as the start of a battle has it
    template <class F> void Fields(F&& f) { f("count", count), OnlyAward_RecvData::Fields(f); }
};

struct getRankScene_RecvData : OnlyAward_RecvData {
    RankRoomMeg_WebData rankInfo;
    std::vector<RankGradeAwardInfo> rankLevelAward;
    template <class F> void Fields(F&& f) {
        OnlyAward_RecvData::Fields(f), f("rankInfo", rankInfo), f("rankLevelAward", rankLevelAward);
    }
};

struct getRankAward_SendData : Account_SendData {
    int levelId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("levelId", levelId); }
};

struct RecordRankDamage_SendData : Account_SendData {
    int ballNum = 0;
    std::int64_t damage = 0;
    int level = 0; ///< the round
    fightRecord_RecvData fightRecord;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("ballNum", ballNum), f("damage", damage), f("level", level),
            f("fightRecord", fightRecord);
    }
};

} // namespace Morvell::ServerHelper
