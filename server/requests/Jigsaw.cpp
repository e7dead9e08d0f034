// The jigsaw: chapter battles drop its pieces, each piece lights a part of the picture, lit parts earn rewards.

#include "game/config/rows/FarmRows.h"
#include "game/config/rows/JigsawRows.h"
#include "game/net/records/DailyRecords.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/TaskState.h"
#include "server/core/Calendar.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"
#include "server/requests/Slots.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// Lit holds the numbers of parts, from 0 to MaxPosition - 1 and without repeats, so its size is
// the progress. Claimed holds task ids. Dropped counts for the whole period, next to the daily
// count in JigsawToday.
struct JigsawBoard {
    static constexpr Kept As{"jigsaw"};
    int Period = 0;
    std::vector<int> Lit, Claimed;
    int Dropped = 0;
    template <class F> void Fields(F&& f) {
        f("period", Period), f("lit", Lit), f("claimed", Claimed), f("dropped", Dropped);
    }
};

struct JigsawToday {
    static constexpr Kept As{"jigsaw", Kept::Today};
    int Dropped = 0;
    template <class F> void Fields(F&& f) { f("dropped", Dropped); }
};

// Kept apart from the board, which belongs to one period, so that the record outlasts it.
struct JigsawBest {
    static constexpr Kept As{"jigsawBest"};
    int Lit = 0;
    template <class F> void Fields(F&& f) { f("lit", Lit); }
};

// Row and Board are set up without a look at whether the jigsaw is on, so each request must test
// Time.IsOpen before it relies on them.
struct JigsawRun {
    explicit JigsawRun(Visit& visit)
        : Time(PeriodOf(visit, CalendarEvent::Jigsaw)), Row(RowInTurn<JigsawConfig>(Time)),
          Board(MineIn<JigsawBoard>(visit, Time)) {}
    int LitCount() const { return static_cast<int>(Board.Lit.size()); }

    // Time must stay the first member: members are initialised in the order of their declaration,
    // and both Row and Board are made from it.
    const Period Time;
    const JigsawConfig& Row;
    // As a reference it can still be changed through a const JigsawRun, which is how the handlers
    // write to it.
    JigsawBoard& Board;
};

SpringFestival_WebInfo ShowJigsaw(Visit& visit) {
    const JigsawRun run(visit);
    if (!run.Time.IsOpen) return {.configId = -1};
    // The game takes it for open only after its begin, and asks in the day's first second.
    SpringFestival_WebInfo info{run.Row.Id, run.Time.Begin - 1, run.Time.End, run.Board.Lit, {}};
    for (const JigsawTaskConfig* task : ConfigService::GetAll<JigsawTaskConfig>()) {
        if (task->JigsawId != run.Row.Id) continue;
        // Claimed is tested first, because a claimed task still has enough parts lit and would
        // otherwise show as Completed again.
        const TaskState state = Has(run.Board.Claimed, task->Id) ? TaskState::Received
                                : run.LitCount() >= task->Num    ? TaskState::Completed
                                                                 : TaskState::Doing;
        info.process.push_back(
            {task->Id, task->Num, {{.itemInfo = ResolveAwardLst(task->Award)}}, static_cast<int>(state)});
    }
    return info;
}

/// Each level that was reached may drop one, while the picture still needs pieces.
void DropJigsawPieces(Visit& visit, const FightEnd& fight, EndFight_RecvData&) {
    const JigsawRun run(visit);
    if (!run.Time.IsOpen) return;
    int& today = visit.Mine<JigsawToday>().Dropped;
    // IsWon adds 1 when true: with Level 5, a lost fight tries levels 1 to 4 and a won one 1 to 5.
    for (int level = 1; level < fight.Level + fight.IsWon; ++level) {
        // Pieces in the bag count like lit parts. For a picture of 9, 6 lit and 3 in the bag are
        // enough. It is worked out for each level because a drop changes the bag.
        const bool isNeeded = run.LitCount() + visit.Count(run.Row.JigsawItemId) < run.Row.MaxPosition;
        // Within one fight these limits cannot open up again, so the loop ends here, while an
        // unlucky draw below just moves on to the next level.
        if (!isNeeded || today >= run.Row.DayMax || run.Board.Dropped >= run.Row.JigsawMax) return;
        // DropProbability is in per cent: at 25, a fraction of 0.20 brings a piece and 0.30 does
        // not.
        if (Engine::Random::Fraction() * 100 >= run.Row.DropProbability) continue;
        visit.Give({run.Row.JigsawItemId, 1});
        ++today, ++run.Board.Dropped;
    }
}

lightJigsaw_RecvData LightJigsawPart(Visit& visit, const lightJigsaw_SendData& send) {
    const JigsawRun run(visit);
    Require(run.Time.IsOpen && run.Row.Id == send.configId, "this jigsaw is not on");
    // The part is drawn from the dark ones with equal weight, so a piece never falls on a part
    // that is already lit. The player does not choose it.
    std::vector<int> dark;
    for (int part = 0; part < run.Row.MaxPosition; ++part)
        if (!Has(run.Board.Lit, part)) dark.push_back(part);
    Require(!dark.empty(), "the picture is whole");
    // Paid after the check above, so that a whole picture costs no piece.
    visit.Pay({run.Row.JigsawItemId, 1});
    run.Board.Lit.push_back(Draw(dark, [](int) { return 1; }));
    int& best = visit.Mine<JigsawBest>().Lit;
    // A new board starts with fewer lit parts, and the maximum keeps it from lowering the record.
    best = std::max(best, run.LitCount());
    return {visit.Totals(), run.Board.Lit.back()};
}

receiveSpringFestival_RecvData ReceiveJigsawAward(Visit& visit, const receiveSpringFestival_SendData& send) {
    const JigsawRun run(visit);
    const JigsawTaskConfig& task = RowOf<JigsawTaskConfig>(send.configId);
    Require(run.Time.IsOpen && task.JigsawId == run.Row.Id, "this jigsaw is not on");
    Require(run.LitCount() >= task.Num && !Has(run.Board.Claimed, task.Id), "the jigsaw has no such award now");
    // An award with several entries goes in as the second argument, where HolidaySlots puts its
    // Awards_Op, and a single one as the first.
    GiveSlots(visit, task.Award.size() > 1 ? SlotsOf({}, task.Award) : SlotsOf(task.Award, {}), {send.selects});
    run.Board.Claimed.push_back(task.Id);
    return {visit.Totals()};
}
} // namespace

// Reads the record and not the current board, so the number does not fall when a new jigsaw
// begins.
int MostJigsawParts(Visit& visit) { return visit.Mine<JigsawBest>().Lit; }

void AddJigsawRequests(Requests& requests) {
    requests.Add("lightJigsaw", LightJigsawPart);
    requests.Add("receiveSpringFestival", ReceiveJigsawAward);
    requests.On.FightEnded.Add(DropJigsawPieces);
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.jigsawInfo.springFestival = ShowJigsaw(visit); });
}

} // namespace Morvell::Server
