/*
 * Runs four small dialogs over the farm: planting, stopping, unlocking and watering. SetValues
 * takes the plot and the refresh callback, the update methods show the crop or the cost, and the
 * button handlers check what can be checked locally before they send a request. The refresh
 * callback travels with the request, so the farm is drawn again by the request's callback and not
 * by the click. The crop and time choices are kept with the player, which lets the planting window
 * start from the last ones.
 */
#include "game/creation/farm/FarmDialogs.h"

#include "engine/base/Text.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/items/ItemServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/FarmRules.h"
#include "game/config/rows/FarmRows.h"
#include "game/net/requests/FarmRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/PriceColor.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell {

namespace {
using Refresh = std::function<void()>;
using ServerHelper::FarmPlant_SendData;

// The holder may be a list entry or the whole window; either way it must be a component with a
// child named Btn_Item.
Btn_ItemContainer& CellIn(const Ref<UiObject>& holder) {
    return UiKitHelper::GetUiListChild<Btn_ItemContainer>(holder.As<UiComponent>()->GetChild("Btn_Item"));
}

// Checks the amount and takes nothing away. Owning exactly the price is enough: 5 of 5 passes,
// while 4 of 5 shows the toast and returns false.
bool CanPayOrSay(int itemId, int price) {
    constexpr int notEnough = 302103;
    if (Player().GetItemNum(itemId) >= price) return true;
    UIServices::Instance().ShowToast(LanguageHelper::GetLanguage(notEnough));
    return false;
}

/// A choice that was made on a better plot may lie beyond this one's list.
void SelectNearest(const Ref<UiList>& list, int choice) {
    // With 3 entries, a choice of 5 becomes 2 and a choice of -1 becomes 0. An empty list gives
    // -1, no selection, because the upper bound is applied last.
    list->SetSelectedIndex(std::min(std::max(choice, 0), list->NumItems() - 1));
}
} // namespace

// The returned callback holds its own copy of onSuccess, so refreshing does not read the window
// when the request calls back. Closing does need the window and therefore goes through Guard. The
// farm is refreshed first, then the window closes.
std::function<void()> FarmDialog::RefreshAndClose() {
    return [refresh = onSuccess, close = Guard([this] { ClosePanel(); })]() mutable {
        if (refresh) refresh();
        close();
    };
}

void FarmDialog::ShowThing(int itemId, int count) { CellIn(ContentPane()).SetData(itemId, -1, count); }

// --- planting ---

void UISelectCropController::GetAllComponent() {
    List_Crops = ContentPane()->GetList("List_Crops");
    List_SelectTime = ContentPane()->GetList("List_SelectTime");
    List_Crops->OnClickItem.Add<&UISelectCropController::OnClickCrop>(this);
    List_SelectTime->OnClickItem.Add<&UISelectCropController::OnClickTime>(this);
    // The renderer reads farmPlantCFG when an option is drawn, not when it is set here, so the row
    // must be known before the list gets its item count. Time is in seconds: 8 * SecondsOfHour is
    // shown as 8.
    List_SelectTime->SetItemRenderer([this](int index, const Ref<UiObject>& option) {
        constexpr int hoursText = 1001, hoursOfDay = 24;
        const int hours = farmPlantCFG->Time.at(index) / FarmRules::SecondsOfHour % hoursOfDay;
        option.As<UiButton>()->SetTitle(TrimText(LanguageHelper::GetLanguageFormat(hoursText, {hours})));
    });
}

void UISelectCropController::SetValues(const Values& values) {
    _plot = Arg<FarmData>(values, 0).FarmInfo;
    onSuccess = Arg<Refresh>(values, 1);
    // A plot of level 0 uses the row of level 1.
    farmPlantCFG = ConfigService::Get<FarmPlantConfig>(std::max(_plot.level, 1));
}

void UISelectCropController::SetText() {
    constexpr int level = 302118;
    ContentPane()
        ->GetText("Text_Level")
        ->SetText(LanguageHelper::Labelled(LanguageHelper::GetLanguage(level), std::to_string(_plot.level)));
}

