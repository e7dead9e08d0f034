#pragma once
// What happens to a player and concerns more than one feature. A feature adds its functions where it adds its requests:
//
//     requests.On.NewDay.Add(SettleRankedSeasons);
//     requests.On.Snapshot([](Visit& visit, auto& reply) { reply.monthCardItem = MonthCards(visit); });
//
// They run within the request, in the order of AllRequests.h: when one refuses, nothing has happened.

#include "game/config/Enums.h"

#include <map>
#include <vector>

namespace Morvell {
struct ChapterConfig;
struct ShopId;
} // namespace Morvell

namespace Morvell::ServerHelper {
struct AcrossDay__RecvData;
struct EndFight_RecvData;
struct Login_RecvData;
} // namespace Morvell::ServerHelper

namespace Morvell::Server {

class Visit;
struct Amount;
struct SideMode;

template <class... Args> class Hook {
public:
    void Add(void (*function)(Visit&, Args...)) { _functions.push_back(function); }
    void operator()(Visit& visit, Args... args) const {
        for (const auto function : _functions) function(visit, args...);
    }

private:
    std::vector<void (*)(Visit&, Args...)> _functions;
};

/// A chapter fight whose report was believed.
struct FightEnd {
    const ChapterConfig& Chapter;
    bool IsWon;
    int Level; ///< that was reached
};

struct Hooks {
    Hook<> NewDay;    ///< before his first request of another day, whose records have begun or come back by themselves
    Hook<int> ClockWasBehind; ///< by so many days, until now: what was bought for a time has not run out
    Hook<> EachVisit; ///< before each request: what time has brought
    Hook<> AfterVisit; ///< after each request that was done
    Hook<ServerHelper::Login_RecvData&> Login;
    Hook<ServerHelper::AcrossDay__RecvData&> AcrossDay;
    Hook<const FightEnd&, ServerHelper::EndFight_RecvData&> FightEnded; ///< what it gives is among the reply's totals
    Hook<const ShopId&> Paid;                                           ///< an order of this product is delivered
    Hook<> Deleted; ///< for what a feature keeps outside his records, which go by themselves
    /// Who keeps the kinds of things that Player has no place for.
    std::map<ItemType, void (*)(Visit&, const Amount&)> Give;
    /// What the modes of the activity hall add to their fights (server/requests/Fights.h).
    std::map<ActivityType, const SideMode*> SideModes;

    /// For what the replies to "login" and "acrossDay" both have: the DayState, and the savings pot.
    template <class Fill> void Snapshot(Fill fill) {
        Login.Add(fill);
        AcrossDay.Add(fill);
    }
};

} // namespace Morvell::Server
