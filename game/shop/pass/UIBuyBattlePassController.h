#pragma once
// What the bought pass brings, and its price. Near the season's end it warns before it buys.

#include "game/app/framework/GameModule.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIBuyBattlePassController : public BaseUi, public IUpdateTime, public INewDayUpdateUI {
public:
    void SetText() override;
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;

protected:
    void AddEvent() override;

private:
    void OnClickBuy();
};

} // namespace Morvell
