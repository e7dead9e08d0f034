/*
 * Binds the box inside a wrapping component and hands its clicks, with the box itself as the
 * argument, to the callback that SetData stored last.
 */
#include "game/ui/cells/Btn_AwardBox.h"

#include "game/ui/cells/Parts.h"

namespace Morvell {

Btn_AwardBox::Btn_AwardBox(const Ref<UiComponent>& component)
    : Com(component->GetCom("Btn_AwardBox")), Text_Name(component->GetText("Text_Name")) {
    // Without the child no click is attached, and BoxState stays null.
    if (!Com) return;
    BoxState = Com->GetController("BoxState");
    Com->OnClick.Add<&Btn_AwardBox::OnClickMy>(this);
}

void Btn_AwardBox::SetData(int boxIndex, const std::string& name, std::vector<ItemData> awards, BoxStateType boxState,
                           OnBox onClickMy) {
    BoxIndex = boxIndex;
    Awards = std::move(awards);
    SetBoxState(boxState);
    SetPart(Text_Name, name);
    _onClickMy = std::move(onClickMy);
}
void Btn_AwardBox::SetBoxState(BoxStateType state, bool /*isAni*/) {
    // Passing through page 0 makes a repeated state a change of page, as in 2, 0, 2.
    SetPart(BoxState, 0);
    SetPart(BoxState, static_cast<int>(state));
}
void Btn_AwardBox::OnClickMy() {
    if (_onClickMy) _onClickMy(*this);
}

} // namespace Morvell
