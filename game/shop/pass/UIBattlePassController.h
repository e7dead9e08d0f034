#pragma once
// The battle pass: a row for each level and one for the bank, below the season's name and the level's bar.

#include "game/app/framework/GameModule.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIBattlePassController : public BaseUi, public ICloseOther, public IUpdateTime {
public:
    /// The level's bar, the rows, and whether it is bought.
    void RefreshBattlePass();
    static void ShowBuyPassUI();

    std::vector<int> ShowTopRes() const override;
    void SetText() override;
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DoClosePanel_Derive() override;

private:
    void OnClickBuy() { ShowBuyPassUI(); }
    void OnClickHelp();

    Ref<UiList> List_Rewards;
    Ref<UiButton> Btn_Buy, Btn_Help;
    Ref<UiText> Text_Consume;
    Ref<SceneObject> UiEffect;
};

} // namespace Morvell
