/*
 * Adds a claim button and its state to the base cell, which sits in the loader "Container".
 */
#include "game/ui/cells/Btn_AwardItem.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

Btn_AwardItem::Btn_AwardItem(const Ref<UiComponent>& component)
    : Com_GameItemBase(Btn_ItemContainer::GetContainer(component)), Com(component) {
    ComState = Com->GetController("ComState");
    Btn_Get = Com->GetButton("Btn_Get");
}

// The base SetData calls this as its last step.
void Btn_AwardItem::SetText() { SetPart(Btn_Get, LanguageHelper::GetLanguage(110091)); }

void Btn_AwardItem::SetState(int state) {
    Status = state;
    SetPart(ComState, state);
    // ShowMask copies the picture of the frame, so SetState belongs after SetData.
    ShowMask(state == 0);
}

void Btn_AwardItem::SetSize(float size) { Com->SetSize(Vec2(size)); }

} // namespace Morvell
