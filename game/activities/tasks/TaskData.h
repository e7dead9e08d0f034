#pragma once
// One task of the player. It belongs to TaskService and ends with the day or the login: whoever remembers a task keeps
// its id.

#include "engine/base/Ref.h"
#include "game/app/items/ItemData.h"
#include "game/net/records/TaskState.h"

#include <string>
#include <vector>

namespace Engine {
class UiProgressBar;
class UiText;
} // namespace Engine

namespace Morvell {

struct Task_WebData;
struct Task_WebInfo;
struct TaskConfig;

class TaskData : public PlanStateBase {
public:
    explicit TaskData(const TaskConfig& config);

    int TaskID;
    bool Visible = true; ///< a follow-up is listed once the task before it is claimed
    int Value = 0;

    int ID() const override { return TaskID; }
    const TaskConfig& GetConfig() const { return *_config; }
    TaskType GetTaskType() const;
    TaskGroup GetTaskGroup() const;

    // A daily task counts by itself; these answer whether it has moved.
    bool AddValue(int code, int value);
    bool CheckMaxValue(int code, int maxValue);
    /// The others show a counter.
    void SyncWebData(const Task_WebInfo& counter);
    /// The same, but a completed task may fall back.
    void SyncWebDataForce(const Task_WebInfo& counter);
    void OnTaskCompleted();
    void ResetValue();
    void SetHaveGet() { State = TaskState::Received; }

    std::vector<ItemData> GetAwardMeg() const;
    ItemData GetAwardMeg(int index) const; ///< nothing, when there are fewer
    float GetValuePro() const;
    Task_WebInfo GetTaskInfo() const;
    Task_WebData OutWebData() const;
    std::string Description() const;
    void SetUiData(const Ref<UiText>& describe, const Ref<UiProgressBar>& pro) const;

private:
    void Reach(std::int64_t value);

    const TaskConfig* _config;
};

} // namespace Morvell
