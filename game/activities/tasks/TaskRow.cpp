/*
 * Binds a row to a task by its id and looks the task up again at each use. Init fills the row and
 * stores the callback; a tap on the button passes it on with the claim.
 */
#include "game/activities/tasks/TaskRow.h"

#include "game/activities/tasks/TaskService.h"

namespace Morvell {

TaskRow::TaskRow(const Ref<UiComponent>& com, const char* button) : Com(com), BtnGet(com->GetButton(button)) {
    BtnGet->OnClick.Add<&TaskRow::OnBtnGetClick>(this);
}

void TaskRow::Init(int taskID, std::function<void(TaskData&)> getAwardEnd) {
    _taskID = taskID;
    OnGetAwardEnd = std::move(getAwardEnd);
    const TaskData* task = TaskService::Instance().GetTaskData(taskID);
    if (!task) return;
    task->SetUiData(Com->GetText("Text_Des"), Com->GetProgress("Pro_Task"));
    BtnGet->SetTouchable(task->State == TaskState::Completed);
    Com->SetPage("Com_State", static_cast<int>(task->State));
    Show(*task);
}

bool TaskRow::CanClaim() const {
    const TaskData* task = TaskService::Instance().GetTaskData(_taskID);
    return task && task->State == TaskState::Completed;
}

void TaskRow::OnBtnGetClick() {
    TaskService& tasks = TaskService::Instance();
    // The state is asked again at the tap, since it may have changed after Init drew the button.
    if (CanClaim()) tasks.GetTaskAward(*tasks.GetTaskData(_taskID), OnGetAwardEnd);
}

} // namespace Morvell
