#pragma once
// The result of a level of the turret game. Values: 1 for a win, and the rewards.

#include "game/app/items/ItemData.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/List_Awards.h"

namespace Morvell {

class UISettleShootBallController : public BaseUi {
    void GetAllComponent() override;
    void SetValues(const Values& values) override;
    void SetText() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void OnClickBtn_Close() override;
    void OnClickBtn_Func();

    Ref<UiButton> Btn_Func;
    std::unique_ptr<List_Awards> _awards;
    int com_State = 0;
    std::vector<ItemData> itemDatas;
};

} // namespace Morvell
