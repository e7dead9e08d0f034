#pragma once
// Tells in the battle that the player may shoot once more, then closes itself.

#include "game/ui/BaseUi.h"

namespace Morvell {

class UIBattleHintController : public BaseUi {
protected:
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;
};

} // namespace Morvell
