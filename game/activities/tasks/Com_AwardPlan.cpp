/*
 * Draws the milestones of the seven days and the bar of glory that runs past them. The constructor
 * measures the stretches between the dots once; SetData turns the progress from LeftActivity into
 * a width and a number, moves both there and refreshes the milestones. An item keeps just its
 * index and looks its task up at each use; a tap shows the reward of a task under way and claims a
 * completed one.
 */
#include "game/activities/tasks/Com_AwardPlan.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiTween.h"
#include "game/activities/LeftActivity.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/account/TimeHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/dialogs/UITipsController.h"

#include <cmath>
#include <numeric>
#include <optional>

namespace Morvell {

namespace {
// Callers use the reference unchecked, so an index without a task ends in an exception. The -1 of
// the item at the track's end is passed on unchanged.
const TaskData& MilestoneAt(int index) {
    const TaskData* task = LeftActivity::Instance().GetAwardSevenDay(index);
    if (!task) throw Error("the seven days lack a milestone");
    return *task;
}

/// A chest, or the piece of equipment that it gives.
class Com_AwartItem_SevenDay : public RefTarget {
public:
    explicit Com_AwartItem_SevenDay(const Ref<UiComponent>& com) : Com(com) {
        if (const Ref<UiButton> cell = com->GetButton("Btn_Item", true)) Btn_Item.emplace(cell);
        com->OnClick.Add<&Com_AwartItem_SevenDay::OnClickMy>(this);
    }

    void SetData(int index) {
        _index = index;
        const TaskData& task = MilestoneAt(index);
        Com->GetText("TextNumber")->SetText(std::to_string(task.GetConfig().Value));
        Com->SetPage("Com_State", static_cast<int>(task.State));
        if (!Btn_Item) return;
        Btn_Item->SetData(task.GetAwardMeg(0));
        Btn_Item->SetHaveNum(false);
    }

private:
    void OnClickMy() {
        const TaskData& task = MilestoneAt(_index);
        if (task.State == TaskState::Doing) ShowReward(task);
        if (task.State != TaskState::Completed) return;
        // The item may be gone or show another index when the answer comes, so it is tested and
        // drawn from the index it has by then.
        TaskService::Instance().GetTaskAward(task, [item = Ref<Com_AwartItem_SevenDay>(this)](TaskData&) {
            if (item) item->SetData(item->_index);
        });
    }

    void ShowReward(const TaskData& task) const {
        UIServices& windows = UIServices::Instance();
        if (const ItemData first = task.GetAwardMeg(0); first.IsEquip()) {
            windows.OpenEquipData(ConfigService::Get<EquipConfig>(first.Id), first.Quality);
            UIServices::HideTip();
        } else if (const Ref<UITipsController> tips = windows.TipsUI()) {
            tips->ShowTip(task.GetAwardMeg(), Com, false);
        }
    }

    const Ref<UiComponent> Com;
    std::optional<Btn_ItemContainer> Btn_Item;
    int _index = 0;
};

/// It holds every second milestone, from `first` on.
void SetUpMilestones(const Ref<UiList>& list, int first) {
    list->SetItemProvider([first](int index) -> std::string {
        return MilestoneAt(index * 2 + first).GetAwardMeg(0).IsEquip() ? "ui://SpecialActivity/Com_AwartItem_1"
                                                                      : "ui://SpecialActivity/Com_AwartItem_0";
    });
    list->SetItemRenderer([first](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Com_AwartItem_SevenDay>(item).SetData(index * 2 + first);
    });
}
} // namespace

Com_AwardPlan::Com_AwardPlan(const Ref<UiComponent>& com)
    : Com_Glory(com->GetCom("Com_Glory")), Com(com), Pro(com->GetImage("Pro")) {
    constexpr float trackLength = 420;
    SetUpMilestones(com->GetList("List_UpItem"), 0);
    SetUpMilestones(com->GetList("List_DownItem"), 1);
    // Each entry is the distance from the point before, and exchange moves that point on. With Pro
    // at 10 and dots at 60 and 130, the first entries are 50 and 70; all eight add up to
    // trackLength.
    float from = Pro->X();
    for (std::size_t i = 0; i < dotDis.size(); ++i) {
        const bool isEnd = i + 1 == dotDis.size();
        const float to = isEnd ? Pro->X() + trackLength : com->GetImage("Dot_" + std::to_string(i))->X();
        dotDis[i] = to - std::exchange(from, to);
    }
}

void Com_AwardPlan::SetData(bool isAni) {
    const auto [doIndex, nowPro] = LeftActivity::Instance().GetSevenDayPro();
    // Whole stretches before doIndex plus a share of the current one: with stretches 50, 70 and
    // 40, doIndex 2 and nowPro 0.5, the bar is 50 + 70 + 20 = 140 long.
    const float length = std::accumulate(dotDis.begin(), dotDis.begin() + doIndex, nowPro * dotDis.at(doIndex));
    // At the very start of a stretch the bar stands on the milestone before, so the target of that
    // one is shown.
    const int glory =
        nowPro == 0 && doIndex != 0 ? MilestoneAt(doIndex - 1).GetConfig().Value : MilestoneAt(doIndex).Value;
    // The old width and number are copied here, so oldGlory can be set below while the tween still
    // runs. From 30 to 45, a share of 0.5 shows 37, as the fraction is cut.
    const auto show = [this, length, glory, oldLength = Pro->Width(), from = oldGlory](float share) {
        Pro->SetWidth(std::lerp(oldLength, length, share));
        Com_Glory->GetText("Text_Glory")->SetText(std::to_string(from + static_cast<int>((glory - from) * share)));
    };
    // An earlier run is stopped first, or two would write the same width and text.
    UiTween::KillAll(this);
    if (isAni)
        UiTween::To(this, 0.f, 1.f, 1).OnUpdate(show);
    else
        show(1);
    oldGlory = glory;

    UpdateTime();
    // The upper list shows milestones 0, 2, 4 and 6, the lower one 1, 3 and 5.
    Com->GetList("List_UpItem")->SetNumItems(4);
    Com->GetList("List_DownItem")->SetNumItems(3);
    UiKitHelper::GetUiListChild<Com_AwartItem_SevenDay>(Com->GetCom("Com_AwartItem_End")).SetData(-1);
    UIServices::HideTip();
}

void Com_AwardPlan::UpdateTime() {
    Com->GetText("TextTimeValue")
        ->SetText(TimeHelper::GetFutureTimeText(LeftActivity::Instance().SevenDayEndTime, UITextTimeType::T4));
}

} // namespace Morvell
