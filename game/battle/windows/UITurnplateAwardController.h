#pragma once
// The wheel of fortune before the first round. It spins to the prize that the battle manager has drawn and closes
// itself; the prize is paid with the battle's rewards.

#include "game/ui/BaseUi.h"

namespace Morvell {

struct TurnplateAwardConfig;

class UITurnplateAwardController : public BaseUi {
public:
    void SetText() override;
    void UpdatePanel(bool isOpen) override;

protected:
    void GetAllComponent() override { Com_Turnplate = ContentPane()->GetCom("Com_Turnplate"); }

private:
    Ref<UiComponent> Slot(int index) const;
    void OnTurnplate(float time);
    void OnTurnplateEnd();
    void TakePrize();

    Ref<UiComponent> Com_Turnplate;
    const TurnplateAwardConfig* _prize = nullptr;
    float runAngle = 0;      ///< of the whole spin
    bool _hasTicked = false; ///< for the border that is under the pointer
};

} // namespace Morvell
