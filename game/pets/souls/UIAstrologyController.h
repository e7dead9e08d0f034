#pragma once
// The seer, who draws war souls' fragments for keys. A timed box shows its end and the soul that only it brings.

#include "game/ui/BaseUi.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/UIEffect.h"

#include <optional>

namespace Morvell {

class UIAstrologyController : public BaseUi, public INewDayUpdateUI {
public:
    /// As a tap on the button for so many draws.
    void Astrology(int count);

private:
    void GetAllComponent() override;
    void AddEvent() override;
    void SetText() override;
    void DoClosePanel_Derive() override;
    void UpdatePanel(bool) override { SetText(); }

    void ShowBox();
    void Send(int count);
    void OnOnce();
    void OnTentimes();
    void OnHint();
    void OnBlessing();

    Ref<UiButton> Btn_Once, Btn_Tentimes;
    std::optional<Btn_ItemContainer> _featured;
    std::optional<UIEffect> _clickEffect;
    bool _isDrawing = false; ///< from the tap to the reply
};

} // namespace Morvell
