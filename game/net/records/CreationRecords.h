#pragma once
// Player-made levels. The end of a play is among the side fights' records.

#include "game/net/records/ActivityFightRecords.h"

namespace Morvell {

/// A published level.
struct LevelInfo {
    std::int64_t id = 0;
    int totalCount = 0; ///< plays
    std::int64_t likes = 0;
    std::string missionName, playerNick, playerHead;
    float passPercent = 0; ///< the share of plays that were won, 0 to 1
    std::string data;      ///< game/config/LevelText.h
    template <class F> void Fields(F&& f) {
        f("id", id), f("totalCount", totalCount), f("likes", likes), f("missionName", missionName),
            f("playerNick", playerNick), f("playerHead", playerHead), f("passPercent", passPercent), f("data", data);
    }
};

namespace ServerHelper {

using OnEnter_Send = Account_SendData;
struct OnEnter_Receive {
    int challengeCount = 0; ///< rewarded plays left today
    std::vector<LevelInfo> newMissions, selfMissions, likeMissions, goodMissions;
    template <class F> void Fields(F&& f) {
        f("challengeCount", challengeCount), f("newMissions", newMissions), f("selfMissions", selfMissions),
            f("likeMissions", likeMissions), f("goodMissions", goodMissions);
    }
};

struct Publish_Send : Account_SendData {
    std::string editorData, editorName;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("editorData", editorData), f("editorName", editorName);
    }
};
struct Publish_Receive {
    std::int64_t editorId = 0;
    std::vector<Item2> changeResources;
    template <class F> void Fields(F&& f) { f("editorId", editorId), f("changeResources", changeResources); }
};

struct GetEditor_Send : Account_SendData {
    std::int64_t editorId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("editorId", editorId); }
};
struct GetEditor_Receive {
    LevelInfo mission; ///< its id is 0 when there is no such level
    template <class F> void Fields(F&& f) { f("mission", mission); }
};
using DelEditor_SendData = GetEditor_Send;
using Like_Send = GetEditor_Send; ///< the reply is a bare boolean

using Recommend_Send = Account_SendData;
struct Recommend_Receive {
    std::vector<LevelInfo> missions;
    template <class F> void Fields(F&& f) { f("missions", missions); }
};

} // namespace ServerHelper
} // namespace Morvell
