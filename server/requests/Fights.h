#pragma once
// The fight that a player is in, and how a side mode takes part in its start and its end (SideFights.cpp):
//
//     constexpr SideMode TowerMode{.Start = EnterFloor, .Drops = DropsOfFloor, .End = LeaveFloor};
//     requests.On.SideModes[ActivityType::Pagoda] = &TowerMode;

#include "game/config/rows/DropRows.h"
#include "game/net/records/ActivityFightRecords.h"
#include "server/core/Visit.h"

namespace Morvell::Server {

/// There is one at a time: a new one ends the one before.
struct RunningFight {
    static constexpr Kept As{"fight"};
    int Chapter = 0; ///< 0: there is no fight. In a side mode, the chapter that sets the difficulty
    std::int64_t Id = 0, LastId = 0;
    bool HasFought = false;   ///< a chapter was fought to its end
    bool HasAdRevival = true; ///< it still has its free revival

    int Activity = 0;       ///< the side mode; 0: a chapter of the map
    std::int64_t Day = 0;   ///< Visit::Today() at its start
    int Stage = 0;          ///< the mode's own: a floor, a season
    bool CanResume = false; ///< the game gives that up at midnight, and may still report the end

    template <class F> void Fields(F&& f) {
        f("chapter", Chapter), f("id", Id), f("lastId", LastId), f("hasFought", HasFought),
            f("hasAdRevival", HasAdRevival), f("activity", Activity), f("day", Day), f("stage", Stage),
            f("canResume", CanResume);
    }
};

/// Why a report is not believed.
enum ReportFault { NoFight = 1, Impossible = 2 };

/// What any side mode may report.
struct SideReport : ServerHelper::EndActivityDataBase {
    int maxLevel = 0, trialLevel = 0;
    double damage = 0;
    /// The damage as lists keep it.
    std::int64_t Score() const { return static_cast<std::int64_t>(std::min(damage, 1e15)); }
    template <class F> void Fields(F&& f) {
        EndActivityDataBase::Fields(f), f("maxLevel", maxLevel), f("trialLevel", trialLevel), f("damage", damage);
    }
};

/// All but `Drops` may be left out.
struct SideMode {
    /// A new fight, not a resumed one; it may refuse. `Chapter` is the player's highest unless it says otherwise.
    void (*Start)(Visit& visit, RunningFight& fight, const std::string& activityInfo) = nullptr;
    /// The row that the game drops by: `DropsIn<Row>`, or that of another chapter.
    PetDropRow (*Drops)(const RunningFight& fight) = nullptr;
    /// The report was believed and its drops are given. What this gives is among the reply's totals.
    void (*End)(Visit& visit, const RunningFight& fight, const SideReport& report,
                ServerHelper::EndChallengeDay_RecvData& reply) = nullptr;
    /// The item that lets him in when the day's tries are used up.
    int (*Ticket)(Visit& visit) = nullptr;
};

/// For `SideMode::Drops`: the row of the fight's chapter.
template <class Row> PetDropRow DropsIn(const RunningFight& fight) {
    if constexpr (std::derived_from<Row, PetDropRow>) return RowOf<Row>(fight.Chapter);
    else return {RowOf<Row>(fight.Chapter)};
}

/// Takes a try or else a ticket, and the energy; refuses an activity that is locked or closed. Gives the tries used.
int UseTry(Visit& visit, ActivityType activity);
/// Whether his level and chapter have unlocked the activity.
bool HasUnlocked(const Visit& visit, ActivityType activity);
/// The same for a row of FunctionConfig.
bool HasUnlocked(const Visit& visit, int functionId);

/// Fights.cpp: the index of his highest open chapter; `Player::Chapter` is its id.
int HighestChapter(const Visit& visit);
/// Fights.cpp: whether a chapter fight brings the lotteries' tickets and coins, also when it was lost: he has come past
/// half of its levels, and it is one of his last two chapters, so that nobody has to play the first one again for them.
bool BringsTickets(const Visit& visit, const FightEnd& fight);
/// FightDrops.cpp: whether a fight can have dropped what its report names.
bool CanHaveDropped(const ServerHelper::EndFightDataBase& report, const PetDropRow& drops);
/// Fights.cpp: gives that, and the turntable's prize of this chapter.
void GiveDrops(Visit& visit, const ServerHelper::EndFightDataBase& report, const ChapterConfig& chapter,
               int turntablePerCent = 100);

} // namespace Morvell::Server
