#pragma once
// What the rows of all task lists share: "Text_Des", "Pro_Task", the controller "Com_State" (a TaskState), and a button
// that claims a completed task.

#include "engine/ui/UiButton.h"
#include "game/Engine.h"

#include <functional>

namespace Morvell {

class TaskData;

class TaskRow : public RefTarget {
public:
    TaskRow(const Ref<UiComponent>& com, const char* button);
    const Ref<UiComponent> Com;
    const Ref<UiButton> BtnGet;

    void Init(int taskID, std::function<void(TaskData&)> getAwardEnd);
    bool CanClaim() const;

protected:
    /// Its reward and its state.
    virtual void Show(const TaskData& task) = 0;

private:
    void OnBtnGetClick();

    int _taskID = 0;
    std::function<void(TaskData&)> OnGetAwardEnd;
};

} // namespace Morvell