void UISelectCropController::AddEvent() {
    ListenClick<&UISelectCropController::OnClickHelp>(ContentPane()->GetChild("Btn_Help"));
    ListenClick<&UISelectCropController::OnClickOK>(ContentPane()->GetChild("Btn_OK"));
}

// The order matters: the lists get their counts first because SelectNearest limits the choice by
// NumItems, and the time is selected before ShowCrops, which reads the amount for it. Without a
// row the lists are left untouched.
void UISelectCropController::UpdatePanel(bool) {
    constexpr int highestLevel = 130159;
    if (!farmPlantCFG) return;
    const Ref<UiProgressBar> bar = ContentPane()->GetProgress("Progress_Level");
    bar->SetMax(static_cast<float>(farmPlantCFG->Exp));
    bar->SetValue(static_cast<float>(_plot.exp));
    // An Exp of 0 marks the highest level, where a text replaces the fraction.
    bar->GetText("title")->SetText(farmPlantCFG->Exp == 0 ? LanguageHelper::GetLanguage(highestLevel)
                                                          : fmt::format("{}/{}", _plot.exp, farmPlantCFG->Exp));
    List_SelectTime->SetNumItems(static_cast<int>(farmPlantCFG->Time.size()));
    List_Crops->SetNumItems(static_cast<int>(farmPlantCFG->ItemId.size()));
    SelectNearest(List_SelectTime, Player().FarmTimeSelectIndex);
    SelectNearest(List_Crops, Player().FarmCropSelectIndex);
    ShowCrops();
}

// The amount depends on the chosen time and not on the crop: with time index 1, every cell shows
// Amount[1]. Amount therefore needs an entry for each entry of Time, as at() throws beyond the
// end.
void UISelectCropController::ShowCrops() {
    for (int i = 0; i < List_Crops->NumItems(); ++i) {
        Btn_ItemContainer& cell = CellIn(List_Crops->ItemAt(i));
        cell.ResponseParent = true;
        cell.SetData(farmPlantCFG->ItemId.at(i), -1, farmPlantCFG->Amount.at(List_SelectTime->SelectedIndex()));
    }
}

void UISelectCropController::OnClickCrop() {
    // Stored with the player so that UpdatePanel can select the same crop when the window is
    // opened again.
    Player().FarmCropSelectIndex.SetValue(List_Crops->SelectedIndex());
    ShowCrops();
    CellIn(List_Crops->ItemAt(List_Crops->SelectedIndex())).ShowTip();
}

// Another time means another amount, so the crop cells are filled again after the choice is
// stored.
void UISelectCropController::OnClickTime() {
    Player().FarmTimeSelectIndex.SetValue(List_SelectTime->SelectedIndex());
    ShowCrops();
}

void UISelectCropController::OnClickHelp() {
    constexpr int title = 530008, help = 530005;
    UIServices::Instance().OpenDescribe(LanguageHelper::GetLanguage(title), {LanguageHelper::GetLanguage(help)});
}

void UISelectCropController::OnClickOK() {
    if (!farmPlantCFG) return;
    // The request carries the item id and the seconds from the row, not the list positions.
    ServerHelper::PlantFarm(_plot.fieldId, FarmPlant_SendData::Plant,
                            farmPlantCFG->ItemId.at(List_Crops->SelectedIndex()),
                            farmPlantCFG->Time.at(List_SelectTime->SelectedIndex()), RefreshAndClose());
}

Ref<UiObject> UISelectCropController::GetGuideTarget(const std::vector<int>& targetArgs) {
    return !targetArgs.empty() && targetArgs[0] == 0 ? ContentPane()->GetChild("Btn_OK") : nullptr;
}

// --- stopping ---

void UIStopPlantController::SetValues(const Values& values) {
    _plot = Arg<FarmData>(values, 0).FarmInfo;
    onSuccess = Arg<Refresh>(values, 1);
}

void UIStopPlantController::AddEvent() {
    ListenClick<&UIStopPlantController::OnClickOK>(ContentPane()->GetChild("Btn_OK"));
}

