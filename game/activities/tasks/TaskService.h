#pragma once
// All tasks of the player: the story, the day's, the first seven days' and the carnival's. Whatever a task can name is
// reported here, wherever it happens; what has changed goes to the server once a frame.
//
//     TaskService::Instance().AddTaskValue(TaskType::OpenBox, 0, count);

#include "game/activities/tasks/TaskCounters.h"
#include "game/activities/tasks/TaskData.h"
#include "game/app/framework/Singleton.h"

#include <functional>
#include <map>
#include <vector>

namespace Morvell {

class PetData;

class TaskService : public Singleton<TaskService> {
public:
    TaskService();

    std::vector<int> DailyTask, MainTask, CarnivalTask; ///< ids

    // --- reports: a task counts those whose code (a quality, a level, else 0) is at least its own ---

    void AddTaskValue(TaskType taskType, int code, int addValue);
    /// A goal such as the player's level stands at least at this value.
    void CheckTaskMaxValue(TaskType taskType, int code, int maxValue);
    /// So much of a resource was spent.
    void UpdateChangeResourceTask(GoodsId goodsId, int value);
    /// A pet was gained or merged.
    void UpdateGetPetTask(const PetData& data);

    // --- questions ---

    /// None, logged, when the player has no such task.
    TaskData* GetTaskData(int taskID);
    const std::vector<TaskData*>& GetTaskLstByType(TaskType type) const;
    /// Finds out anew which follow-ups are listed, then answers as GetVisibleTaskLst.
    std::vector<int> CheckOutVisableTask(std::vector<int> tasks);
    std::vector<int> GetVisibleTaskLst(const std::vector<int>& taskLst);
    /// Below 0 when `x` is listed first: what can be claimed, what runs, what is claimed, each by id.
    static int SortTaskState(const PlanStateBase& x, const PlanStateBase& y);
    /// Whether a listed task of the story, the day or the carnival can be claimed.
    bool CheckRedTip(TaskGroup group);
    bool CheckRedTip() { return CheckRedTip(TaskGroup::Mian) || CheckRedTip(TaskGroup::Daily); }
    /// `day` counts from 1. Without the milestones of glory.
    std::vector<TaskData*> GetTaskData_AwardSevenDay(int day);
    /// Of the seven days' tasks whose day has come.
    bool CheckAnyWeakTaskStatus(TaskState state) const;
    static bool CanUpdateTask(const TaskConfig& config);

    /// Claims a completed task. The claim itself counts toward the tasks that ask for claims or for glory.
    void GetTaskAward(const TaskData& task, std::function<void(TaskData&)> onGetAwardEnd = {});

    // --- the login and the change of day ---

    void SyncWeb_Task(const std::vector<Task_WebData>& datas, const std::vector<Task_WebInfo>& mainTaskinfos,
                      const std::vector<Task_WebInfo>& carnivalTaskinfos, const std::vector<int>& carnivalReceicedLst);
    void ResetDailyTask();
    /// A carnival that has begun brings its tasks.
    void AcrossDayUpdateCarnivalTask();
    void CheckLoginGameTask();

    // --- uploads (TaskUploads.cpp) ---

    void Update();
    void AddChangedTaskData(const TaskData& taskData);

private:
    struct Progress {
        std::vector<Task_WebData> Tasks;
        std::vector<Task_WebInfo> Main, Carnival;
    };
    void Take(TaskCounters::Report report, TaskType type, int code, int value);
    TaskCounters& CountersOf(TaskGroup group);
    const Task_WebInfo& GetTaskWebInfo(const TaskConfig& config);
    void AddMissingTasks();
    void InitData();
    void CountClaim(const TaskData& task);

    void MarkAllChanged();
    Progress TakeChanged();
    void OnServerAnswered(const std::string& method);
    void RepeatFailed();
    void TakeOver(const Progress& counted);

    std::map<int, TaskData> allTaskData;
    std::array<std::vector<TaskData*>, TaskTypeCount> RunTaskData;
    TaskCounters MainTaskInfos, CarnivalTaskInfos;
    std::vector<int> onChangTaskState; ///< ids
    bool _hasUploadFailed = false;     ///< all is sent again when the server answers
    // Whose tasks these are, and of when.
    std::int64_t _roleId = 0, _carnivalStart = 0;
    int _day = 0;
};

} // namespace Morvell
