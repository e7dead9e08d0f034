#pragma once
// The cells that show the slots of offers, made from "ui://Public/Com_GiftItemSlot". A tap on one with a choice opens
// Panel_GiftAwardSelect.
//
//     auto& cell = UiKitHelper::GetUiListChild<Com_GiftItemSlot>(item);
//     cell.SetData(i, gift->giftId, ShareSlot(gift, gift->giftInfo[i]), SaveGiftSelectType::WishGift);

#include "game/net/records/SlotRecords.h"
#include "game/shop/slots/GiftSlots.h"
#include "game/ui/cells/Btn_ItemContainer.h"

#include <functional>

namespace Morvell {

/// What the window of the choice needs of a slot.
class Com_SelectAwardSlot : public Btn_ItemContainer {
public:
    static constexpr const char* URL = "ui://Public/Com_GiftItemSlot";

    explicit Com_SelectAwardSlot(const Ref<UiComponent>& com);
    Ref<UiComponent> Com;
    int UISlotIndex = 0; ///< its place in its owner's list

    virtual int NowSelectIndex() const = 0; ///< from 1; 0: none
    virtual std::vector<ItemData> GetAwardItemMeg() const = 0;
    virtual bool IsSelectSlot() const = 0;
    /// The player has chosen the option `value`, from 1.
    virtual void SetSelect(int slot, int value) = 0;
    virtual void Update() {}

    void SetNeedSelect(int bg);
    void SetHaveSelect(const ItemData& itemData);
    void OnClickMy(UiTouch& touch) override;

private:
    void OnTouchBegin(UiTouch& touch) { touch.StopPropagation(); }

    Ref<UiText> TextMeg;
    Ref<UiController> BG_State, CanChange;
};

/// Keeps the choice in the slot's record and, for a gift with an id, on the server.
class Com_GiftItemSlot : public Com_SelectAwardSlot {
public:
    using Com_SelectAwardSlot::Com_SelectAwardSlot;
    SaveGiftSelectType GiftSelectType = SaveGiftSelectType::OptionalGift;
    int GiftId = 0;
    GiftSlotPtr giftSelectSlotMeg;
    bool ShowAward = false; ///< a tap only shows the options
    bool IsOver = false;    ///< sold out or claimed: a tap tells of the thing, and changes nothing

    using Com_SelectAwardSlot::SetData;
    /// As large as the layout has it; with `maxWidth` narrow or wide.
    void SetData(int index, int giftId, GiftSlotPtr slot, SaveGiftSelectType type, bool isOver = false);
    void SetData(int index, int giftId, GiftSlotPtr slot, bool maxWidth, SaveGiftSelectType type, bool isOver = false);
    void SetGiftId(int giftId) { GiftId = giftId; }
    void SetSlotData(int index, GiftSlotPtr slot, bool showAward);

    int NowSelectIndex() const override { return giftSelectSlotMeg->select; }
    std::vector<ItemData> GetAwardItemMeg() const override { return Morvell::GetAwardItemMeg(*giftSelectSlotMeg); }
    bool IsSelectSlot() const override { return !IsOver && giftSelectSlotMeg && IsCanSelect(*giftSelectSlotMeg); }
    void SetSelect(int slot, int value) override;
    void Update() override;
    void OnClickMy(UiTouch& touch) override;
};

/// Only tells its owner of the choice.
class Com_SelectSlotEvent : public Com_GiftItemSlot {
public:
    using Com_GiftItemSlot::Com_GiftItemSlot;
    void SetEvent(std::function<void(int value)> action) { OnSelect = std::move(action); }
    void SetSelect(int /*slot*/, int value) override {
        if (OnSelect) OnSelect(value);
    }

private:
    std::function<void(int value)> OnSelect;
};

} // namespace Morvell
