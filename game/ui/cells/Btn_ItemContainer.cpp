/*
 * Finds the item cell that a button holds in its loader and turns touches on the button into the
 * tips of that cell.
 */
#include "game/ui/cells/Btn_ItemContainer.h"

#include "engine/base/Error.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiParts.h"

namespace Morvell {

// Static, because the cells built on it call it in their initialiser lists, before their base
// exists. A missing or empty loader throws, so the base gets a real component.
Ref<UiComponent> Btn_ItemContainer::GetContainer(const Ref<UiComponent>& component) {
    const Ref<UiLoader> container = component->GetLoader("Container");
    const Ref<UiComponent> held = container ? container->Component() : nullptr;
    if (!held) throw Error("the cell " + component->Name() + " holds nothing in its loader \"Container\"");
    held->SetTouchable(false);
    return held;
}

Btn_ItemContainer::Btn_ItemContainer(const Ref<UiComponent>& button)
    : Com_ItemBase(GetContainer(button)), Btn(button.As<UiButton>()) {
    if (!Btn) throw Error("the cell " + button->Name() + " is no button");
    // Earlier listeners to the start of a touch are dropped here; those to clicks stay.
    Btn->OnTouchBegin.Clear();
    Btn->OnTouchBegin.Add<&Com_GameItemBase::TouchBegin>(this);
    Btn->OnClick.Add<&Com_GameItemBase::OnClickMy>(this);
}

void Btn_ItemContainer::SetSize(float size) { Btn->SetSize(Vec2(size)); }
void Btn_ItemContainer::Show(bool isShown) { Btn->SetAlpha(isShown ? 1.0f : 0.0f); }
void Btn_ItemContainer::ShowTip() { ShowTips(Btn); }

// False inside a button, directly or through a list with a press effect around it; TouchBegin then
// stops the touch.
bool Btn_ItemContainer::CanTouchBegin() const { return !Btn->Parent().As<UiButton>() && !IsInPressedList(Btn); }

} // namespace Morvell
