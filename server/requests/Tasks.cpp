// Tasks. The game counts; the server remembers what was reached and gives each award once.

#include "game/config/rows/TaskRows.h"
#include "game/net/records/TaskRecords.h"
#include "server/requests/AllRequests.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
enum TaskState { Doing, Completed, Received };

/// Progress only grows, and uploads may overtake each other.
Empty_RecvData UpdateTasks(Visit& visit, const Task_SendData& send) {
    for (const Task_WebData& task : send.tasks) {
        if (!ConfigService::Get<TaskConfig>(task.configId) || (task.state != Doing && task.state != Completed))
            continue;
        auto known = std::ranges::find(visit.Me.Tasks, task.configId, &Task_WebData::configId);
        if (known == visit.Me.Tasks.end())
            visit.Me.Tasks.push_back(task);
        else if (known->state != Received &&
                 std::tie(task.state, task.progress) > std::tie(known->state, known->progress))
            *known = task;
    }
    return {};
}

/// Counters, too.
Empty_RecvData UploadCounters(Visit& visit, const Task_SendInfo& send) {
    for (const Task_WebInfo& counter : send.taskCollects) {
        const auto known = std::ranges::find_if(visit.Me.TaskCollects, [&](const Task_WebInfo& one) {
            return one.type == counter.type && one.code == counter.code;
        });
        if (known == visit.Me.TaskCollects.end())
            visit.Me.TaskCollects.push_back(counter);
        else
            known->value = std::max(known->value, counter.value);
    }
    return {};
}

TaskAward_RecvData ReceiveTaskAward(Visit& visit, const TaskAward_SendData& send) {
    const TaskConfig& row = RowOf<TaskConfig>(send.taskConfigId);
    const auto task = std::ranges::find(visit.Me.Tasks, row.Id, &Task_WebData::configId);
    Require(task != visit.Me.Tasks.end() && task->state == Completed, "the task has no award now");
    task->state = Received;
    visit.GiveAward(row.Rewards);
    TaskAward_RecvData reply;
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    reply.taskConfigId = row.Id;
    reply.level = visit.Me.Level;
    return reply;
}
} // namespace

void AddTaskRequests(Requests& requests) {
    requests.Add("updateTask", UpdateTasks);
    requests.Add("uploadTaskCollect", UploadCounters);
    requests.Add("taskAward", ReceiveTaskAward);
}

} // namespace Morvell::Server
