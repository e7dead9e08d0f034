#pragma once
// The gifts that the carnival sells for money.

#include "game/activities/carnival/CarnivalWindow.h"
#include "game/app/framework/GameModule.h"

namespace Morvell {

class UISeasonGiftController : public CarnivalWindow, public IUpdateTime {
public:
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;
    bool AutoCloseState() override;

private:
    void GetAllComponent() override;

    Ref<UiList> List_Gift;
};

} // namespace Morvell
