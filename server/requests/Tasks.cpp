// Tasks. The game counts; the server remembers what was reached, checks a claim against the task's row and against
// what it knows itself, and gives each award once.

#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/TaskRecords.h"
#include "game/net/records/TaskState.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Carnival.h"
#include "server/requests/Features.h"
#include "server/requests/Fights.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// Progress comes in by upload, is stored by group and is paid out by claim. TasksOf finds the list
// for a group in one of three records: the day's, the carnival's or the general one. UpdateTasks
// can store a task as Doing or Completed, and PayTask alone makes it Received, after asking
// IsTaskOffered and BelievedProgress. That state is also the record of what was claimed:
// ClaimedTasks, the glory sum and the unlocking of follow-up tasks are all worked out from it.
struct TaskBook {
    static constexpr Kept As{"tasks"};
    std::vector<Task_WebData> Tasks;
    std::vector<Task_WebInfo> Counters;
    int WonChapter = 0; ///< the highest index: the last chapter opens no further one that would tell
    template <class F> void Fields(F&& f) { f("tasks", Tasks), f("counters", Counters), f("wonChapter", WonChapter); }
};

struct CarnivalTaskBook {
    static constexpr Kept As{"carnivalTasks"};
    int Period = 0;
    std::vector<Task_WebData> Tasks;
    std::vector<Task_WebInfo> Counters;
    template <class F> void Fields(F&& f) { f("period", Period), f("tasks", Tasks), f("counters", Counters); }
};

struct TasksToday {
    static constexpr Kept As{"tasks", Kept::Today};
    bool HasGameHeard = false; ///< of this day: until then it uploads another day's progress
    std::vector<Task_WebData> Tasks;
    template <class F> void Fields(F&& f) { f("hasGameHeard", HasGameHeard), f("tasks", Tasks); }
};

bool IsIn(const Task_WebData& task, TaskState state) { return task.state == static_cast<int>(state); }

// MineIn gets the carnival's time, so the book belongs to that carnival and not to an earlier one.
CarnivalTaskBook& CarnivalBook(Visit& visit) { return MineIn<CarnivalTaskBook>(visit, Carnival(visit).Time); }

// Groups other than Daily and Carnival share the list of TaskBook, so whoever needs a single group
// has to filter by the row, as ClaimedTasks does.
std::vector<Task_WebData>& TasksOf(Visit& visit, TaskGroup group) {
    if (group == TaskGroup::Daily) return visit.Mine<TasksToday>().Tasks;
    return group == TaskGroup::Carnival ? CarnivalBook(visit).Tasks : visit.Mine<TaskBook>().Tasks;
}

std::vector<int> ClaimedTasks(Visit& visit, TaskGroup group) {
    std::vector<int> ids;
    // A stored task whose row no longer exists is passed over, so callers may look up each
    // returned id without a further check.
    for (const Task_WebData& task : TasksOf(visit, group))
        if (const TaskConfig* row = ConfigService::Get<TaskConfig>(task.configId))
            if (row->Group == group && IsIn(task, TaskState::Received)) ids.push_back(row->Id);
    return ids;
}

// The day of creation counts as the first: an account made on the 1st at 15:00 has until the 8th
// begins.
std::int64_t SevenDaysEnd(Visit& visit) { return visit.Clock.DayBegin(visit.Me.CreateTime) + 7 * Clock::Day; }

// --- uploads ---

/// Before its first day is counted, the game has not heard of a carnival and uploads the last one's progress.
bool TakesProgress(Visit& visit, TaskGroup group) {
    // The snapshot sets this flag and a new day clears it, so daily progress is dropped between
    // the change of day and the next snapshot.
    if (group == TaskGroup::Daily) return visit.Mine<TasksToday>().HasGameHeard;
    return group != TaskGroup::Carnival || (Carnival(visit).Time.IsOpen && CarnivalDays(visit) > 0);
}

/// Progress only grows, and uploads may overtake each other. Below its target no task is completed.
Empty_RecvData UpdateTasks(Visit& visit, const Task_SendData& send) {
    // A copy, because its state may be lowered below before it is stored.
    for (Task_WebData task : send.tasks) {
        const TaskConfig* row = ConfigService::Get<TaskConfig>(task.configId);
        // A task that does not fit is skipped and not refused, so the rest of the upload still
        // counts.
        if (!row || !TakesProgress(visit, row->Group) || task.progress < 0) continue;
        // An upload cannot mark a task as Received, which would count as a claim without an award.
        if (!IsIn(task, TaskState::Doing) && !IsIn(task, TaskState::Completed)) continue;
        // With a target of 10, a task sent as Completed with progress 7 is stored as Doing.
        if (task.progress < row->Value) task.state = static_cast<int>(TaskState::Doing);
        std::vector<Task_WebData>& tasks = TasksOf(visit, row->Group);
        // A known task is replaced only by a greater pair of state and progress, with the state
        // compared first. After Doing with 7, a late Doing with 5 changes nothing. This relies on
        // the numbers of TaskState rising from Doing through Completed to Received; otherwise a
        // late upload could undo a claim.
        const auto known = std::ranges::find(tasks, task.configId, &Task_WebData::configId);
        if (known == tasks.end())
            tasks.push_back(task);
        else if (std::tie(task.state, task.progress) > std::tie(known->state, known->progress))
            *known = task;
    }
    return {};
}

