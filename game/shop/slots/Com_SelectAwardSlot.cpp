/*
 * Draws the cell of an offer's slot, either as an open question or as the thing it gives, and
 * decides what a tap on it does. Filling a cell ends in SetSlotData, which keeps the shared record
 * and redraws from it. A tap on a cell with a choice opens the window with the cell itself as the
 * argument, and the window answers through SetSelect, which changes the record and redraws.
 */
#include "game/shop/slots/Com_SelectAwardSlot.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/net/requests/SlotRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/dialogs/UITipsController.h"

namespace Morvell {

Com_SelectAwardSlot::Com_SelectAwardSlot(const Ref<UiComponent>& com)
    : Btn_ItemContainer(com->GetButton("Btn_Item")), Com(com), TextMeg(com->GetText("TextMeg", true)),
      BG_State(com->GetController("BG_State")), CanChange(com->GetController("CanChange")) {
    constexpr int countFont = 32; // it shrinks with the cell
    SetFontSize(countFont);
    Com->OnClick.Add<&Com_SelectAwardSlot::OnClickMy>(this);
    Com->OnTouchBegin.Add<&Com_SelectAwardSlot::OnTouchBegin>(this);
}

void Com_SelectAwardSlot::SetNeedSelect(int bg) {
    constexpr int textChoose = 302102;
    SetPart(BG_State, bg);
    SetPart(TextMeg, LanguageHelper::GetLanguage(textChoose));
    SetPart(CanChange, false);
    Com->SetPage("IsWide", 0);
    Btn->SetVisible(false); // also on the page of the things, which a table may name as the ground
}

void Com_SelectAwardSlot::SetHaveSelect(const ItemData& itemData) {
    constexpr int thingPage = 2;
    SetPart(BG_State, thingPage);
    SetPart(TextMeg, "");
    Btn->SetVisible(true);
    SetSize(Com->Height());
    SetData(itemData);
    SetPart(CanChange, IsSelectSlot());
    Com->SetPage("IsWide", Com->Width() > Com->Height());
}

void Com_SelectAwardSlot::OnClickMy(UiTouch& touch) {
    // A slot with a single thing, or one that is over, has nothing to choose, so the tap goes to
    // the ordinary item cell.
    if (!IsSelectSlot()) return Btn_ItemContainer::OnClickMy(touch);
    touch.StopPropagation();
    UIServices::HideTip();
    UIServices::Instance().OpenSpecialActivityUI(UiEnum::Panel_GiftAwardSelect, UiLayer::Middle,
                                                 WindowAnimationType::Scale, {Ref<Com_SelectAwardSlot>(this)});
}

void Com_GiftItemSlot::SetData(int index, int giftId, GiftSlotPtr slot, SaveGiftSelectType type, bool isOver) {
    GiftId = giftId;
    GiftSelectType = type;
    IsOver = isOver;
    // Drawing asks IsSelectSlot, which reads IsOver, so the fields above have to be filled first.
    SetSlotData(index, std::move(slot), false);
}

void Com_GiftItemSlot::SetData(int index, int giftId, GiftSlotPtr slot, bool maxWidth, SaveGiftSelectType type,
                               bool isOver) {
    constexpr float wide = 188, narrow = 88;
    // The width comes before the data, because SetHaveSelect compares it with the height to choose
    // the page IsWide.
    Com->SetWidth(maxWidth ? wide : narrow);
    SetData(index, giftId, std::move(slot), type, isOver);
}

void Com_GiftItemSlot::SetSlotData(int index, GiftSlotPtr slot, bool showAward) {
    UISlotIndex = index;
    giftSelectSlotMeg = std::move(slot);
    ShowAward = showAward;
    Update();
}

void Com_GiftItemSlot::SetSelect(int slot, int value) {
    if (GiftId != 0) ServerHelper::saveGiftSelect(GiftSelectType, GiftId, slot, value);
    // Update reads the choice from the record, so it is written before the redraw.
    giftSelectSlotMeg->select = value;
    Update();
}

void Com_GiftItemSlot::Update() {
    // An empty slot is hidden, yet the rest still runs: SelectItemData finds nothing in it and the
    // cell takes the open look.
    Com->SetVisible(!giftSelectSlotMeg->itemInfo.empty());
    if (const ItemData_Web* thing = SelectItemData(*giftSelectSlotMeg))
        SetHaveSelect(thing->ToItemData());
    else
        SetNeedSelect(giftSelectSlotMeg->bgState);
}

void Com_GiftItemSlot::OnClickMy(UiTouch& touch) {
    // With ShowAward the options appear as a tip even where a choice is possible, and the window
    // does not open.
    if (!ShowAward) return Com_SelectAwardSlot::OnClickMy(touch);
    touch.StopPropagation();
    if (const Ref<UITipsController> tips = UIServices::Instance().TipsUI())
        tips->ShowTip(GetAwardItemMeg(), Com, false);
}

} // namespace Morvell
