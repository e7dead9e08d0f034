/*
 * Lets the player put together a line-up from a list of offered pets. Show replaces both lists,
 * and from then on a tap on an offered pet adds or removes it and redraws the slots and the list
 * together. StateOf is the one rule behind both the marks on the cells and what a tap does. The
 * chosen pets are kept without gaps in slot order, so the owner can read them out at the start.
 */
#include "game/pets/windows/PetLineUpChoice.h"

#include "game/equipment/windows/Costs.h"
#include "game/pets/PetData.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_AdvEquip.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

// The window's content must exist by now. The lists keep callbacks to this object, so it has to
// live as long as they can call it.
PetLineUpChoice::PetLineUpChoice(BaseUi& window) : _window(window) {
    List_PetSolt = _window.ContentPane()->GetList("List_PetSolt");
    List_PetSolt->SetItemRenderer(
        [this](int index, const Ref<UiObject>& item) { OnRenderPetSolt(index, item.As<UiComponent>()); });
    List_PetSolt->OnClickItem.Add<&PetLineUpChoice::OnClickSolt>(this);
    List_Pet = _window.ContentPane()->GetList("List_Pet");
    List_Pet->SetItemRenderer([this](int index, const Ref<UiObject>& item) { OnRenderPet(index, item); });
    List_Pet->SetVirtual();
    List_Pet->OnClickItem.Add<&PetLineUpChoice::OnClickPet>(this);
}

void PetLineUpChoice::Show(PetList chosen, PetList offered) {
    _EquipedPets = std::move(chosen);
    // A stored line-up that is too long is cut to its first SlotCount pets, since the slots could
    // not show the rest.
    if (std::ssize(_EquipedPets) > PetRules::SlotCount) _EquipedPets.resize(PetRules::SlotCount);
    _PetList = std::move(offered);
    // Must come before the redraw, because the cells find their pets by index.
    PetServices::PetSort(_PetList);
    List_PetSolt->SetNumItems(PetRules::SlotCount);
    List_Pet->SetNumItems(static_cast<int>(_PetList.size()));
}

std::vector<std::int64_t> PetLineUpChoice::ChosenIdentities() const {
    std::vector<std::int64_t> identities;
    for (const PetPtr& pet : _EquipedPets) identities.push_back(pet->Identify());
    return identities;
}

void PetLineUpChoice::ShowCosts(const std::vector<ItemData>& costs) const {
    const Ref<UiComponent> start = _window.ContentPane()->GetCom("Btn_Start");
    // Page 1 is the start without a price, page 0 the one with costs.
    start->SetPage("Btn_Type", costs.empty());
    Costs::Show(start->GetList("List_Comsumes"), costs);
}

PetLineUpChoice::State PetLineUpChoice::StateOf(const PetPtr& pet) const {
    // Asked first because a chosen pet also shares its Config with itself and would otherwise
    // count as Blocked. Pets are compared by pointer, so a copy of a chosen one is Blocked, not
    // Taken.
    if (std::ranges::count(_EquipedPets, pet)) return Taken;
    return std::ranges::count(_EquipedPets, pet->Config, &PetData::Config) ? Blocked : Free;
}

void PetLineUpChoice::OnRenderPetSolt(int index, const Ref<UiComponent>& item) const {
    const bool hasPet = index < std::ssize(_EquipedPets);
    item->SetPage("HaveEquip", hasPet);
    if (!hasPet) return;
    Btn_AdvEquip& cell = UiKitHelper::GetUiListChild<Btn_AdvEquip>(item->GetChild("Btn_Equip"));
    cell.SetData(_EquipedPets[index]);
    SetPart(cell.IsEquipped, 0);
}

void PetLineUpChoice::OnRenderPet(int index, const Ref<UiObject>& item) const {
    Btn_AdvEquip& cell = UiKitHelper::GetUiListChild<Btn_AdvEquip>(item);
    cell.SetData(_PetList.at(index));
    // The values of State are the pages of the cell, so their order matters.
    cell.SetCom_State(StateOf(_PetList[index]));
    SetPart(cell.IsEquipped, 0);
}

void PetLineUpChoice::OnClickSolt(UiTouch& touch) {
    const int index = List_PetSolt->GetChildIndex(touch.Item);
    // Slots fill from the front, so an index past the end is an empty slot with nothing to open.
    if (index >= std::ssize(_EquipedPets)) return;
    UIServices::Instance().OpenPetData(_EquipedPets[index], false, _window.WindowInfo.Layer);
}

void PetLineUpChoice::OnClickPet(UiTouch& touch) {
    const PetPtr pet = UiKitHelper::GetUiListChild<Btn_AdvEquip>(touch.Item).PetData;
    // Removing closes the gap: from A, B, C a tap on A leaves B, C and an empty last slot. A
    // Blocked pet, or a Free one when the slots are full, changes nothing.
    if (StateOf(pet) == Taken)
        std::erase(_EquipedPets, pet);
    else if (StateOf(pet) == Free && std::ssize(_EquipedPets) < PetRules::SlotCount)
        _EquipedPets.push_back(pet);
    List_PetSolt->SetNumItems(PetRules::SlotCount);
    // One pick also changes the marks of other pets of its kind, so redrawing the tapped cell
    // alone would not do.
    List_Pet->RefreshVirtualList();
}

} // namespace Morvell
