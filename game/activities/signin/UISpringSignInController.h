#pragma once
// The holiday's sign-in: its days, each with the slots of its package.

#include "game/app/framework/GameModule.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UISpringSignInController : public BaseUi, public IUpdateTime, public IAutoClose, public INewDayUpdateUI {
public:
    void SetText() override;
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;
    bool AutoCloseState() override;

protected:
    void GetAllComponent() override;

private:
    class Btn_SpringSignIn;

    Ref<UiList> List_Item;
    Ref<UiText> Text_Timer;
};

} // namespace Morvell
