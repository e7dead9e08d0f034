/*
 * Shows the daily or the story tasks in one list, with a hint on each tab when something can be
 * claimed. Opening, a change of tab and a finished claim lead to UpdateTask, which asks
 * TaskService for the visible ids, redraws the rows and refreshes both hints. The row renderer
 * reads visibleRenderLst by index, so the ids are replaced before the list's count is set.
 */
#include "game/activities/tasks/UIDailyTaskController.h"

#include "game/activities/tasks/TaskRow.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/Btn_ItemContainer.h"

namespace Morvell {

namespace {
class UITaskItem : public TaskRow {
public:
    explicit UITaskItem(const Ref<UiComponent>& com)
        : TaskRow(com, "Btn_MainTask"), Btn_Reward(com->GetButton("Btn_Reward")) {}

private:
    void Show(const TaskData& task) override {
        // The button's pages stand in another order than TaskState: state 1 takes page 2 and state
        // 2 takes page 1.
        constexpr int pageOfState[] = {0, 2, 1};
        Btn_Reward.SetData(task.GetAwardMeg(0));
        BtnGet->SetPage("State", pageOfState[static_cast<int>(task.State)]);
    }

    Btn_ItemContainer Btn_Reward;
};
} // namespace

void UIDailyTaskController::GetAllComponent() {
    List_TitleBtn = ContentPane()->GetList("List_TitleBtn");
    Btn_TitleDay = List_TitleBtn->GetButton("Day");
    Btn_TitleMain = List_TitleBtn->GetButton("Main");
    Text_Time = ContentPane()->GetText("Text_Time");
    List_Task = ContentPane()->GetList("List_Task");
    List_Task->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<UITaskItem>(item).Init(visibleRenderLst.at(index),
                                                           Guard([this](TaskData&) { UpdateTask(); }));
    });
}

void UIDailyTaskController::AddEvent() {
    ListenClick<&UIDailyTaskController::OnClickDay>(Btn_TitleDay);
    ListenClick<&UIDailyTaskController::OnClickMain>(Btn_TitleMain);
}

void UIDailyTaskController::OpenPanel_Derive() {
    List_TitleBtn->SetSelectedIndex(0);
    // Otherwise InitTask would see no change when the panel was last on the daily tab, and would
    // skip UpdateTask.
    _taskGroup = TaskGroup::None;
    InitTask(TaskGroup::Daily);
    UpdateTime();
}

void UIDailyTaskController::OnClickBtn_Close() {
    ClosePanel();
    // Empties the rows, so GetGuideTarget finds none after closing.
    List_Task->SetNumItems(0);
}

void UIDailyTaskController::UpdatePanel(bool) { UpdateTask(); }

void UIDailyTaskController::UpdateTime() {
    constexpr int newIn = 110089;
    Text_Time->SetText(LanguageHelper::GetLanguage(newIn) +
                       TimeHelper::SencondToUI(TimeHelper::ToTomorrowNeedSecond(0), UITextTimeType::T4));
}

void UIDailyTaskController::InitTask(TaskGroup group) {
    List_Task->ScrollTop();
    Text_Time->SetVisible(group == TaskGroup::Daily);
    // The exchange stores the new group and returns the old one, so a click on the open tab
    // scrolls up but does not refresh.
    if (std::exchange(_taskGroup, group) != group) UpdateTask();
}

void UIDailyTaskController::UpdateTask() {
    TaskService& tasks = TaskService::Instance();
    visibleRenderLst = tasks.CheckOutVisableTask(_taskGroup == TaskGroup::Mian ? tasks.MainTask : tasks.DailyTask);
    List_Task->SetNumItems(static_cast<int>(visibleRenderLst.size()));
    // Both hints are set whichever tab is open, as a claim itself counts toward tasks that may
    // stand on the other.
    Btn_TitleDay->SetPage("Tip", tasks.CheckRedTip(TaskGroup::Daily));
    Btn_TitleMain->SetPage("Tip", tasks.CheckRedTip(TaskGroup::Mian));
}

Ref<UiObject> UIDailyTaskController::GetGuideTarget(const std::vector<int>& targetArgs) {
    constexpr int button = 1, wholeRow = 2;
    if (targetArgs.empty() || (targetArgs[0] != button && targetArgs[0] != wholeRow)) return nullptr;
    // The search runs from the first row on; when none can be claimed the answer is null.
    for (int i = 0; i < List_Task->NumChildren(); ++i) {
        const UITaskItem& row = UiKitHelper::GetUiListChild<UITaskItem>(List_Task->GetChildAt(i));
        if (row.CanClaim()) return targetArgs[0] == button ? Ref<UiObject>(row.BtnGet) : Ref<UiObject>(row.Com);
    }
    return nullptr;
}

} // namespace Morvell
