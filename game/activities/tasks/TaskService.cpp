/*
 * Owns the player's tasks and the two sets of counters behind them, one for the carnival and one
 * for the other groups. Game events come in as reports, which raise the counters and then move the
 * tasks of that type; daily tasks count for themselves, the others copy their counter.
 * SyncWeb_Task rebuilds tasks, counters and lists from the server's reply. A claimed task can
 * itself report progress for others.
 */
#include "game/activities/tasks/TaskService.h"

#include "engine/base/Log.h"
#include "game/activities/carnival/CarnivalService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/net/NetworkServices.h"
#include "game/net/requests/TaskRequests.h"
#include "game/pets/PetData.h"

#include <algorithm>

namespace Morvell {

TaskService::TaskService() = default;

// --- reports ---

void TaskService::AddTaskValue(TaskType taskType, int code, int addValue) {
    Take(TaskCounters::Report::Add, taskType, code, addValue);
}

void TaskService::CheckTaskMaxValue(TaskType taskType, int code, int maxValue) {
    Take(TaskCounters::Report::Raise, taskType, code, maxValue);
}

void TaskService::Take(TaskCounters::Report report, TaskType type, int code, int value) {
    // Counters come first, because the loop copies them into the tasks. Once the carnival's tasks
    // have ended, neither its counters nor its tasks move, while the main ones go on. Tasks with a
    // code above the reported one are skipped, as the report does not count for them.
    const bool countsForCarnival = !CarnivalService::Instance().IsTaskEnd();
    MainTaskInfos.Take(report, type, code, value);
    if (countsForCarnival) CarnivalTaskInfos.Take(report, type, code, value);
    for (TaskData* task : GetTaskLstByType(type)) {
        const TaskConfig& row = task->GetConfig();
        if (row.Group == TaskGroup::Daily)
            report == TaskCounters::Report::Add ? task->AddValue(code, value) : task->CheckMaxValue(code, value);
        else if (row.Code <= code && (row.Group != TaskGroup::Carnival || countsForCarnival))
            task->SyncWebData(GetTaskWebInfo(row));
    }
}

void TaskService::UpdateChangeResourceTask(GoodsId goodsId, int value) {
    switch (goodsId) {
    case GoodsId::Gold:
        return AddTaskValue(TaskType::ExpendGold, 0, value);
    case GoodsId::Gem:
        return AddTaskValue(TaskType::ExpendGem, 0, value);
    case GoodsId::Energy:
        return AddTaskValue(TaskType::ExpendEnergy, 0, value);
    case GoodsId::Advertising:
        return AddTaskValue(TaskType::WatchAd, 0, value);
    default: return; // no task counts it
    }
}

void TaskService::UpdateGetPetTask(const PetData& data) {
    constexpr TaskType byElement[] = {TaskType::GetFireQualityPet, TaskType::GetIceQualityPet,
                                      TaskType::GetThunderQualityPet, TaskType::GetLightQualityPet};
    AddTaskValue(TaskType::GetGradePet, static_cast<int>(data.Config->Grade), 1);
    // The table is indexed by the element, so its order must follow that enum. Element 1 with
    // quality 4 adds 1 to the ice counters of codes up to 4; an element outside the table counts
    // only by grade.
    if (const auto element = static_cast<std::size_t>(data.Config->Element); element < std::size(byElement))
        AddTaskValue(byElement[element], data.Quality(), 1);
}

TaskCounters& TaskService::CountersOf(TaskGroup group) {
    return group == TaskGroup::Carnival ? CarnivalTaskInfos : MainTaskInfos;
}

const Task_WebInfo& TaskService::GetTaskWebInfo(const TaskConfig& config) {
    Task_WebInfo& counter = CountersOf(config.Group).Of(config.Type, config.Code);
    // Outside the carnival, the days signed in are the floor: a counter at 2 with a SigninCount of
    // 5 becomes 5. This writes the counter directly, so it is not marked for upload.
    if (config.Type == TaskType::DailyLogin && config.Group != TaskGroup::Carnival)
        counter.value = std::max<int>(counter.value, Player().SigninCount);
    return counter;
}

// --- questions ---

TaskData* TaskService::GetTaskData(int taskID) {
    // The pointer is good until SyncWeb_Task clears the tasks, and callers must expect null.
    if (const auto found = allTaskData.find(taskID); found != allTaskData.end()) return &found->second;
    LogError("任务ID:[{}]不存在！", taskID);
    return nullptr;
}

const std::vector<TaskData*>& TaskService::GetTaskLstByType(TaskType type) const {
    return RunTaskData.at(static_cast<std::size_t>(type));
}

std::vector<int> TaskService::CheckOutVisableTask(std::vector<int> tasks) {
    // Ascending order settles a parent before its child, so a chain is resolved in one pass as
    // long as a child's id is the higher one. If 1 is received and 2 completed, 2 is shown and its
    // follow-up 3 stays hidden.
    std::ranges::sort(tasks);
    for (const int id : tasks) {
        const TaskData* parent = GetTaskData(id);
        const int childId = parent ? parent->GetConfig().ChildID : 0;
        if (childId == 0) continue;
        if (const auto child = allTaskData.find(childId); child != allTaskData.end())
            child->second.Visible = parent->Visible && parent->State == TaskState::Received;
        else
            LogError("无法找到子任务：{}", childId);
    }
    return GetVisibleTaskLst(tasks);
}

std::vector<int> TaskService::GetVisibleTaskLst(const std::vector<int>& taskLst) {
    std::vector<int> visible;
    for (const int id : taskLst)
        if (const TaskData* task = GetTaskData(id); task && task->Visible) visible.push_back(id);
    std::ranges::sort(visible, [&](int x, int y) { return SortTaskState(allTaskData.at(x), allTaskData.at(y)) < 0; });
    return visible;
}

int TaskService::SortTaskState(const PlanStateBase& x, const PlanStateBase& y) {
    // Completed tasks go first, other states follow by their number, and equal states by id:
    // completed task 7 comes before task 3 still under way.
    const auto rank = [](TaskState state) { return state == TaskState::Completed ? -1 : static_cast<int>(state); };
    return x.State != y.State ? rank(x.State) - rank(y.State) : x.ID() - y.ID();
}

bool TaskService::CheckRedTip(TaskGroup group) {
    if (group != TaskGroup::Mian && group != TaskGroup::Daily && group != TaskGroup::Carnival) return false;
    const std::vector<int> listed =
        CheckOutVisableTask(group == TaskGroup::Mian ? MainTask : group == TaskGroup::Daily ? DailyTask : CarnivalTask);
    // Completed tasks sort to the front, so the first one answers for the list. Building the list
    // has also refreshed which follow-ups are visible.
    return !listed.empty() && allTaskData.at(listed.front()).State == TaskState::Completed;
}

std::vector<TaskData*> TaskService::GetTaskData_AwardSevenDay(int day) {
    std::vector<TaskData*> tasks;
    for (auto& [id, task] : allTaskData) {
        const TaskConfig& row = task.GetConfig();
        // The GetHonorValue tasks are left out: they are fed by the Glory that the other week
        // tasks give, as CountClaim reports it.
        if (row.Group == TaskGroup::Week && row.Label == day && row.Type != TaskType::GetHonorValue)
            tasks.push_back(&task);
    }
    return tasks;
}

bool TaskService::CheckAnyWeakTaskStatus(TaskState state) const {
    return std::ranges::any_of(allTaskData, [state](const auto& entry) {
        const TaskConfig& row = entry.second.GetConfig();
        // Only days reached count: with a SigninCount of 3, tasks with a Label up to 3 are asked.
        return row.Group == TaskGroup::Week && entry.second.State == state && Player().SigninCount >= row.Label;
    });
}

bool TaskService::CanUpdateTask(const TaskConfig& config) {
    return config.Group != TaskGroup::Carnival || !CarnivalService::Instance().IsTaskEnd();
}

// --- claims ---

void TaskService::GetTaskAward(const TaskData& task, std::function<void(TaskData&)> onGetAwardEnd) {
    RepeatFailed(); // the server must know that it is completed
    Update();
    const auto claim =
        task.GetTaskGroup() == TaskGroup::Carnival ? ServerHelper::carnivalTask : ServerHelper::taskAward;
    // CountClaim runs first, so that the caller's callback already sees the progress that the
    // claim brought.
    claim(task, [this, onGetAwardEnd = std::move(onGetAwardEnd)](TaskData& claimed) {
        CountClaim(claimed);
        if (onGetAwardEnd) onGetAwardEnd(claimed);
    });
}

void TaskService::CountClaim(const TaskData& task) {
    if (task.GetTaskGroup() == TaskGroup::Daily) AddTaskValue(TaskType::FinishDailyTask, 0, 1);
    if (task.GetTaskGroup() == TaskGroup::Carnival) CarnivalService::Instance().UpdateShopInfo();
    if (task.GetTaskGroup() != TaskGroup::Week) return;
    // A week task that gives 20 Glory adds 20 to GetHonorValue.
    for (const ItemData& thing : task.GetAwardMeg())
        if (thing.Id == static_cast<int>(GoodsId::Glory)) AddTaskValue(TaskType::GetHonorValue, 0, thing.Num);
}

// --- the login and the change of day ---

void TaskService::SyncWeb_Task(const std::vector<Task_WebData>& datas, const std::vector<Task_WebInfo>& mainTaskinfos,
                               const std::vector<Task_WebInfo>& carnivalTaskinfos,
                               const std::vector<int>& carnivalReceicedLst) {
    MarkAllChanged(); // the last that was sent may be missing in the reply
    // Progress counted here is set aside before the reset below and goes back in through TakeOver.
    Progress counted = TakeChanged();
    const std::int64_t roleId = Player().RoleId;
    const int day = TimeHelper::ClintNow();
    // What no longer fits is dropped: all of it for another role, the daily tasks on another day,
    // the carnival counters when the carnival's start has changed. Each exchange also remembers
    // the new value for the next sync.
    if (std::exchange(_roleId, roleId) != roleId) counted = {};
    if (std::exchange(_day, day) != day) counted.Tasks.clear();
    const std::int64_t carnivalStart = CarnivalService::Instance().CarnivalInfo.carnivalStartTime;
    if (std::exchange(_carnivalStart, carnivalStart) != carnivalStart) counted.Carnival.clear();

    allTaskData.clear();
    MainTaskInfos.Reset(mainTaskinfos);
    CarnivalTaskInfos.Reset(carnivalTaskinfos);
    AddMissingTasks();
    for (const Task_WebData& record : datas) {
        const TaskConfig* row = ConfigService::Get<TaskConfig>(record.configId);
        // Without main counters in the reply, they are rebuilt from the records' progress. Raise
        // marks them for upload, and a record counts here even when its task is not in
        // allTaskData.
        if (mainTaskinfos.empty()) {
            if (row)
                MainTaskInfos.Raise({static_cast<int>(row->Type), row->Code, record.progress});
            else
                LogInfo("没有该任务配置：{}", record.configId);
        }
        const auto found = allTaskData.find(record.configId);
        if (found == allTaskData.end()) continue;
        TaskData& task = found->second;
        task.State = static_cast<TaskState>(std::clamp(record.state, 0, static_cast<int>(TaskState::Received)));
        // row is not null here, because a task in the map was made from the row of that id.
        task.Value = task.State == TaskState::Doing ? record.progress : row->Value;
    }
    TakeOver(counted);
    for (auto& [id, task] : allTaskData) {
        const TaskGroup group = task.GetTaskGroup();
        // Claimed carnival tasks are marked before the sync; still at Doing, a full counter would
        // make them completed and claimable again.
        if (group == TaskGroup::Carnival && std::ranges::count(carnivalReceicedLst, id) > 0) task.SetHaveGet();
        if (group != TaskGroup::Daily) task.SyncWebData(GetTaskWebInfo(task.GetConfig()));
    }
    NetworkServices::Instance().onRemoteCallback.Add<&TaskService::OnServerAnswered>(this);
}

void TaskService::AddMissingTasks() {
    const CarnivalConfig* carnival = CarnivalService::Instance().CarnConfig;
    for (const TaskConfig* row : ConfigService::GetAll<TaskConfig>()) {
        // Only tasks with the current carnival's label come in, and none of that group without a
        // carnival. try_emplace leaves existing tasks and their progress alone.
        if (row->Group == TaskGroup::Carnival && (!carnival || carnival->TaskLabel != row->Label)) continue;
        allTaskData.try_emplace(row->Id, *row);
        GetTaskWebInfo(*row); // from now on it counts
    }
    InitData();
}

void TaskService::InitData() {
    // The lists hold ids and pointers into allTaskData, so they are rebuilt from nothing after
    // tasks are added; appending would list tasks twice.
    RunTaskData = {};
    DailyTask = MainTask = CarnivalTask = {};
    for (auto& [id, task] : allTaskData) {
        RunTaskData.at(static_cast<std::size_t>(task.GetTaskType())).push_back(&task);
        if (task.GetTaskGroup() == TaskGroup::Mian) MainTask.push_back(id);
        if (task.GetTaskGroup() == TaskGroup::Daily) DailyTask.push_back(id);
        if (task.GetTaskGroup() == TaskGroup::Carnival) CarnivalTask.push_back(id);
    }
    onChangTaskState.reserve(allTaskData.size());
}

void TaskService::ResetDailyTask() {
    // Reaching 0 sets the state too, so claimed tasks begin again as well.
    for (const int id : DailyTask) allTaskData.at(id).ResetValue();
}

void TaskService::AcrossDayUpdateCarnivalTask() { AddMissingTasks(); }

void TaskService::CheckLoginGameTask() {
    for (TaskData* task : GetTaskLstByType(TaskType::LoginGame))
        if (task->State == TaskState::Doing && CanUpdateTask(task->GetConfig())) task->OnTaskCompleted();
    // Code 0 passes over tasks that ask for a higher one. The forced sync may also take a
    // completed task back to Doing when the count of days is below its target.
    const Task_WebInfo days{static_cast<int>(TaskType::DailyLogin), 0, Player().SigninCount};
    const Task_WebInfo carnivalDays = CarnivalService::Instance().DailyLoginInfo();
    for (TaskData* task : GetTaskLstByType(TaskType::DailyLogin))
        task->SyncWebDataForce(task->GetTaskGroup() == TaskGroup::Carnival ? carnivalDays : days);
}

} // namespace Morvell
