// How the progress of tasks reaches the server. An upload that has failed is sent again, with the newest values, as
// soon as the server answers anything else; a login of the same player keeps it, too.

#include "game/activities/tasks/TaskService.h"
#include "game/net/requests/TaskRequests.h"

#include <algorithm>

namespace Morvell {

void TaskService::AddChangedTaskData(const TaskData& taskData) {
    if (std::ranges::count(onChangTaskState, taskData.TaskID) == 0) onChangTaskState.push_back(taskData.TaskID);
}

TaskService::Unsent TaskService::TakeChanged() {
    Unsent changed{{}, MainTaskInfos.TakeChanged(), CarnivalTaskInfos.TakeChanged()};
    for (const int id : onChangTaskState)
        if (const auto task = allTaskData.find(id); task != allTaskData.end())
            changed.Tasks.push_back(task->second.OutWebData());
    onChangTaskState.clear();
    return changed;
}

void TaskService::Update() {
    const auto send = [](auto upload, const auto& entries, auto& failed) {
        if (entries.empty()) return;
        upload(entries, [entries, &failed](std::int64_t, const std::string&) {
            failed.insert(failed.end(), entries.begin(), entries.end());
        });
    };
    const Unsent changed = TakeChanged();
    send(ServerHelper::updateTaskState, changed.Tasks, _failed.Tasks);
    send(ServerHelper::UploadMianTaskCollect, changed.Main, _failed.Main);
    send(ServerHelper::UploadCarnivalTaskCollect, changed.Carnival, _failed.Carnival);
}

void TaskService::OnServerAnswered(const std::string& method) {
    // An upload whose reply cannot be read would otherwise send itself for ever.
    if (method != "updateTask" && method != "uploadTaskCollect" && method != "updateCarnivalTask") QueueFailed();
}

void TaskService::QueueFailed() {
    const Unsent failed = std::exchange(_failed, {});
    for (const Task_WebData& record : failed.Tasks)
        if (const auto task = allTaskData.find(record.configId); task != allTaskData.end())
            AddChangedTaskData(task->second);
    MainTaskInfos.MarkChanged(failed.Main);
    CarnivalTaskInfos.MarkChanged(failed.Carnival);
}

/// Into the tasks of a new login. All but the daily ones follow their counters.
void TaskService::TakeOver(const Unsent& unsent) {
    for (const Task_WebInfo& counter : unsent.Main) MainTaskInfos.Raise(counter);
    for (const Task_WebInfo& counter : unsent.Carnival) CarnivalTaskInfos.Raise(counter);
    for (const Task_WebData& record : unsent.Tasks)
        if (const auto task = allTaskData.find(record.configId); task != allTaskData.end())
            task->second.CheckMaxValue(task->second.GetTaskInfo().code, record.progress);
}

} // namespace Morvell
