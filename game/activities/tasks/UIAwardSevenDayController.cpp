/*
 * Lists one day's tasks under a row of day tabs and updates the glory track when claimed glory
 * arrives. UpdatePanel draws the tabs, the track and the rows from TaskService. A finished claim
 * does not call it directly: GetAwardEnd redraws the rows from the ids already held and sets
 * isAni. The AddResourceEffect event for Glory_SevenDay then runs UpdatePanel, which hands isAni
 * to the track and fetches the ids anew.
 */
#include "game/activities/tasks/UIAwardSevenDayController.h"

#include "engine/ui/UiTransition.h"
#include "game/activities/LeftActivity.h"
#include "game/activities/tasks/TaskRow.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/framework/EventServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/Btn_ItemContainer.h"

#include <algorithm>

namespace Morvell {

namespace {
class Com_WeekItem : public TaskRow {
public:
    explicit Com_WeekItem(const Ref<UiComponent>& com)
        : TaskRow(com, "Btn_WeekItemState"), Btn_Reward(com->GetButton("Btn_Reward")) {}

private:
    void Show(const TaskData& task) override {
        // The first award is read as the amount of glory and the second as the item on show, so a
        // task listed here needs both, in that order.
        Com->GetCom("Com_Glory")->GetText("Text_Glory")->SetText(std::to_string(task.GetAwardMeg(0).Num));
        Btn_Reward.SetData(task.GetAwardMeg(1));
        // The state's number serves as the page index, so the button's pages must stand in the
        // order of TaskState.
        BtnGet->SetPage("State", static_cast<int>(task.State));
    }

    Btn_ItemContainer Btn_Reward;
};

// Index 0 is day 1: with a SigninCount of 3 the indices 0 to 2 are open and index 3 is locked,
// since 3 < 4.
bool IsDayLocked(int dayIndex) { return Player().SigninCount < dayIndex + 1; }
} // namespace

void UIAwardSevenDayController::GetAllComponent() {
    com_AwardPlan.emplace(ContentPane()->GetCom("Com_AwardPlan"));
    ListDay = ContentPane()->GetList("ListDay");
    ListDay->SetItemRenderer(
        [this](int index, const Ref<UiObject>& item) { RenderListDay(index, item.As<UiComponent>()); });
    ListDay->OnClickItem.Add(this, "day", [this](UiTouch&) { OnClickDay(ListDay->SelectedIndex()); });
    ListWeek = ContentPane()->GetList("ListWeek");
    ListWeek->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Com_WeekItem>(item).Init(showTaskData.at(index),
                                                             Guard([this](TaskData&) { GetAwardEnd(); }));
    });
}

void UIAwardSevenDayController::AddEvent() {
    using Self = UIAwardSevenDayController;
    EventServices::AddListener<&Self::AddResourceEffect>(CustomEventType::AddResourceEffect, this);
    EventServices::AddListener<&Self::FlyOnResourceEffect>(CustomEventType::FlyOnResourceEffect, this);
}

void UIAwardSevenDayController::DelEvent() {
    using Self = UIAwardSevenDayController;
    EventServices::RemoveListener<&Self::AddResourceEffect>(CustomEventType::AddResourceEffect, this);
    EventServices::RemoveListener<&Self::FlyOnResourceEffect>(CustomEventType::FlyOnResourceEffect, this);
}

void UIAwardSevenDayController::UpdatePanel(bool) {
    ListDay->SetNumItems(LeftActivity::MaxSevenDay - 1); // the last day is for catching up
    // The exchange uses isAni up, so a later refresh does not pass the same gain to the track
    // again.
    com_AwardPlan->SetData(std::exchange(isAni, false));
    SetShowDay(nowDay);
}

void UIAwardSevenDayController::RenderListDay(int dayIndex, const Ref<UiComponent>& tab) {
    constexpr int dayText = 159000;
    const auto canClaim = [](const TaskData* task) { return task->State == TaskState::Completed; };
    const std::vector<TaskData*> tasks = TaskService::Instance().GetTaskData_AwardSevenDay(dayIndex + 1);
    tab->GetText("TextNumber")->SetText(LanguageHelper::GetLanguageFormat(dayText, {dayIndex + 1}));
    tab->SetPage("IsLock", IsDayLocked(dayIndex));
    // A locked day shows no hint, even if one of its tasks is already complete.
    tab->SetPage("IsHint", !IsDayLocked(dayIndex) && std::ranges::any_of(tasks, canClaim));
}

void UIAwardSevenDayController::OnClickDay(int dayIndex) {
    // A locked tab or an index below 0 leaves nowDay as it was; SetShowDay then puts the list's
    // selection back on that day.
    if (dayIndex >= 0 && !IsDayLocked(dayIndex)) nowDay = dayIndex;
    SetShowDay(nowDay);
}

void UIAwardSevenDayController::SetShowDay(int dayIndex) {
    TaskService& tasks = TaskService::Instance();
    std::vector<int> ids;
    for (const TaskData* task : tasks.GetTaskData_AwardSevenDay(dayIndex + 1)) ids.push_back(task->TaskID);
    // The row renderer looks its id up here by index, so the ids must be replaced before
    // SetNumItems asks for rows.
    showTaskData = tasks.GetVisibleTaskLst(ids);
    ListWeek->SetNumItems(static_cast<int>(showTaskData.size()));
    ListDay->SetSelectedIndex(dayIndex);
}

/// The rows keep their places until the glory has landed.
void UIAwardSevenDayController::GetAwardEnd() {
    isAni = true;
    ListWeek->SetNumItems(static_cast<int>(showTaskData.size()));
}

void UIAwardSevenDayController::AddResourceEffect(FlyItemMoveTargetType target, int) {
    if (target == FlyItemMoveTargetType::Glory_SevenDay) UpdatePanel(false);
}

void UIAwardSevenDayController::FlyOnResourceEffect(FlyItemMoveTargetType target) {
    if (target == FlyItemMoveTargetType::Glory_SevenDay) com_AwardPlan->Com_Glory->GetTransition("OnAdd")->Play();
}

bool UIAwardSevenDayController::AutoCloseState() {
    return !TimeHelper::FutureTimeInterval(LeftActivity::Instance().SevenDayEndTime);
}

Vec2 UIAwardSevenDayController::GetGlobalPos(FlyItemMoveTargetType) const {
    // Half the size is the middle in the component's own coordinates; LocalToRoot turns it into a
    // point of the root.
    return com_AwardPlan->Com_Glory->LocalToRoot(com_AwardPlan->Com_Glory->Size() / 2.f);
}

} // namespace Morvell
