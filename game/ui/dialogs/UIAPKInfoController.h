#pragma once
// Who plays, and with which version of the game: for questions to the makers.

#include "game/ui/BaseUi.h"

namespace Morvell {

class UIAPKInfoController : public BaseUi {
public:
    void UpdatePanel(bool isOpen) override;
};

} // namespace Morvell