void UIStopPlantController::OnClickOK() {
    // Only the FarmInfo was kept at opening, so a new FarmData is built from it to get the state
    // as it is now.
    if (FarmData(_plot).State != FarmState::Growing) return ClosePanel(); // it has ripened while he was asked
    ServerHelper::PlantFarm(_plot.fieldId, FarmPlant_SendData::Stop, _plot.plantId, _plot.time, RefreshAndClose());
}

// --- unlocking ---

void UIUnlockFarmController::SetValues(const Values& values) {
    farmId = Arg<int>(values, 0);
    onSuccess = Arg<Refresh>(values, 1);
}

void UIUnlockFarmController::AddEvent() {
    ListenClick<&UIUnlockFarmController::OnClickOK>(ContentPane()->GetChild("Btn_OK"));
}

// Fills itemId and itemNum, which OnClickOK uses for its check, so the price shown and the price
// checked are the same.
void UIUnlockFarmController::UpdatePanel(bool) {
    const FarmConfig* row = ConfigService::Get<FarmConfig>(farmId);
    if (!row) return;
    const ItemData cost = ItemServices::Instance().ParseConsume(row->UnlockUse, '_');
    itemId = cost.Id, itemNum = cost.Num;
    ShowThing(itemId, 0);
    CellIn(ContentPane()).NoClick = true;
    const Ref<UiText> price = ContentPane()->GetText("Text_Num");
    price->SetText(fmt::format("X{}", itemNum));
    SetPriceColor(price, Player().GetItemNum(itemId) >= itemNum);
}

// Too few items end in the toast; the request is not sent and the window stays open.
void UIUnlockFarmController::OnClickOK() {
    if (CanPayOrSay(itemId, itemNum)) ServerHelper::UnlockFarm(farmId, RefreshAndClose());
}

// --- watering ---

void UIWaterController::SetValues(const Values& values) { onSuccess = Arg<Refresh>(values, 0); }

// Besides the texts, this sets WaterCostCount, the price that OnClickExpedite later checks against
// the player's gems.
void UIWaterController::SetText() {
    constexpr int sooner = 530007, leftToday = 110173;
    FarmService& farm = FarmService::Instance();
    const std::string left = fmt::format("{}/{}", farm.LeftWaterCount, farm.MaxWaterCount);
    ContentPane()->GetText("Text_Content")->SetText(LanguageHelper::GetLanguageFormat(sooner, {farm.WaterReduceHour}));
    ContentPane()->GetText("Text_CountTip")->SetText(LanguageHelper::GetLanguageFormat(leftToday, {left}));
    WaterCostCount = farm.WaterCostCount();
    const Ref<UiText> price = ContentPane()->GetButton("Btn_Expedite")->GetText("Text_Num");
    price->SetText(std::to_string(WaterCostCount));
    SetPriceColor(price, Player().GetItemNum(GoodsId::Gem) >= WaterCostCount);
}

void UIWaterController::AddEvent() {
    ListenClick<&UIWaterController::OnClickExpedite>(ContentPane()->GetChild("Btn_Expedite"));
}

void UIWaterController::UpdatePanel(bool isOpen) {
    // Count and price may have changed since the window was opened, so a later update reads them
    // again.
    if (!isOpen) SetText();
}

void UIWaterController::OnClickExpedite() {
    constexpr int watered = 302239, nothingGrows = 302236;
    if (!FarmService::Instance().HaveCanWaterFarm()) { // the last crop has ripened while he was asked
        UIServices::Instance().ShowToast(LanguageHelper::GetLanguage(nothingGrows));
        return ClosePanel();
    }
    if (!CanPayOrSay(static_cast<int>(GoodsId::Gem), WaterCostCount)) return;
    // The window closes right after sending, so the callback captures a copy of the refresh
    // function and nothing of the window itself.
    ServerHelper::WaterFarm([refresh = onSuccess] {
        if (refresh) refresh();
        UIServices::Instance().ShowToast(LanguageHelper::GetLanguage(watered));
    });
    ClosePanel();
}

} // namespace Morvell
