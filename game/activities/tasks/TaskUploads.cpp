// How the progress of tasks reaches the server. An upload that has failed is sent again, with the newest values, as
// soon as the server answers anything else; a login of the same player keeps it, too.

#include "game/activities/tasks/TaskService.h"
#include "game/net/NetworkServices.h"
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
    // Behind the change of day, the old day's progress would count for the new one.
    if (NetworkServices::Instance().ContainsSigle("acrossDay")) return;
    const Unsent changed = TakeChanged();
    const auto send = [&](auto request, auto kind) {
        if ((changed.*kind).empty()) return;
        const auto upload = std::make_shared<Upload>();
        upload->Progress.*kind = changed.*kind;
        _uploads.push_back(upload);
        request(
            changed.*kind, [upload] { upload->State = Upload::Arrived; },
            [upload](const auto&...) { upload->State = Upload::Failed; });
    };
    send(ServerHelper::updateTaskState, &Unsent::Tasks);
    send(ServerHelper::UploadMianTaskCollect, &Unsent::Main);
    send(ServerHelper::UploadCarnivalTaskCollect, &Unsent::Carnival);
}

void TaskService::OnServerAnswered(const std::string& method) {
    // An upload whose reply cannot be read would otherwise send itself for ever.
    if (method != "updateTask" && method != "uploadTaskCollect" && method != "updateCarnivalTask") QueueFailed();
}

void TaskService::QueueFailed() {
    for (const auto& upload : _uploads) {
        if (upload->State != Upload::Failed) continue;
        for (const Task_WebData& record : upload->Progress.Tasks)
            if (const auto task = allTaskData.find(record.configId); task != allTaskData.end())
                AddChangedTaskData(task->second);
        MainTaskInfos.MarkChanged(upload->Progress.Main);
        CarnivalTaskInfos.MarkChanged(upload->Progress.Carnival);
    }
    std::erase_if(_uploads, [](const auto& upload) { return upload->State != Upload::OnItsWay; });
}

/// What was on its way when the game went back to the login is dropped without an answer. Of the counters it is all:
/// the last that have arrived may still be missing in the reply to a change of day.
TaskService::Unsent TaskService::TakeUnsent() {
    for (const auto& upload : _uploads)
        if (upload->State == Upload::OnItsWay) upload->State = Upload::Failed;
    QueueFailed();
    MainTaskInfos.MarkAllChanged();
    CarnivalTaskInfos.MarkAllChanged();
    return TakeChanged();
}

/// Into the tasks of a new login or day. All but the daily ones follow their counters.
void TaskService::TakeOver(const Unsent& unsent) {
    for (const Task_WebInfo& counter : unsent.Main) MainTaskInfos.Raise(counter);
    for (const Task_WebInfo& counter : unsent.Carnival) CarnivalTaskInfos.Raise(counter);
    for (const Task_WebData& record : unsent.Tasks)
        if (const auto task = allTaskData.find(record.configId); task != allTaskData.end())
            task->second.CheckMaxValue(task->second.GetTaskInfo().code, record.progress);
}

} // namespace Morvell
