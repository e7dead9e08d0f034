#pragma once
// The farm's window: its plots, and the buttons that water and reap them all.

#include "game/app/framework/GameModule.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

enum class MainMenuType;

class UIFarmlandController : public BaseUi, public IUpdateTime {
public:
    /// With a place in the list: that plot's button to plant.
    Ref<UiObject> GetGuideTarget(const std::vector<int>& targetArgs) override;
    void UpdateTime() override { RefreshButtons(); }

private:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;
    void OnClickBtn_Close() override;

    void FillList();
    void StopCountdowns();
    void RefreshButtons();
    void OnMainMenuChange(MainMenuType) { ClosePanel(); }
    void OnClickGetAll();
    void OnClickWater();

    Ref<UiList> List_Farmland;
    Ref<UiButton> Btn_GetAll, Btn_Water;
};

} // namespace Morvell
