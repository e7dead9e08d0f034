#pragma once
// The list of the small games that are open.

#include "game/creation/MiniGameService.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIMiniGameController : public BaseUi, public INewDayUpdateUI {
    class Com_MiniGameBase;
    class Com_ShootBall;

    void GetAllComponent() override;
    void OpenPanel_Derive() override;
    void UpdatePanel(bool isOpen) override;
    void OnClickBtn_Close() override;

    Ref<UiList> ListContent;
    std::vector<MiniGameType> _games;
};

} // namespace Morvell
