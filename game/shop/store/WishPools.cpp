// The wishes for chests and eggs: a piece for each part, and one pet.

#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/equipment/EquipServices.h"
#include "game/shop/ShopServices.h"
#include "game/shop/store/StoreWindows.h"
#include "game/shop/store/UIShopController.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/List_Awards.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

namespace {
/// The cell in a slot of a pool; its clicks are the slot's.
Btn_ItemContainer& WishCell(const Ref<UiObject>& slot) {
    return UiKitHelper::GetUiListChild<Btn_ItemContainer>(slot.As<UiComponent>()->GetChild("Com_EquipItem"));
}

// Edits a working copy of the wishes, one piece per slot. A click on a slot sets _slot and brings
// up the pieces for that part, a click on a piece puts it into equipWishID, and each step redraws
// through UpdatePanel. Only Save hands the copy to ShopServices; opening the window again starts
// from the stored wishes.
class UIEquipWishPoolController : public BaseUi {
    // The position in this array is the slot number used by ListSlot, equipWishID and _slot alike:
    // Ring is slot 2. SaveEquipWishID receives the pieces in this order too, so moving an entry
    // changes more than the display.
    static constexpr std::array showEquipPart{EquipPart::Weapon,  EquipPart::Cap,      EquipPart::Ring,
                                              EquipPart::Clothes, EquipPart::Bracelet, EquipPart::Shoe};
    static ItemData Shown(const EquipConfig& piece) {
        return {piece.Id, 0, EquipServices::QualityToEquipQuality(Quality::Purple, 0)};
    }

    void GetAllComponent() override {
        ListSlot = ContentPane()->GetList("ListSlot");
        ListSlot->SetItemRenderer([this](int index, const Ref<UiObject>& slot) { RenderSlot(index, slot); });
        ListSlot->OnClickItem.Add<&UIEquipWishPoolController::OnClickSlot>(this);
        _candidates = std::make_unique<List_Awards>(ContentPane()->GetCom("Com_WishShowEquip"), Vec2(104, 22));
        _candidates->NoClick = true;
        _candidates->RenderAward = [this](Btn_ItemContainer& cell) {
            // Compares addresses of config rows, not ids, so the candidates and the wishes must
            // point to the same rows.
            cell.ShowMask(cell.EquipConfig == equipWishID[_slot]);
            // The handler is set anew at each render and holds the piece by value, so a reused
            // cell chooses the piece it shows now.
            cell.Btn->OnClick.Set(this, [this, piece = cell.EquipConfig](UiTouch&) { OnClickEquip(piece); });
        };
    }
    void AddEvent() override { ListenClick<&UIEquipWishPoolController::Save>(ContentPane()->GetChild("Btn_Save")); }
    void OpenPanel_Derive() override {
        equipWishID.assign(showEquipPart.size(), nullptr);
        // Sorts the stored wishes into slots by their part, whatever their order: a ring goes to
        // slot 2. Ids without a config row are skipped and leave the slot empty, and of two pieces
        // for one part the later stays. A part outside showEquipPart would give index 6, where
        // at() throws.
        for (const int id : ShopServices::Instance().GetEquipWishID())
            if (const auto* piece = ConfigService::Get<EquipConfig>(id))
                equipWishID.at(std::ranges::find(showEquipPart, piece->Part) - showEquipPart.begin()) = piece;
        _slot = -1;
    }
    void UpdatePanel(bool) override {
        ListSlot->SetNumItems(showEquipPart.size());
        ContentPane()->SetPage("ComState", _slot >= 0);
        // With no slot chosen there is no part to list pieces for, and -1 must not reach
        // showEquipPart below.
        if (_slot < 0) return;
        std::vector<ItemData> pieces;
        for (const EquipConfig* piece : EquipServices::GetallEquip_Grade(EquipGrade::Normal, showEquipPart[_slot]))
            pieces.push_back(Shown(*piece));
        _candidates->SetData(std::move(pieces));
    }
    void RenderSlot(int index, const Ref<UiObject>& item) const {
        const Ref<UiComponent> slot = item.As<UiComponent>();
        SetPart(slot->GetLoader("SlotType"), EquipServices::GetDefaultPartIcon(showEquipPart.at(index)));
        slot->SetPage("Com_State", equipWishID[index] != nullptr);
        slot->SetPage("IsChosen", index == _slot);
        // An empty slot leaves its cell untouched; the "Com_State" page set above tells the two
        // cases apart.
        if (equipWishID[index]) WishCell(slot).SetData(Shown(*equipWishID[index]));
    }
    void OnClickSlot(UiTouch& touch) {
        // The child index serves as the slot number because ListSlot is not made virtual, so each
        // slot has its own child.
        _slot = ListSlot->GetChildIndex(touch.Item);
        UpdatePanel(false);
    }
    void OnClickEquip(const EquipConfig* piece) {
        // The candidates are those of the chosen slot's part, so the piece fits the slot. The
        // change stays in this window until Save.
        equipWishID.at(_slot) = piece;
        UpdatePanel(false);
    }
    void Save() {
        // Leaves the choice of pieces but keeps the window open.
        _slot = -1;
        UpdatePanel(false);
        ShopServices::Instance().SaveEquipWishID(equipWishID);
    }
    void OnClickBtn_Close() override {
        // The check takes nothing from this window, so picks that were not saved do not count. If
        // it fails, the query window opens on top and this one stays open beneath it.
        if (ShopServices::Instance().VerifyEquipWishID()) return ClosePanel();
        UIShopController::OpenOverShop(UiEnum::Panel_EquipWishQuery);
    }

