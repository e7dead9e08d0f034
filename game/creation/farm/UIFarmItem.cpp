/*
 * Shows one farm plot and turns clicks on it into server requests or windows. The widget keeps the
 * plot's id and looks the plot up in FarmService again whenever it needs it. RefreshView is the
 * centre: it picks the page for the plot's state and, for a growing crop, starts a countdown that
 * the service's frame signal drives until the time is up. Unlocking, planting and reaping pass on
 * a callback that leads back to RefreshView.
 */
#include "game/creation/farm/UIFarmItem.h"

#include "engine/base/Log.h"
#include "engine/ui/UiButton.h"
#include "game/app/account/TimeHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/FarmRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/net/requests/FarmRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"

namespace Morvell {

namespace {
void OpenOverFarm(UiEnum window, Values values) {
    UIServices::Instance().OpenWindow(window, UiLayer::Middle, UiPackageEnum::Main, false, WindowAnimationType::None,
                                      std::move(values));
}
} // namespace

void UIFarmItem::InitChildCom() {
    Loader_Image = GetLoader("Loader_Image");
    Loader_Icon = GetLoader("Loader_Icon");
    Text_Num = GetText("Text_Num");
    Text_UnlockTip = GetText("Text_UnlockTip");
    Text_Time = GetText("Text_Time");
    Btn_Unlock = GetButton("Btn_Unlock");
    Btn_Plant = GetButton("Btn_Plant");
    Btn_Get = GetButton("Btn_Get");
    Btn_Unlock->OnClick.Add<&UIFarmItem::OnClickUnlock>(this);
    Btn_Plant->OnClick.Add<&UIFarmItem::OnClickPlant>(this);
    Btn_Get->OnClick.Add<&UIFarmItem::OnClickGet>(this);
}

void UIFarmItem::Init(const FarmData& data) {
    _farmId = data.Id();
    RefreshView();
}

// An id of 0 means that Init has not named a plot yet, so the service is not asked and logs no
// unknown id.
FarmData* UIFarmItem::Plot() const { return _farmId == 0 ? nullptr : FarmService::Instance().TryGetFarmData(_farmId); }

// The answer can come after the widget has left the screen. Refreshing then could start the
// countdown again after the window had stopped it.
std::function<void()> UIFarmItem::UpdateUI() {
    return [self = Ref<UIFarmItem>(this)] {
        if (self && self->IsOnScreen()) self->RefreshView();
    };
}

void UIFarmItem::RefreshView() {
    // The countdown ends first, whatever the state is now. ShowCrop starts it again for a growing
    // plot, so a refresh does not sign up on top of the last one.
    OnClose();
    const FarmData* plot = Plot();
    if (!plot) return;
    SetPage("state", static_cast<int>(plot->State));
    if (plot->State == FarmState::Locked) Text_UnlockTip->SetText(FarmService::GetFarmOpenDesText(_farmId));
    if (plot->State == FarmState::Growing || plot->State == FarmState::Ripe) ShowCrop(*plot);
}

void UIFarmItem::ShowCrop(const FarmData& plot) {
    const std::string id = std::to_string(plot.FarmInfo.plantId);
    const ItemConfig* crop = ConfigService::Get<ItemConfig>(plot.FarmInfo.plantId);
    if (!crop) return LogError("没有找到该物品：{}", id);
    const bool isRipe = plot.State == FarmState::Ripe;
    Loader_Icon->SetUrl(UiKitHelper::GetItemIcon(crop->Icon));
    Text_Num->SetText(std::to_string(plot.FarmInfo.plantCount));
    Loader_Image->SetUrl(UiKitHelper::Main + (isRipe ? "crop_" + id : "youmiao"));
    if (isRipe) return;
    ShowTimerText(plot.GetLeftSeconds());
    OnOpen();
}

std::int64_t UIFarmItem::GetLeftTime() const {
    const FarmData* plot = Plot();
    return plot ? plot->GetLeftSeconds() : -1;
}

void UIFarmItem::ShowTimerText(std::int64_t seconds) {
    // Update calls this each frame, but the text is set only when the number of seconds differs
    // from the last one shown.
    if (std::exchange(_shownSeconds, seconds) != seconds)
        Text_Time->SetText(TimeHelper::GetSecondsFormatText(seconds, R"(hh\:mm\:ss)"));
}

void UIFarmItem::OnOpen() { FarmService::Instance().AddUpdate<&UIFarmItem::Update>(this); }
void UIFarmItem::OnClose() { FarmService::Instance().RemoveUpdate<&UIFarmItem::Update>(this); }

void UIFarmItem::Update() {
    FarmData* plot = Plot();
    if (plot && plot->State == FarmState::Growing) {
        if (const std::int64_t left = GetLeftTime(); left > 0) return ShowTimerText(left);
        // The plot must be ripe before the refresh: were it still Growing, ShowCrop would start
        // the countdown anew. The change is made on the service's own plot, so HaveCanReapFarm
        // sees it too.
        plot->SetState(FarmState::Ripe);
    }
    RefreshView();
}

void UIFarmItem::OnClickUnlock() {
    const FarmConfig* row = ConfigService::Get<FarmConfig>(_farmId);
    if (!row) return;
    // Type 0 goes straight to the server; other types first open a window, which gets the id and
    // the callback.
    if (row->UnlockType == 0) return ServerHelper::UnlockFarm(_farmId, UpdateUI());
    OpenOverFarm(UiEnum::Panel_UnlockFarm, {_farmId, UpdateUI()});
}

void UIFarmItem::OnClickPlant() {
    if (const FarmData* plot = Plot()) OpenOverFarm(UiEnum::Panel_SelectCrop, {*plot, UpdateUI()});
}

void UIFarmItem::OnClickGet() {
    const FarmData* plot = Plot();
    if (!plot) return;
    if (plot->State == FarmState::Ripe)
        ServerHelper::ReapFarm(_farmId, ServerHelper::FarmReap_SendData::One, UpdateUI());
    else if (plot->State == FarmState::Growing)
        OpenOverFarm(UiEnum::Panel_StopPlant, {*plot, UpdateUI()});
}

} // namespace Morvell
