/*
 * Shows one reward task of the slot machine and decides what a tap on it does. The task is looked
 * up in SlotMachineServices by index instead of being stored, so a rebuilt list is picked up at
 * once. State follows from the draws made and the claimed mark, and steers both the display and
 * the tap.
 */
#include "game/shop/slotmachine/SlotRateTask.h"

#include "engine/ui/UiButton.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/LotteryRows.h"
#include "game/net/requests/LotteryRequests.h"
#include "game/shop/slotmachine/SlotMachineServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

SlotRateTask::SlotRateTask(const Ref<UiButton>& view, int index)
    : Com_SelectAwardSlot(view->GetCom("Btn_SoltMachine")), View(view), Index(index) {}

// The pointer leads into the service's vector, so it must not be kept once that list may have been
// rebuilt.
RaffleInfo* SlotRateTask::Info() const {
    std::vector<RaffleInfo>& tasks = SlotMachineServices::Instance().RaffleInfos;
    return Index < std::ssize(tasks) ? &tasks[Index] : nullptr;
}

SlotRateTask::TaskState SlotRateTask::State() const {
    if (!SlotMachineServices::Instance().CanGetAward(Index)) return NotReached;
    // Info() can't be null here: a reached index is at most the last one in the list.
    return Info()->State == 1 ? Claimed : Claimable;
}

int SlotRateTask::NowSelectIndex() const {
    if (!Info()) return 0;
    // A single option counts as chosen. This also covers a list cut down to its choice, where
    // SelectIndex may still say 3. NoChoice becomes 0.
    return Info()->ItemDatas.size() == 1 ? 1 : std::max(0, Info()->SelectIndex);
}

std::vector<ItemData> SlotRateTask::GetAwardItemMeg() const {
    return Info() ? Info()->ItemDatas : std::vector<ItemData>();
}

// A reached task sends the choice to the server as a claim, an unreached one only notes it
// locally, and a claimed one ignores it.
void SlotRateTask::SetSelect(int, int value) {
    if (State() == Claimable)
        ServerHelper::raffleAward(Info()->Config->Id, value,
                                  [] { UIServices::Instance().UpdateWindow(UiEnum::Panel_SlotMachine); });
    else if (Info() && State() == NotReached)
        Info()->SelectIndex = value;
}

void SlotRateTask::Update() {
    constexpr int drawsOf = 302421, violet = 1;
    const RaffleInfo* task = Info();
    View->SetVisible(task != nullptr);
    if (!task) return;
    View->SetTitle(LanguageHelper::GetLanguageFormat(
        drawsOf, {SlotMachineServices::Instance().RaffleCount, task->Config->RaffleTime}));
    SetPart(View->GetController("canUse"), State());
    // Has to return before the lookup below, where a choice of 0 would ask for index -1.
    if (NowSelectIndex() == 0) return SetNeedSelect(violet);
    SetHaveSelect(task->ItemDatas.at(NowSelectIndex() - 1));
    SetPart(Com->GetController("CanChange"), task->ItemDatas.size() > 1 && State() == NotReached);
    ShowMask(State() == Claimed);
}

void SlotRateTask::OnClickMy(UiTouch& touch) {
    touch.StopPropagation();
    if (State() == Claimable && NowSelectIndex() > 0)
        SetSelect(0, NowSelectIndex());
    else if (GetAwardItemMeg().size() == 1)
        ShowTip();
    else
        Com_SelectAwardSlot::OnClickMy(touch);
}

} // namespace Morvell
