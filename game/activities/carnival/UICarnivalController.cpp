/*
 * Shows the carnival's tasks and its shop goods as two lists on one panel. InitTaskLst and
 * InitRechargeLst first collect ids, then call ShowTab, and last set the item count, for which the
 * renderers fill a row per id. Rows look their data up by id, and the callback they are given runs
 * the same Init method again, so list, currency and red tips are refreshed together. UpdateTime
 * redraws only the two remaining times.
 */
#include "game/activities/carnival/UICarnivalController.h"

#include "game/activities/carnival/CarnivalService.h"
#include "game/activities/tasks/TaskRow.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ActivityRows.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/PriceColor.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell {

namespace {
class CarnivalTaskItem : public TaskRow {
public:
    explicit CarnivalTaskItem(const Ref<UiComponent>& com) : TaskRow(com, "Brn_Get") {}

private:
    void Show(const TaskData& task) override {
        // Indexed by TaskState. The button's first two pages stand in the opposite order to the
        // enum, so state 0 shows page 1 and state 1 shows page 0.
        constexpr int pageOfState[] = {1, 0, 2};
        Com->GetText("Text_Num")->SetText(std::to_string(task.GetAwardMeg(0).Num));
        BtnGet->SetPage("state", pageOfState[static_cast<int>(task.State)]);
    }
};

// A row of the shop. The click handler is added once in the constructor and reads the id and
// callback that Init stored last, so Init can be repeated for another good without adding
// handlers.
class CarnivalRechargeItem : public RefTarget {
public:
    explicit CarnivalRechargeItem(const Ref<UiComponent>& com)
        : Com(com), Btn_Get(com->GetButton("Brn_Get")), Btn_Award(com->GetButton("Btn_Award")) {
        Btn_Get->OnClick.Add<&CarnivalRechargeItem::OnBtnGetClick>(this);
    }
    const Ref<UiComponent> Com;

    void Init(int shopId, std::function<void()> getItemEnd) {
        _shopId = shopId;
        OnGetItemEnd = std::move(getItemEnd);
        const CarnivalItemInfo* good = CarnivalService::Instance().GetShopItemInfo(shopId);
        if (!good) return;
        Com->GetText("Text_Num")->SetText(std::to_string(good->NeedNum));
        // A sold-out good keeps the colour of a price that can be paid, since only TooDear changes
        // it.
        SetPriceColor(Com->GetText("Text_Num"), good->State != CarnivalItemInfo::Stock::TooDear);
        Com->GetText("Text_ExchNum")->SetText(fmt::format("{}/{}", good->LeftCount, good->LimitedCount));
        const std::vector<ItemData> things = AwardServices::Instance().GetAwardMeg(std::vector{good->AwardID});
        if (!things.empty()) Btn_Award.SetData(things.front());
        Btn_Get->SetTouchable(good->State == CarnivalItemInfo::Stock::CanBuy);
        // Relies on the order of Stock: page 0 is CanBuy, 1 is TooDear and 2 is SoldOut.
        Btn_Get->SetPage("state", static_cast<int>(good->State));
        Com->SetPage("IsSoldOut", good->State == CarnivalItemInfo::Stock::SoldOut);
    }

private:
    void OnBtnGetClick() {
        // The popup receives the shop id and, after it, the callback that redraws this list.
        UIServices::Instance().OpenWindow(UiEnum::Panel_CarnivalRechargePop, UiLayer::Middle, UiPackageEnum::Season,
                                          false, WindowAnimationType::None, {_shopId, OnGetItemEnd});
    }

    const Ref<UiButton> Btn_Get;
    Btn_ItemContainer Btn_Award;
    int _shopId = 0;
    std::function<void()> OnGetItemEnd;
};
} // namespace

