#pragma once
// The packs that the wishing well sells.

#include "game/app/framework/GameModule.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIWishingGiftController : public BaseUi, public IUpdateTime, public IAutoClose, public INewDayUpdateUI {
public:
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;
    bool AutoCloseState() override;

protected:
    void GetAllComponent() override;
    void OnClickCom_BlackBG() override {} // a tap beside it does not close it

private:
    Ref<UiList> List_Gift;
};

} // namespace Morvell
