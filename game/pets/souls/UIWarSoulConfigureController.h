#pragma once
// Asks for the place of a war soul in the line-up that is being changed. Opened with the soul's id.

#include "game/ui/BaseUi.h"

namespace Morvell {

class UIWarSoulConfigureController : public BaseUi {
    void GetAllComponent() override;
    void SetValues(const Values& values) override { _soulId = Arg<int>(values, 0); }
    void AddEvent() override;
    void UpdatePanel(bool isOpen) override;
    void OnClickPlace(UiTouch& touch);

    Ref<UiList> List_Selects;
    int _soulId = 0;
};

} // namespace Morvell
