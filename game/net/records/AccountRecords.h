#pragma once
// Records of the login snapshot and of the day change that the account keeps as the server sent them.

#include <cstdint>
#include <string>
#include <vector>

namespace Morvell {

/// A reward box of the chapter map; `state`: claimed.
struct ChapterAward {
    int awardId = 0;
    bool state = false;
    template <class F> void Fields(F&& f) { f("awardId", awardId), f("state", state); }
};

/// How often an activity was played and until when it is open.
struct ActivityInfo {
    int configId = 0;
    int count = 0;
    int leftBuyCount = 0;
    std::int64_t startTime = 0;
    std::int64_t endTime = 0;
    template <class F> void Fields(F&& f) {
        f("configId", configId), f("count", count), f("leftBuyCount", leftBuyCount), f("startTime", startTime),
            f("endTime", endTime);
    }
};

struct MorvellUserData {
    std::int64_t UserId = 0;
    template <class F> void Fields(F&& f) { f("UserId", UserId); }
};

/// One of the daily challenges on offer, with the buffs that come with it.
struct SelectChallengeMeg_Wed {
    int configId = 0;
    std::vector<int> bufferIds;
    template <class F> void Fields(F&& f) { f("configId", configId), f("bufferIds", bufferIds); }
};

/// The daily challenge; `configId` is the chosen one, 0 while none is chosen.
struct ChallengeMeg_Web {
    int configId = 0;
    int maxLevel = 0;
    int baseChapterId = 0;
    std::vector<int> challengeAward;
    std::vector<SelectChallengeMeg_Wed> bufferPS;
    template <class F> void Fields(F&& f) {
        f("configId", configId), f("maxLevel", maxLevel), f("baseChapterId", baseChapterId),
            f("challengeAward", challengeAward), f("bufferPS", bufferPS);
    }
};

/// The ranked season: own grade and whether its award was fetched (0: not yet).
struct RankInfo_Web {
    int awardState = 0;
    int rankSeason = 0;
    int levelId = 0;
    template <class F> void Fields(F&& f) {
        f("awardState", awardState), f("rankSeason", rankSeason), f("levelId", levelId);
    }
};

/// A player in the ranked season's room; `ord` is his place.
struct RankRoomRole_WebData {
    std::string head;
    std::string nick;
    std::int64_t playerId = 0;
    std::int64_t score = 0;
    int ord = 0;
    template <class F> void Fields(F&& f) {
        f("head", head), f("nick", nick), f("playerId", playerId), f("score", score), f("ord", ord);
    }
};

/// The ranked season's room, its players in the order of their places.
struct RankRoomMeg_WebData {
    int groupId = 0;
    int groupRank = 0;
    int lastRank = 0;
    int levelId = 0;
    int lastLevelId = 0;
    std::int64_t damage = 0;
    std::vector<RankRoomRole_WebData> groupInfos;
    std::int64_t seasonStartTime = 0;
    std::int64_t seasonEndTime = 0;
    int seasonShowId = 0;
    template <class F> void Fields(F&& f) {
        f("groupId", groupId), f("groupRank", groupRank), f("lastRank", lastRank), f("levelId", levelId),
            f("lastLevelId", lastLevelId), f("damage", damage), f("groupInfos", groupInfos),
            f("seasonStartTime", seasonStartTime), f("seasonEndTime", seasonEndTime), f("seasonShowId", seasonShowId);
    }
};

/// The award for reaching a grade; `state` 1: to be fetched, 2: fetched.
struct RankGradeAwardInfo {
    int levelId = 0;
    int state = 0;
    template <class F> void Fields(F&& f) { f("levelId", levelId), f("state", state); }
};

/// How often an offer of the tower's shop was bought.
struct PagodaShopMeg {
    int trialShopItemId = 0;
    int buyCount = 0;
    template <class F> void Fields(F&& f) { f("trialShopItemId", trialShopItemId), f("buyCount", buyCount); }
};

/// How often a share is still rewarded.
struct ShareMeg {
    int configId = 0;
    int count = 0;
    template <class F> void Fields(F&& f) { f("configId", configId), f("count", count); }
};

} // namespace Morvell
