#pragma once
// What was earned while the player was away.

#include "game/activities/offline/EarningsWindow.h"
#include "game/app/framework/GameModule.h"

namespace Morvell {

class UIOffLineController : public EarningsWindow, public IUpdateTime {
public:
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;

private:
    void OnClickBtn_LineGet();
    void OnClickBtn_LineFastGet();

    Ref<UiList> ListTitle;
    std::vector<ItemData> showTitle; ///< what a minute brings
};

} // namespace Morvell
