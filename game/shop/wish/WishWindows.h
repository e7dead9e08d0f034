#pragma once
// Beside the wishing well: the packs that it sells, and what each of its levels hides.

#include "game/ui/BaseUi.h"

namespace Morvell {

class UIWishingGiftController : public BaseUi, public IAutoClose, public INewDayUpdateUI {
public:
    void UpdatePanel(bool isOpen) override;
    bool AutoCloseState() override;

protected:
    void GetAllComponent() override;
    void OnClickCom_BlackBG() override {} // a tap beside it does not close it

private:
    Ref<UiList> List_Gift;
};

class UIAwardPoolController : public BaseUi {
public:
    void UpdatePanel(bool isOpen) override;

protected:
    void GetAllComponent() override;

private:
    Ref<UiList> List_Pool;
    int _levels = 0;
};

} // namespace Morvell
