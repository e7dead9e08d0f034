#pragma once
// The list of the small games that are open.

#include "game/config/Enums.h"
#include "game/creation/turret/MiniGameService.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIMiniGameController : public BaseUi, public INewDayUpdateUI {
    class Com_MiniGameBase;
    class Com_ShootBall;

    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void UpdatePanel(bool isOpen) override;
    void OnClickBtn_Close() override;
    /// The top bar leads to the shop, which has no way out while this window keeps the tabs hidden.
    void OnMainMenuChange(MainMenuType) { OnClickBtn_Close(); }

    Ref<UiList> ListContent;
    std::vector<MiniGameType> _games;
};

} // namespace Morvell