/// Counters only grow, too.
void RaiseCounters(std::vector<Task_WebInfo>& counters, const std::vector<Task_WebInfo>& reached) {
    constexpr std::size_t mostCounters = 1000;
    for (const Task_WebInfo& counter : reached) {
        // Type and code together make the key, so one type can have several counters.
        const auto known = std::ranges::find_if(
            counters, [&](const Task_WebInfo& one) { return one.type == counter.type && one.code == counter.code; });
        if (known != counters.end()) {
            known->value = std::max(known->value, counter.value);
        } else {
            // The limit concerns new counters; those already known go on rising when the list is
            // full.
            Require(counters.size() < mostCounters, "there are too many counters");
            counters.push_back(counter);
        }
    }
}

Empty_RecvData UploadCounters(Visit& visit, const Task_SendInfo& send) {
    RaiseCounters(visit.Mine<TaskBook>().Counters, send.taskCollects);
    return {};
}

Empty_RecvData UploadCarnivalCounters(Visit& visit, const Task_SendInfo& send) {
    // Counters that come at the wrong time are dropped with a normal reply, so the game sees no
    // error.
    if (TakesProgress(visit, TaskGroup::Carnival) && Carnival(visit).CountsTasks)
        RaiseCounters(CarnivalBook(visit).Counters, send.taskCollects);
    return {};
}

// --- claims ---

int GloryOfTasks(Visit& visit) {
    // The sum is worked out anew from the rewards of claimed Week tasks: two that brought 10 and
    // 20 glory make 30. No separate total has to be kept in step.
    int glory = 0;
    for (const int id : ClaimedTasks(visit, TaskGroup::Week))
        for (const Amount& thing : ThingsOfAward(RowOf<TaskConfig>(id).Rewards))
            if (thing.Id == static_cast<int>(GoodsId::Glory)) glory += static_cast<int>(thing.Count);
    return glory;
}

/// The most that a task's progress can be; the game's word where the server has not seen it itself. It looks only
/// when the award is asked for: the game reports a won chapter's task before the end of its fight.
int BelievedProgress(Visit& visit, const TaskConfig& task, int reported) {
    switch (task.Type) {
    case TaskType::PlayerLevel:
        return visit.Me.Level;
    case TaskType::PassChapter:
        // The highest chapter is open but not yet won, hence the 1 less. The greater of the two
        // values counts, so a win recorded in WonChapter is enough by itself.
        return std::max(visit.Mine<TaskBook>().WonChapter, HighestChapter(visit) - 1);
    case TaskType::DailyLogin:
        // A carnival counts its own days, other groups the player's login days.
        return task.Group == TaskGroup::Carnival ? CarnivalDays(visit) : visit.Me.LoginDays;
    case TaskType::GetNormalTalent:
        return TalentsLearned(visit, TalentType::Normal);
    case TaskType::GetHighTalent:
        return TalentsLearned(visit, TalentType::Advanced);
    case TaskType::GetHonorValue:
        return GloryOfTasks(visit);
    case TaskType::FinishDailyTask:
        // Counts the daily tasks whose award was taken. The task being claimed is still Completed
        // at this moment, so it does not count itself.
        return task.Group == TaskGroup::Daily ? static_cast<int>(ClaimedTasks(visit, task.Group).size()) : reported;
    default:
        return reported;
    }
}

bool IsTaskOffered(Visit& visit, const TaskConfig& task) {
    // A task that some row names as its ChildID waits until that row's award was taken. If several
    // rows name it, all of them must be claimed; if none does, it is free at once.
    for (const TaskConfig* parent : ConfigService::GetAll<TaskConfig>())
        if (parent->ChildID == task.Id && !Has(ClaimedTasks(visit, parent->Group), parent->Id)) return false;
    // Label is the login day from which a Week task is open: label 3 needs at least 3 login days,
    // and the seven days must not be over.
    if (task.Group == TaskGroup::Week) return visit.Today() < SevenDaysEnd(visit) && visit.Me.LoginDays >= task.Label;
    if (task.Group != TaskGroup::Carnival) return true;
    const Carnival carnival(visit);
    return carnival.Time.IsOpen && carnival.Row.TaskLabel == task.Label;
}

