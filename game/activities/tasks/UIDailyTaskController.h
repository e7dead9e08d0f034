#pragma once
// The tasks of the day and those of the story, on a tab each.
// Guide targets: 1 the button of the first task that can be claimed, 2 its row.

#include "game/app/framework/GameModule.h"
#include "game/config/Enums.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIDailyTaskController : public BaseUi, public IUpdateTime, public INewDayUpdateUI {
public:
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;
    Ref<UiObject> GetGuideTarget(const std::vector<int>& targetArgs) override;

private:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void OnClickBtn_Close() override;

    void OnClickDay() { InitTask(TaskGroup::Daily); }
    void OnClickMain() { InitTask(TaskGroup::Mian); }
    void InitTask(TaskGroup group);
    void UpdateTask();

    Ref<UiList> List_TitleBtn, List_Task;
    Ref<UiButton> Btn_TitleDay, Btn_TitleMain;
    Ref<UiText> Text_Time;
    TaskGroup _taskGroup = TaskGroup::None;
    std::vector<int> visibleRenderLst;
};

} // namespace Morvell