void UICarnivalController::GetAllComponent() {
    Com_BG = ContentPane()->GetCom("Com_BG");
    List_Label = ContentPane()->GetList("List_Label");
    List_Task = ContentPane()->GetList("List_Task");
    // Reads _tasks by index, so _tasks must be filled before SetNumItems is called.
    List_Task->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        auto& row = UiKitHelper::GetUiListChild<CarnivalTaskItem>(item);
        row.Com->GetLoader("Loader_Icon")->SetUrl(CurrencyIcon());
        row.Init(_tasks.at(index), Guard([this](TaskData&) { InitTaskLst(); }));
    });
    List_Exchange = ContentPane()->GetList("List_Exchange");
    List_Exchange->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        auto& row = UiKitHelper::GetUiListChild<CarnivalRechargeItem>(item);
        row.Com->GetLoader("Loader_Icon")->SetUrl(CurrencyIcon());
        row.Init(_goods.at(index), Guard([this] { InitRechargeLst(); }));
    });
}

void UICarnivalController::AddEvent() {
    // The Tab values double as child positions in List_Label, Tasks 0 and Exchange 1.
    ListenClick<&UICarnivalController::InitTaskLst>(List_Label->GetChildAt(Tasks));
    ListenClick<&UICarnivalController::InitRechargeLst>(List_Label->GetChildAt(Exchange));
}

void UICarnivalController::UpdatePanel(bool) {
    ShowName(ContentPane()->GetCom("Com_Title"));
    Com_BG->GetLoader("Loader_Item")->SetUrl(CurrencyIcon());
    InitTaskLst();
    UpdateTime();
}

void UICarnivalController::UpdateTime() {
    const auto show = [this](const char* name, bool isOver, std::int64_t end) {
        constexpr int over = 302171;
        ContentPane()->GetText(name)->SetText(isOver ? LanguageHelper::GetLanguage(over)
                                                     : TimeHelper::GetFutureTimeText(end, UITextTimeType::T0));
    };
    const CarnivalService& carnival = CarnivalService::Instance();
    // The two ends are separate: once the tasks are over, their line shows the closing text while
    // the shop's can still count down.
    show("Text_Task_Time", carnival.IsTaskEnd(), carnival.CarnivalInfo.carnivalTaskEndTime);
    show("Text_Exchange_Time", !carnival.IsOpen(), carnival.CarnivalInfo.carnivalShopEndTime);
}

void UICarnivalController::InitTaskLst() {
    TaskService& tasks = TaskService::Instance();
    _tasks = tasks.CheckOutVisableTask(tasks.CarnivalTask);
    ShowTab(Tasks);
    List_Task->SetNumItems(static_cast<int>(_tasks.size()));
}

void UICarnivalController::InitRechargeLst() {
    std::vector<CarnivalItemInfo> goods = CarnivalService::Instance().ItemInfoLst;
    // Sorts a copy, so the service keeps its own order; goods with equal FunId stay in that order.
    std::ranges::stable_sort(goods, {}, &CarnivalItemInfo::FunId);
    _goods.clear();
    for (const CarnivalItemInfo& good : goods) _goods.push_back(good.shopId);
    ShowTab(Exchange);
    List_Exchange->SetNumItems(static_cast<int>(_goods.size()));
}

void UICarnivalController::ShowTab(Tab tab) {
    CarnivalService& carnival = CarnivalService::Instance();
    // Renews each good's State first, because the red tips below and the shop rows drawn after
    // ShowTab both read it.
    carnival.UpdateShopInfo();
    List_Label->SetSelectedIndex(tab);
    ContentPane()->SetPage("Tab", tab);
    // Carnival() gives an empty row when none runs, so the amount is then left as it was.
    if (carnival.IsOpen())
        Com_BG->GetText("Text_Item")->SetText(std::to_string(Player().GetItemNum(Carnival().ItemID)));
    List_Label->GetButton("Btn_Task")->GetChild("Com_RedTip")->SetVisible(carnival.CheckCarnivalTaskTip());
    List_Label->GetButton("Btn_Exchange")->GetChild("Com_RedTip")->SetVisible(carnival.CheckCarnivalRechargeTip());
}

Vec2 UICarnivalController::GetGlobalPos(FlyItemMoveTargetType) const {
    // Aims at the icon's centre in root coordinates, whatever the target asked for.
    const Ref<UiLoader> icon = Com_BG->GetLoader("Loader_Item");
    return icon->LocalToRoot(icon->Size() / 2.f);
}

} // namespace Morvell