    Ref<UiList> ListSlot;
    std::unique_ptr<List_Awards> _candidates;
    std::vector<const EquipConfig*> equipWishID; ///< by slot, as they are being edited
    int _slot = -1;                              ///< for which the player chooses
};

class UIEquipWishQueryController : public BaseUi {
    void AddEvent() override {
        ListenClick<&UIEquipWishQueryController::Leave>(ContentPane()->GetChild("Btn_True"));
        ListenClick<&UIEquipWishQueryController::Stay>(ContentPane()->GetChild("Btn_False"));
    }
    void Leave() {
        // Closes the pool by its enum instead of through its close button, whose handler would ask
        // the same question again.
        UIServices::Instance().CloseWindow(UiEnum::Panel_EquipWishPool);
        ClosePanel();
    }
    void Stay() { ClosePanel(); }
};

// Lets the player mark one pet of grade SS. A click only changes _wish and redraws; the save
// button and the close button share one handler, which stores the wish and then closes, so there
// is no leaving by them without saving.
class UIPetWishPoolController : public BaseUi {
    void GetAllComponent() override {
        _petConfigs = ConfigService::Get<PetConfig>([](const PetConfig& pet) { return pet.Grade == PetGrade::SS; });
        List_Slot = ContentPane()->GetList("List_Slot");
        List_Slot->SetItemRenderer([this](int index, const Ref<UiObject>& slot) {
            constexpr int shownQuality = 3;
            const bool isWished = _petConfigs.at(index)->Id == _wish;
            WishCell(slot).SetData(PetConfigMeg{_petConfigs[index], shownQuality});
            WishCell(slot).ShowMask(isWished);
            slot.As<UiComponent>()->SetPage("IsChosen", isWished);
            SetPart(slot.As<UiComponent>()->GetText("TextName"), LanguageHelper::GetLanguage(_petConfigs[index]->Name));
        });
        List_Slot->OnClickItem.Add<&UIPetWishPoolController::OnClickPet>(this);
    }
    void AddEvent() override {
        ListenClick<&UIPetWishPoolController::OnClickBtn_Close>(ContentPane()->GetChild("Btn_Save"));
    }
    void OpenPanel_Derive() override { _wish = ShopServices::Instance().GetPetWishID(); }
    void UpdatePanel(bool) override { List_Slot->SetNumItems(static_cast<int>(_petConfigs.size())); }
    void OnClickPet(UiTouch& touch) {
        _wish = _petConfigs.at(List_Slot->GetChildIndex(touch.Item))->Id;
        UpdatePanel(false);
    }
    void OnClickBtn_Close() override {
        ShopServices::Instance().SavePetWishID(_wish);
        ClosePanel();
    }
    // Left empty so that a tap on the background does not close the window past the saving in
    // OnClickBtn_Close.
    void OnClickCom_BlackBG() override {}

    Ref<UiList> List_Slot;
    std::vector<const PetConfig*> _petConfigs;
    int _wish = 0;
};
} // namespace

// The classes are local to this file, so this is where their enum values are tied to them. It must
// run before OpenOverShop or anything else opens one of these windows.
void RegisterWishPoolWindows() {
    UIServices::SetClass<UIEquipWishPoolController>(UiEnum::Panel_EquipWishPool);
    UIServices::SetClass<UIEquipWishQueryController>(UiEnum::Panel_EquipWishQuery);
    UIServices::SetClass<UIPetWishPoolController>(UiEnum::Panel_PetWishPool);
}

} // namespace Morvell
