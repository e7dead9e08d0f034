#pragma once
// The message box that shows things: a PopWindowTask with awards opens it.

#include "game/ui/UIPopBase.h"
#include "game/ui/cells/List_Awards.h"

namespace Morvell {

class UIPopItemWindowController : public UIPopBase {
protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;

private:
    std::unique_ptr<List_Awards> _awards;
};

} // namespace Morvell
