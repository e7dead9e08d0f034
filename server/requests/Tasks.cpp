// Tasks. The game counts; the server remembers what was reached and gives each award once.

#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/TaskRecords.h"
#include "server/requests/AllRequests.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
enum TaskState { Doing, Completed, Received };

constexpr std::size_t MostCounters = 1000;

struct TaskBook {
    static constexpr Kept As{"tasks"};
    std::vector<Task_WebData> Tasks;
    std::vector<Task_WebInfo> Counters;
    int WonChapter = 0; ///< the highest index: the last chapter opens no further one that would tell
    template <class F> void Fields(F&& f) { f("tasks", Tasks), f("counters", Counters), f("wonChapter", WonChapter); }
};

/// Progress only grows, and uploads may overtake each other. Below its target no task is completed.
Empty_RecvData UpdateTasks(Visit& visit, const Task_SendData& send) {
    std::vector<Task_WebData>& tasks = visit.Mine<TaskBook>().Tasks;
    for (Task_WebData task : send.tasks) {
        const TaskConfig* row = ConfigService::Get<TaskConfig>(task.configId);
        if (!row || (task.state != Doing && task.state != Completed) || task.progress < 0) continue;
        if (task.progress < row->Value) task.state = Doing;
        const auto known = std::ranges::find(tasks, task.configId, &Task_WebData::configId);
        if (known == tasks.end())
            tasks.push_back(task);
        else if (known->state != Received &&
                 std::tie(task.state, task.progress) > std::tie(known->state, known->progress))
            *known = task;
    }
    return {};
}

/// Counters only grow, too.
Empty_RecvData UploadCounters(Visit& visit, const Task_SendInfo& send) {
    std::vector<Task_WebInfo>& counters = visit.Mine<TaskBook>().Counters;
    for (const Task_WebInfo& counter : send.taskCollects) {
        const auto known = std::ranges::find_if(
            counters, [&](const Task_WebInfo& one) { return one.type == counter.type && one.code == counter.code; });
        if (known != counters.end()) {
            known->value = std::max(known->value, counter.value);
        } else {
            Require(counters.size() < MostCounters, "there are too many counters");
            counters.push_back(counter);
        }
    }
    return {};
}

/// Levels and chapters the server knows itself. It looks only when the award is asked for: the game reports a won
/// chapter's task before the end of its fight.
bool IsReached(Visit& visit, const TaskConfig& task, int progress) {
    if (task.Type == TaskType::PlayerLevel) progress = visit.Me.Level;
    if (task.Type == TaskType::PassChapter)
        progress = std::max(visit.Mine<TaskBook>().WonChapter, RowOf<ChapterConfig>(visit.Me.Chapter).Index - 1);
    return progress >= task.Value;
}

TaskAward_RecvData ReceiveTaskAward(Visit& visit, const TaskAward_SendData& send) {
    const TaskConfig& row = RowOf<TaskConfig>(send.taskConfigId);
    std::vector<Task_WebData>& tasks = visit.Mine<TaskBook>().Tasks;
    const auto task = std::ranges::find(tasks, row.Id, &Task_WebData::configId);
    Require(task != tasks.end() && task->state == Completed, "the task has no award now");
    Require(IsReached(visit, row, task->progress), "the task's target was not reached");
    task->state = Received;
    visit.GiveAward(row.Rewards);
    TaskAward_RecvData reply;
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    reply.taskConfigId = row.Id;
    reply.level = visit.Me.Level;
    return reply;
}

void ForgetDailyTasks(Visit& visit) {
    std::erase_if(visit.Mine<TaskBook>().Tasks, [](const Task_WebData& task) {
        const TaskConfig* row = ConfigService::Get<TaskConfig>(task.configId);
        return !row || row->Group == TaskGroup::Daily;
    });
}

void NoteWonChapter(Visit& visit, const FightEnd& fight, EndFight_RecvData&) {
    int& won = visit.Mine<TaskBook>().WonChapter;
    if (fight.IsWon) won = std::max(won, fight.Chapter.Index);
}
} // namespace

void AddTaskRequests(Requests& requests) {
    requests.Add("updateTask", UpdateTasks);
    requests.Add("uploadTaskCollect", UploadCounters);
    requests.Add("taskAward", ReceiveTaskAward);
    requests.On.NewDay.Add(ForgetDailyTasks);
    requests.On.FightEnded.Add(NoteWonChapter);
    requests.On.Login.Add([](Visit& visit, Login_RecvData& reply) {
        reply.tasks = visit.Mine<TaskBook>().Tasks;
        reply.taskCollects = visit.Mine<TaskBook>().Counters;
    });
}

} // namespace Morvell::Server
