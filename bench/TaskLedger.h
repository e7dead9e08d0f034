/*
 * Gathers, row by row, how far the player got in several tables of tasks and on which evening a
 * row first stood claimed. Note stores the day and walks the tables, reading live state from the
 * game's services; each walk passes its rows to Book, which merges them into one map that Text
 * prints. Call Note once an evening, because a second call counts every claimed row again.
 */
#pragma once
// Which rows of the tables of tasks the automatic player has finished and claimed, evening by evening.

#include "game/activities/jigsaw/FragmentCollectServices.h"
#include "game/activities/tasks/TaskService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/JigsawRows.h"
#include "game/config/rows/LotteryRows.h"
#include "game/config/rows/OfferRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/shop/pass/BattlePassServices.h"
#include "game/shop/slotmachine/SlotMachineServices.h"
#include "game/shop/wish/WishService.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <string>

namespace Morvell {

class TaskLedger {
public:
    /// He must still be logged in.
    void Note(int day) {
        // Set before the walks, since Book stamps it into FirstDay.
        _day = day;
        NoteTasks();
        NoteJigsaw();
        NoteSlotMachine();
        NoteWell();
        NotePass();
    }

    /// A line a row. What begins again is counted for each evening on which it stood claimed.
    std::string Text() const {
        std::string text;
        for (const auto& [name, row] : _rows) {
            text += fmt::format("{} {}: ", name.first, name.second);
            // FirstDay 0 means not claimed yet, so the days given to Note must start at 1.
            if (row.FirstDay > 0)
                text += fmt::format("claimed on day {}, {} evenings\n", row.FirstDay, row.Evenings);
            else
                text += fmt::format("NEVER CLAIMED, at best {} of {}\n", row.Best, row.Target);
        }
        return text;
    }

private:
    struct Row {
        int Target = 0, Best = 0, FirstDay = 0, Evenings = 0;
    };

    void Book(const char* table, int id, int target, int progress, bool isClaimed) {
        Row& row = _rows[{table, id}];
        row.Target = target;
        // Best only grows, so an evening on which a task is absent and booked with 0 does not
        // erase earlier progress.
        row.Best = std::max(row.Best, progress);
        // The count rises only on claimed evenings, and its old value 0 marks the first one:
        // claimed on days 3, 4 and 6 gives FirstDay 3 and Evenings 3.
        if (isClaimed && row.Evenings++ == 0) row.FirstDay = _day;
    }

    void NoteTasks() {
        for (const TaskConfig* row : ConfigService::GetAll<TaskConfig>()) {
            const auto& tasks = TaskService::Instance().GetTaskLstByType(row->Type);
            const auto task = std::ranges::find(tasks, row->Id, &TaskData::TaskID);
            const bool isOn = task != tasks.end();
            // isOn is tested before each dereference, as the iterator may be the end.
            Book("task", row->Id, row->Value, isOn ? (*task)->Value : 0, isOn && (*task)->State == TaskState::Received);
        }
    }

    void NoteJigsaw() {
        const FragmentCollectServices& jigsaw = FragmentCollectServices::Instance();
        // Books every configured row with nothing done, so that the report lists it even while the
        // activity is closed. This cannot lower Best or Evenings.
        for (const JigsawTaskConfig* row : ConfigService::GetAll<JigsawTaskConfig>())
            Book("jigsaw", row->Id, row->Num, 0, false);
        if (!jigsaw.IsOpen()) return;
        // Same table name as above: a task whose configId equals a row's Id updates that entry,
        // and its Target becomes task.num.
        for (const SpringFestivalTask_WebInfo& task : jigsaw.SpringFestival->process)
            Book("jigsaw", task.configId, task.num, jigsaw.LitCount(),
                 task.state == static_cast<int>(TaskState::Received));
    }

    void NoteSlotMachine() {
        const SlotMachineServices& machine = SlotMachineServices::Instance();
        for (const RaffleConfig* row : ConfigService::GetAll<RaffleConfig>()) {
            // Matched by the config row itself, not by its Id.
            const auto gift = std::ranges::find(machine.RaffleInfos, row, &RaffleInfo::Config);
            Book("slot machine", row->Id, row->RaffleTime, machine.RaffleCount,
                 gift != machine.RaffleInfos.end() && gift->State == 1);
        }
    }

    /// The well's window does not show its boxes.
    void NoteWell() {
        const int wishes = WishService::Instance().GetWishTotalCount();
        // Reaching counts as claimed here: with WishTime 10, 12 wishes book the row as claimed.
        for (const WishTaskConfig* row : ConfigService::GetAll<WishTaskConfig>())
            Book("well (reached)", row->Id, row->WishTime, wishes, wishes >= row->WishTime);
    }

    /// The bank's steps are only for who has bought the pass: reaching them is all that he can do.
    void NotePass() {
        const BattlePassServices& pass = BattlePassServices::Instance();
        for (const WarLevelConfig* row : ConfigService::GetAll<WarLevelConfig>()) {
            // Rows past LastShowCount are the bank's steps. In both cases the Id is also the level
            // to reach, hence the target.
            if (row->Id > pass.LastShowCount)
                Book("bank (reached)", row->Id, row->Id, pass.CurBPLevel, pass.CurBPLevel >= row->Id);
            else
                Book("pass", row->Id, row->Id, pass.CurBPLevel,
                     pass.CheckCanReceive(row->Id, BPAwardType::Common) == BattlePassServices::Claimed);
        }
    }

    // Sorted by table name, then id, which is the order of the lines in Text.
    std::map<std::pair<std::string, int>, Row> _rows;
    int _day = 0;
};

} // namespace Morvell
