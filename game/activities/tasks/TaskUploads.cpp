// How the progress of tasks reaches the server. After a failed upload all of it is sent again, as soon as the server
// answers anything else; a login of the same player keeps it, too.

#include "game/activities/tasks/TaskService.h"
#include "game/net/NetworkServices.h"
#include "game/net/requests/TaskRequests.h"

#include <algorithm>

namespace Morvell {

void TaskService::AddChangedTaskData(const TaskData& taskData) {
    if (std::ranges::count(onChangTaskState, taskData.TaskID) == 0) onChangTaskState.push_back(taskData.TaskID);
}

/// Of the tasks that run, only the daily ones: the others follow their counters.
void TaskService::MarkAllChanged() {
    for (const auto& [id, task] : allTaskData)
        if (task.State == TaskState::Completed || task.GetTaskGroup() == TaskGroup::Daily) AddChangedTaskData(task);
    MainTaskInfos.MarkAllChanged();
    CarnivalTaskInfos.MarkAllChanged();
}

TaskService::Progress TaskService::TakeChanged() {
    Progress changed{{}, MainTaskInfos.TakeChanged(), CarnivalTaskInfos.TakeChanged()};
    for (const int id : onChangTaskState)
        if (const auto task = allTaskData.find(id); task != allTaskData.end())
            changed.Tasks.push_back(task->second.OutWebData());
    onChangTaskState.clear();
    return changed;
}

void TaskService::Update() {
    // Behind the change of day, the old day's progress would count for the new one.
    if (NetworkServices::Instance().ContainsSigle("acrossDay")) return;
    const Progress changed = TakeChanged();
    const auto send = [this](auto request, const auto& progress) {
        if (!progress.empty()) request(progress, [this](const auto&...) { _hasUploadFailed = true; });
    };
    send(ServerHelper::updateTaskState, changed.Tasks);
    send(ServerHelper::UploadMianTaskCollect, changed.Main);
    send(ServerHelper::UploadCarnivalTaskCollect, changed.Carnival);
}

void TaskService::OnServerAnswered(const std::string& method) {
    // An upload whose reply cannot be read would otherwise send itself for ever.
    if (method != "updateTask" && method != "uploadTaskCollect" && method != "updateCarnivalTask") RepeatFailed();
}

void TaskService::RepeatFailed() {
    if (std::exchange(_hasUploadFailed, false)) MarkAllChanged();
}

/// Into the tasks of a new login or day.
void TaskService::TakeOver(const Progress& counted) {
    for (const Task_WebInfo& counter : counted.Main) MainTaskInfos.Raise(counter);
    for (const Task_WebInfo& counter : counted.Carnival) CarnivalTaskInfos.Raise(counter);
    for (const Task_WebData& record : counted.Tasks)
        if (const auto task = allTaskData.find(record.configId); task != allTaskData.end())
            task->second.CheckMaxValue(task->second.GetTaskInfo().code, record.progress);
}

} // namespace Morvell
