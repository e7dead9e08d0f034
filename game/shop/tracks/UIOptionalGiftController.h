#pragma once
// The gifts that the player puts together himself, for money or for an advert. His choices stay on this device.

#include "game/app/framework/GameModule.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIOptionalGiftController : public BaseUi, public ICloseOther, public IUpdateTime, public IAutoClose, public INewDayUpdateUI {
public:
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;
    bool AutoCloseState() override;

protected:
    void GetAllComponent() override;
    void DoClosePanel_Derive() override;

private:
    Ref<UiList> ListContent;
    Ref<UiText> TextTimeValue;
};

} // namespace Morvell
