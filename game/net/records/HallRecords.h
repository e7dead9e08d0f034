/*
 * Describes the messages for side modes: choosing a difficulty, buying tries, starting a battle
 * and claiming a box. The requests extend the account ids with a configId or a type that picks the
 * mode or row. The replies do not build on the common award reply but list just the totals and
 * gains they need, so code written for that reply cannot take them as they are.
 */
#pragma once
// The activity hall: the start of a side mode's battle, extra tries, and the daily challenge.

#include "game/net/records/ItemRecords.h"

#include <string>

namespace Morvell::ServerHelper {

struct ChangeDifficult_SenData : Account_SendData {
    int type = 0;
    int cDayDifficult = 0;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("type", type), f("cDayDifficult", cDayDifficult);
    }
};

struct BuyChallengeTime_SendData : Account_SendData {
    int configId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("configId", configId); }
};

struct BuyChallengeTime_RecvData {
    std::vector<Item2> changeResources;
    int remainCount = 0;
    template <class F> void Fields(F&& f) { f("changeResources", changeResources), f("remainCount", remainCount); }
};

struct GetChallengeAward_SenData : Account_SendData {
    int configId = 0;
    int index = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("configId", configId), f("index", index); }
};

struct GetChallengeAward_RecvData {
    std::vector<Item2> changeResources;
    // What was gained, as amounts, beside the new totals above: a player with 500 of a thing who
    // gains 20 finds 520 in a changeResources entry, but 20 in an entry here.
    std::vector<Item2> dropItems;
    std::vector<Equip4> dropEquips;
    std::vector<int> awardReceive; ///< a BoxStateType for each box
    template <class F> void Fields(F&& f) {
        f("changeResources", changeResources), f("dropItems", dropItems), f("dropEquips", dropEquips),
            f("awardReceive", awardReceive);
    }
};

struct StartChallengeDay_SendData : Account_SendData {
    int configId = 0;
    bool isRestoreFight = false;
    // Being text, it lets each mode keep its own layout without a change to this record; whoever
    // reads it has to decode it separately.
    std::string activityInfo; ///< a record of the mode's own, as text
    std::int64_t fightId = 0;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("configId", configId), f("isRestoreFight", isRestoreFight),
            f("activityInfo", activityInfo), f("fightId", fightId);
    }
};

struct StartChallengeDay_RecvData {
    int configId = 0;
    int count = 0;         ///< tries used today
    int baseChapterId = 0; ///< the chapter that sets the difficulty
    std::vector<Item2> changeResources;
    std::vector<Item2> changeItems;
    // The request has a fightId of the same width, so the number given here can be sent back in a
    // later request without loss.
    std::int64_t fightId = 0;
    template <class F> void Fields(F&& f) {
        f("configId", configId), f("count", count), f("baseChapterId", baseChapterId),
            f("changeResources", changeResources), f("changeItems", changeItems), f("fightId", fightId);
    }
};

} // namespace Morvell::ServerHelper
