#pragma once
// How the battles of the side modes end: what each adds to the report, and the server's answers.

#include "game/net/records/ArenaRecords.h"
#include "game/net/records/FightRecords.h"

namespace Morvell::ServerHelper {

struct EndActivity_DailyChallenge : EndActivityDataBase {
    int maxLevel = 0;
    template <class F> void Fields(F&& f) { EndActivityDataBase::Fields(f), f("maxLevel", maxLevel); }
};

struct EndActivity_Pagoda : EndActivityDataBase {
    int trialLevel = 0;
    template <class F> void Fields(F&& f) { EndActivityDataBase::Fields(f), f("trialLevel", trialLevel); }
};

struct EndActivity_Rank : EndActivityDataBase {
    double damage = 0;
    template <class F> void Fields(F&& f) { EndActivityDataBase::Fields(f), f("damage", damage); }
};
/// That of the element arena.
using EndActivityData = EndActivity_Rank;

/// `flag` false: the server refused the result, `code` says why.
struct EndChallengeDay_RecvData : OnlyAward_RecvData {
    int level = 0;
    int leftCount = 0;
    std::vector<int> awardReceive;
    int challengeMaxLevel = 0;
    bool needRefresh = false;
    TrailTowerInfo trailTowerInfo;
    bool flag = false;
    int code = 0;
    int count = 0;
    template <class F> void Fields(F&& f) {
        OnlyAward_RecvData::Fields(f), f("level", level), f("leftCount", leftCount), f("awardReceive", awardReceive),
            f("challengeMaxLevel", challengeMaxLevel), f("needRefresh", needRefresh),
            f("trailTowerInfo", trailTowerInfo), f("flag", flag), f("code", code), f("count", count);
    }
};

/// Of a level that another player has made.
struct EndFight_Send : Account_SendData {
    std::int64_t editorId = 0;
    bool ifPass = false;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("editorId", editorId), f("ifPass", ifPass); }
};
using EndFight_Receive = OnlyAward_RecvData;

} // namespace Morvell::ServerHelper
