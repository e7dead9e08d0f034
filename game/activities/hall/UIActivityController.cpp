/*
 * Fills a virtual list with an entry for each activity, and on request scrolls to one of them and
 * presses its button. UpdatePanel copies the activities from ActivityServices and then sets the
 * item count; the list's callbacks and UpdateTime look up Activities by item index, so the two
 * must stay in step. ReturnTo brings up the main panel if the hall is not open, then hands over to
 * JumpActivity.
 */
#include "game/activities/hall/UIActivityController.h"

#include "engine/base/Log.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiScroll.h"
#include "game/activities/hall/ActivityServices.h"
#include "game/activities/hall/Com_ChallengeActivity.h"
#include "game/app/framework/TimerService.h"
#include "game/config/rows/ActivityRows.h"
#include "game/screens/hub/UIMainController.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
bool IsChallenge(const ActivityDataBase& activity) { return activity.Config->ActivityType == ActivityType::Challenge; }

// The type asked for here has to match the URL that the item provider returned for the same
// activity, which is why both decide by IsChallenge.
Com_ActivityBase& EntryOf(const Ref<UiObject>& item, const ActivityDataBase& activity) {
    if (IsChallenge(activity)) return UiKitHelper::GetUiListChild<Com_ChallengeActivity>(item);
    return UiKitHelper::GetUiListChild<Com_ActivityBase>(item);
}
} // namespace

void UIActivityController::ReturnTo(ActivityType type) {
    UIServices& ui = UIServices::Instance();
    if (!ui.IsWindowOpen(UiEnum::Panel_Activity)) UIMainController::ShowMainPanel(true, MainMenuType::Acticity);
    // If the hall is still not among the opening windows, the jump is dropped silently.
    if (const auto hall = ui.TryGetOpeningWindow<UIActivityController>(UiEnum::Panel_Activity))
        hall->JumpActivity(type, true);
}

void UIActivityController::GetAllComponent() {
    List_Activity = ContentPane()->GetList("List_Activity");
    List_Activity->SetVirtual();
    List_Activity->SetItemProvider([this](int index) {
        return IsChallenge(*Activities.at(index)) ? Com_ChallengeActivity::URL : Com_ActivityBase::URL;
    });
    List_Activity->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        EntryOf(item, *Activities.at(index)).SetData(*Activities[index]);
    });
    List_Activity->Scroll()->OnScroll.Add(this, "tips", UIServices::HideTip);
}

void UIActivityController::UpdatePanel(bool) {
    Activities = ActivityServices::Instance().GetAllActivitys();
    List_Activity->SetNumItems(static_cast<int>(Activities.size()));
}

void UIActivityController::OpenPanel_Complete() { List_Activity->ScrollTop(); }

// With no items left, UpdateTime has nothing to walk until UpdatePanel sets the count again.
void UIActivityController::DoClosePanel_Derive() { List_Activity->SetNumItems(0); }

void UIActivityController::UpdateTime() {
    for (int index = 0; index < List_Activity->NumItems(); ++index)
        if (const Ref<UiObject> item = List_Activity->ItemAt(index)) EntryOf(item, *Activities[index]).Refresh();
}

void UIActivityController::JumpActivity(ActivityType type, bool onStart) {
    constexpr float untilTipsGo = 0.1f;
    const auto found = std::ranges::find(Activities, type, [](const auto* one) { return one->Config->ActivityType; });
    if (found == Activities.end())
        return LogError("UIActivityController.JumpActivity Find Can't Find {0}", static_cast<int>(type));
    const int index = static_cast<int>(found - Activities.begin());
    // The scroll comes before ItemAt because the list is virtual: an index can be without an item,
    // as UpdateTime allows for.
    List_Activity->ScrollToView(index);
    if (!onStart) return;
    EntryOf(List_Activity->ItemAt(index), **found).OnClickBtn_Start();
    TimerService::Instance().Decrease(Opening(), untilTipsGo, UIServices::HideTip);
}

} // namespace Morvell
