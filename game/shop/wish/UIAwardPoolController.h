#pragma once
// What each level of the wishing well hides.

#include "game/ui/BaseUi.h"

namespace Morvell {

class UIAwardPoolController : public BaseUi {
public:
    void UpdatePanel(bool isOpen) override;

protected:
    void GetAllComponent() override;

private:
    Ref<UiList> List_Pool;
    int _levels = 0;
};

} // namespace Morvell
