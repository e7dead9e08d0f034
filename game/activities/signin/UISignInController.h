#pragma once
// The month's sign-in: a cell for each day, the box for enough days, and the gifts of energy.

#include "game/app/framework/GameModule.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UISignInController : public BaseUi, public IUpdateTime, public INewDayUpdateUI {
public:
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;

private:
    class Btn_SignInItem;
    void ShowEndAward();
    void OnClickBtn_GetSignIn();
    void OnClickBtn_EnergyGet();
    void OnClickEndAward();
    void OnClickBtn_Box(UiTouch& touch);

    Ref<UiList> ListAwart, ListEnergys;
    Ref<UiButton> Btn_GetSignIn, Btn_SignInEndAward, Btn_EnergyGet;
    Ref<UiComponent> Com_EnergyGet;
};

} // namespace Morvell
