#pragma once
// Panel_SelectPet: marks the pets for a trade-in.

#include "game/ui/BaseUi.h"

namespace Morvell {

class UISelectPetController : public BaseUi {
public:
    void UpdatePanel(bool isOpen) override;

private:
    void GetAllComponent() override;
    void AddEvent() override;
    void OnClickPet(UiTouch& touch);

    Ref<UiList> List_Content;
};

} // namespace Morvell