void PayTask(Visit& visit, int taskId, bool isOfCarnival) {
    const TaskConfig& row = RowOf<TaskConfig>(taskId);
    // The flag keeps the two claim requests apart, so that a carnival task cannot be claimed
    // through the ordinary one or the other way round.
    Require((row.Group == TaskGroup::Carnival) == isOfCarnival && IsTaskOffered(visit, row), "he has no such task now");
    std::vector<Task_WebData>& tasks = TasksOf(visit, row.Group);
    const auto task = std::ranges::find(tasks, row.Id, &Task_WebData::configId);
    // Also stops a second claim, since the task is Received after the first.
    Require(task != tasks.end() && IsIn(*task, TaskState::Completed), "the task has no award now");
    // Completed was the game's report. For types that the server can count itself, its own number
    // decides here.
    Require(BelievedProgress(visit, row, task->progress) >= row.Value, "the task's target was not reached");
    // This must come before GloryOfTasks below, which counts Received tasks and would otherwise
    // miss this one's glory.
    task->state = static_cast<int>(TaskState::Received);
    visit.GiveAward(row.Rewards);
    // Glory cannot be earned a second time: it must not depend on an upload that may never come.
    if (row.Group == TaskGroup::Week)
        RaiseCounters(visit.Mine<TaskBook>().Counters,
                      {{static_cast<int>(TaskType::GetHonorValue), 0, GloryOfTasks(visit)}});
}

TaskAward_RecvData ReceiveTaskAward(Visit& visit, const TaskAward_SendData& send) {
    PayTask(visit, send.taskConfigId, false);
    // Totals and level are read after PayTask, so they include what the award has changed.
    return {visit.Totals(), send.taskConfigId, visit.Me.Level};
}

CarnivalTaskAward_RecvData ReceiveCarnivalTaskAward(Visit& visit, const TaskAward_SendData& send) {
    PayTask(visit, send.taskConfigId, true);
    return {visit.Totals(), send.taskConfigId, ClaimedTasks(visit, TaskGroup::Carnival)};
}

// --- what tasks hear of ---

void NoteWonChapter(Visit& visit, const FightEnd& fight, EndFight_RecvData&) {
    int& won = visit.Mine<TaskBook>().WonChapter;
    // A lost fight changes nothing, and winning an earlier chapter again does not lower the mark:
    // after 5, a win in 3 leaves 5.
    if (fight.IsWon) won = std::max(won, fight.Chapter.Index);
}

void ShowTasks(Visit& visit, DayState& reply) {
    const auto show = [&](const std::vector<Task_WebData>& tasks) {
        // Stored tasks without a row are left out of the reply but stay in the record.
        for (const Task_WebData& task : tasks)
            if (ConfigService::Get<TaskConfig>(task.configId)) reply.tasks.push_back(task);
    };
    show(visit.Mine<TaskBook>().Tasks);
    show(visit.Mine<TasksToday>().Tasks);
    reply.taskCollects = visit.Mine<TaskBook>().Counters;
    // Without an open carnival the reply's carnival fields stay untouched, and its book is not
    // fetched.
    if (!Carnival(visit).Time.IsOpen) return;
    const CarnivalTaskBook& carnival = CarnivalBook(visit);
    show(carnival.Tasks);
    reply.carnivalCollectItems = carnival.Counters;
    reply.carnivalReceiveTaskId = ClaimedTasks(visit, TaskGroup::Carnival);
}
} // namespace

void AddTaskRequests(Requests& requests) {
    requests.Add("updateTask", UpdateTasks);
    requests.Add("uploadTaskCollect", UploadCounters);
    requests.Add("updateCarnivalTask", UploadCarnivalCounters);
    requests.Add("taskAward", ReceiveTaskAward);
    requests.Add("carnivalTask", ReceiveCarnivalTaskAward);
    requests.On.FightEnded.Add(NoteWonChapter);
    requests.On.NewDay.Add([](Visit& visit) { visit.Mine<TasksToday>().HasGameHeard = false; });
    requests.On.Snapshot([](Visit& visit, auto& reply) {
        ShowTasks(visit, reply);
        // The reply now carries this day's tasks, so daily uploads are taken from here on.
        visit.Mine<TasksToday>().HasGameHeard = true;
        reply.task7EndTime = SevenDaysEnd(visit);
    });
}

} // namespace Morvell::Server
