#pragma once
// The shrine: its levels strengthen the hero, its grades open the places of the line-ups.

#include "game/ui/BaseUi.h"

namespace Morvell {

class UIShrineController : public BaseUi, public INewDayUpdateUI {
    void GetAllComponent() override;
    void AddEvent() override;
    void SetText() override;
    void UpdatePanel(bool) override { SetText(); }

    void ShowStep();
    void OnUp();
    void OnHelp();

    Ref<UiComponent> Com_Shrine;
};

} // namespace Morvell
