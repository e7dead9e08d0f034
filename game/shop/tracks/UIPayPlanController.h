#pragma once
// The rewards for paying, a tab for each track. Those of the month are there only while its period runs.

#include "game/app/framework/GameModule.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/UiListItemEffects.h"

namespace Morvell {

class UIPayPlanController : public BaseUi, public IUpdateTime, public IAutoClose, public INewDayUpdateUI {
public:
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;
    bool AutoCloseState() override;

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override { _track = PayAwardType::Total; }

private:
    void OnClickTab();

    Ref<UiList> ListContent, ListBtn;
    Ref<UiText> TextNumber, TextTime;
    std::unique_ptr<UiListDoMoveVertical> _doMove;
    PayAwardType _track = PayAwardType::Total;
    RightActivity::Rows<PayPlanItemMeg> showData;
};

} // namespace Morvell
