#pragma once
// Panel_PopGift: all pop-up offers that run, side by side. It closes with the last one.

#include "game/app/framework/GameModule.h"
#include "game/shop/offers/TimeOperateGiftServices.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIPopGiftController : public BaseUi, public IUpdateTime {
public:
    Morvell::WinType WinType() const override { return Morvell::WinType::Screen; }
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;

private:
    void GetAllComponent() override;

    Ref<UiList> ListContent;
    std::vector<TimeOperateGiftServices::Gift> showModel;
};

} // namespace Morvell
