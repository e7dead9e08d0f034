#pragma once
// A cell with a button to claim it. Its owner attaches the clicks.

#include "game/ui/cells/Com_GameItemBase.h"

namespace Morvell {

class Btn_AwardItem : public Com_GameItemBase {
public:
    static constexpr const char* URL = "ui://Main/Btn_AwardItem";

    explicit Btn_AwardItem(const Ref<UiComponent>& component);
    Ref<UiComponent> Com;
    Ref<UiController> ComState;
    Ref<UiButton> Btn_Get;
    int Status = 0;

    /// 0: not reached yet, 1: to be claimed, 2: claimed.
    void SetState(int state);
    void SetSize(float size) override;

protected:
    void SetText() override;
    bool CanTouchBegin() const override { return false; }
};

} // namespace Morvell
