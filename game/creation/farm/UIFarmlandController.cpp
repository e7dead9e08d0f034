/*
 * Runs the farm's window. FillList is the way in for opening, reaping and watering alike: it lets
 * FarmService bring the states up to date, then gives each visible plot to a UIFarmItem. The items
 * run their own countdowns on the service's signal, so this class must stop them before it drops
 * items or closes. The two buttons are refreshed apart from the list, also on each UpdateTime,
 * because a plot can turn ripe while the window is open.
 */
#include "game/creation/farm/UIFarmlandController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "game/app/framework/EventServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/creation/farm/UIFarmItem.h"
#include "game/net/requests/FarmRequests.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

void UIFarmlandController::GetAllComponent() {
    List_Farmland = ContentPane()->GetList("List_Farmland");
    Btn_GetAll = ContentPane()->GetButton("Btn_GetAll");
    Btn_Water = ContentPane()->GetButton("Btn_Water");
}

void UIFarmlandController::AddEvent() {
    ListenClick<&UIFarmlandController::OnClickGetAll>(Btn_GetAll);
    ListenClick<&UIFarmlandController::OnClickWater>(Btn_Water);
}

void UIFarmlandController::OpenPanel_Derive() {
    EventServices::AddListener<&UIFarmlandController::OnMainMenuChange>(CustomEventType::MainMenuStateChange, this);
    UIServices::Instance().ShowContent_Main(false);
    FillList();
}

void UIFarmlandController::DoClosePanel_Derive() {
    EventServices::RemoveListener<&UIFarmlandController::OnMainMenuChange>(CustomEventType::MainMenuStateChange, this);
    UIServices::Instance().ShowContent_Main(true);
    // The service outlives the window, so items still signed up would go on being called after the
    // close.
    StopCountdowns();
}

void UIFarmlandController::OnClickBtn_Close() {
    // Only the close button refreshes the home window; a change of the main menu just closes this
    // one.
    ClosePanel();
    if (const auto home = UIServices::Instance().TryGetOpeningWindow<BaseUi>(UiEnum::Panel_Home))
        home->UpdatePanel(false);
}

Ref<UiObject> UIFarmlandController::GetGuideTarget(const std::vector<int>& targetArgs) {
    // The argument is a place in the sorted list, counted from 0, and not a plot's id.
    const Ref<UIFarmItem> plot = targetArgs.empty() ? nullptr : List_Farmland->ItemAt(targetArgs[0]).As<UIFarmItem>();
    return plot ? plot->Btn_Plant : nullptr;
}

void UIFarmlandController::FillList() {
    FarmService& farm = FarmService::Instance();
    farm.UpdateFarmData();
    // Works on a copy, so that hiding and sorting leave the service's own list as it is.
    std::vector<FarmData> shown = farm.FarmLst;
    std::erase_if(shown, [](const FarmData& plot) { return !plot.Visible; });
    std::ranges::sort(shown, {}, &FarmData::Id);
    // Must come before the number of items changes: StopCountdowns goes through the items in the
    // list and would miss those that a shorter list has dropped.
    StopCountdowns();
    List_Farmland->SetNumItems(static_cast<int>(shown.size()));
    List_Farmland->ScrollTop();
    for (int i = 0; i < List_Farmland->NumItems(); ++i) List_Farmland->ItemAt(i).As<UIFarmItem>()->Init(shown[i]);
    RefreshButtons();
}

void UIFarmlandController::StopCountdowns() {
    for (int i = 0; i < List_Farmland->NumItems(); ++i) List_Farmland->ItemAt(i).As<UIFarmItem>()->OnClose();
}

void UIFarmlandController::RefreshButtons() {
    Btn_GetAll->SetVisible(FarmService::Instance().HaveCanReapFarm());
    Btn_Water->SetGrayed(!FarmService::Instance().HaveCanWaterFarm());
}

void UIFarmlandController::OnClickGetAll() {
    ServerHelper::ReapFarm(0, ServerHelper::FarmReap_SendData::All, Guard([this] { FillList(); }));
}

void UIFarmlandController::OnClickWater() {
    constexpr int noneLeft = 302235, nothingGrows = 302236;
    const FarmService& farm = FarmService::Instance();
    UIServices& ui = UIServices::Instance();
    // With no waterings left and nothing growing, the toast about the waterings wins.
    if (!farm.HaveCanWaterFarm())
        return ui.ShowToast(LanguageHelper::GetLanguage(farm.LeftWaterCount < 1 ? noneLeft : nothingGrows));
    ui.OpenWindow(UiEnum::Panel_Water, UiLayer::Middle, UiPackageEnum::Main, false, WindowAnimationType::None,
                  {std::function<void()>(Guard([this] { FillList(); }))});
}

} // namespace Morvell
