/*
 * Lets the player mark one option of a slot and hands the mark back to the cell that opened the
 * window. SetValues keeps the cell, OpenPanel_Derive copies its options and present choice, and
 * taps only move the mark. Nothing reaches the cell until Btn_Common is tapped.
 */
#include "game/shop/slots/UIGiftAwardSelectController.h"

#include "game/shop/slots/Com_SelectAwardSlot.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

class UIGiftAwardSelectController::Com_SelectAwardItem : public Com_ItemBase {
public:
    explicit Com_SelectAwardItem(const Ref<UiComponent>& com)
        : Com_ItemBase(Btn_ItemContainer::GetContainer(com)), Select(com->GetChild("Select")) {
        com->OnClick.Add<&Com_SelectAwardItem::OnClickMy>(this);
    }
    Ref<UiObject> Select;
    Ref<UIGiftAwardSelectController> Window;
    int Index = 0;

    void OnClickMy(UiTouch&) override { Window->OnClickItem(*this); }

protected:
    bool CanTouchBegin() const override { return false; }
};

void UIGiftAwardSelectController::GetAllComponent() {
    Btn_Common = ContentPane()->GetButton("Btn_Common");
    ListContent = ContentPane()->GetList("ListContent");
    ListContent->SetItemRenderer([this](int index, const Ref<UiObject>& object) {
        auto& item = UiKitHelper::GetUiListChild<Com_SelectAwardItem>(object);
        item.Window = this;
        item.Index = index;
        item.SetData(awardItemMeg.at(static_cast<std::size_t>(index)));
        // Marks count from 1 and list indices from 0, so mark 3 belongs to index 2. ShowChoice
        // relies on this renderer to move the mark.
        item.Select->SetVisible(_marked == index + 1);
    });
}

void UIGiftAwardSelectController::SetValues(const Values& values) {
    openSlot = values.empty() ? nullptr : Arg<Ref<Com_SelectAwardSlot>>(values, 0);
}

bool UIGiftAwardSelectController::AutoCloseState() { return !openSlot || !openSlot->Com->IsOnScreen(); }

void UIGiftAwardSelectController::AddEvent() {
    ListenClick<&UIGiftAwardSelectController::OnClickBtn_Common>(Btn_Common);
}

void UIGiftAwardSelectController::OpenPanel_Derive() {
    awardItemMeg = openSlot ? openSlot->GetAwardItemMeg() : std::vector<ItemData>();
    _marked = openSlot ? openSlot->NowSelectIndex() : 0;
    // A choice outside the options counts as none, as in IsChosen.
    if (_marked < 0 || _marked > std::ssize(awardItemMeg)) _marked = 0;
    ShowChoice();
}

void UIGiftAwardSelectController::ShowChoice() {
    ListContent->SetNumItems(static_cast<int>(awardItemMeg.size()));
    Btn_Common->SetGrayed(_marked == 0);
}

void UIGiftAwardSelectController::OnClickItem(Com_SelectAwardItem& item) {
    // A second tap on the marked thing shows its tip and leaves the mark alone.
    if (_marked == item.Index + 1) return item.ShowTip();
    _marked = item.Index + 1;
    ShowChoice();
}

void UIGiftAwardSelectController::OnClickBtn_Common() {
    if (_marked == 0) return;
    // The window below may have closed, or filled the cell with another offer.
    if (openSlot && openSlot->GetAwardItemMeg() == awardItemMeg) {
        openSlot->SetSelect(openSlot->UISlotIndex, _marked);
        // SetSelect may run a callback of the cell's owner, so the cell is checked again. The
        // redraw is for cells whose SetSelect does not draw, such as Com_SelectSlotEvent.
        if (openSlot) openSlot->Update();
    }
    ClosePanel();
}

} // namespace Morvell
