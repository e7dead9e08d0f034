#pragma once
// The saving pot: how full it is, and the button that breaks it.

#include "game/app/framework/GameModule.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UISavingPotController : public BaseUi, public IUpdateTime {
public:
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;

private:
    void OnClickBuy();

    Ref<UiButton> Btn_SavingBuy;
    Ref<UiObject> ProImage;
    Ref<UiText> TextTimeValue;
    float ProImageMaxWidth = 0;
};

} // namespace Morvell
