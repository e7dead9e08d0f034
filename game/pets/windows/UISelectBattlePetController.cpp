#include "game/pets/windows/UISelectBattlePetController.h"

#include "game/creation/CreationServer.h"
#include "game/equipment/windows/Costs.h"
#include "game/pets/PetData.h"
#include "game/resources/DownLoadEntity.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_AdvEquip.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

void UISelectBattlePetController::GetAllComponent() {
    List_PetSolt = ContentPane()->GetList("List_PetSolt");
    List_PetSolt->SetItemRenderer(
        [this](int index, const Ref<UiObject>& item) { OnRenderPetSolt(index, item.As<UiComponent>()); });
    List_PetSolt->OnClickItem.Add<&UISelectBattlePetController::OnClickSolt>(this);
    List_Pet = ContentPane()->GetList("List_Pet");
    List_Pet->SetItemRenderer([this](int index, const Ref<UiObject>& item) { OnRenderPet(index, item); });
    List_Pet->SetVirtual();
    List_Pet->OnClickItem.Add<&UISelectBattlePetController::OnClickPet>(this);
}

void UISelectBattlePetController::AddEvent() {
    ListenClick<&UISelectBattlePetController::OnBackground>(ContentPane()->GetCom("BG"));
    ListenClick<&UISelectBattlePetController::OnClickBtn_Start>(ContentPane()->GetCom("Btn_Start"));
}

void UISelectBattlePetController::OpenPanel_Derive() {
    _EquipedPets = CreationServer::Instance().GetCurEquipedPets();
    _PetList = PetServices::Instance().GetMaxGradePets();
    // A chosen pet that has been outgrown by another of its kind is listed too: it could not be put back otherwise.
    for (const PetPtr& pet : _EquipedPets)
        if (!std::ranges::count(_PetList, pet)) _PetList.push_back(pet);
    PetServices::PetSort(_PetList);
    List_PetSolt->SetNumItems(PetRules::SlotCount);
    List_Pet->SetNumItems(static_cast<int>(_PetList.size()));
    ShowCosts({});
    CreationServer::Instance().CanEditor = false;
}

void UISelectBattlePetController::DoClosePanel_Derive() { CreationServer::Instance().CanEditor = true; }

void UISelectBattlePetController::ShowCosts(const std::vector<ItemData>& costs) {
    const Ref<UiComponent> start = ContentPane()->GetCom("Btn_Start");
    start->SetPage("Btn_Type", costs.empty());
    Costs::Show(start->GetList("List_Comsumes"), costs);
}

UISelectBattlePetController::State UISelectBattlePetController::StateOf(const PetPtr& pet) const {
    if (std::ranges::count(_EquipedPets, pet)) return Chosen;
    return std::ranges::count(_EquipedPets, pet->Config, &PetData::Config) ? Blocked : Free;
}

void UISelectBattlePetController::OnRenderPetSolt(int index, const Ref<UiComponent>& item) const {
    const bool hasPet = index < std::ssize(_EquipedPets);
    item->SetPage("HaveEquip", hasPet);
    if (!hasPet) return;
    Btn_AdvEquip& cell = UiKitHelper::GetUiListChild<Btn_AdvEquip>(item->GetChild("Btn_Equip"));
    cell.SetData(_EquipedPets[index]);
    SetPart(cell.IsEquipped, 0);
}

void UISelectBattlePetController::OnRenderPet(int index, const Ref<UiObject>& item) const {
    Btn_AdvEquip& cell = UiKitHelper::GetUiListChild<Btn_AdvEquip>(item);
    cell.SetData(_PetList.at(index));
    cell.SetCom_State(StateOf(_PetList[index]));
    SetPart(cell.IsEquipped, 0);
}

void UISelectBattlePetController::OnClickSolt(UiTouch& touch) {
    const int index = List_PetSolt->GetChildIndex(touch.Item);
    if (index >= std::ssize(_EquipedPets)) return;
    UIServices::Instance().OpenPetData(_EquipedPets[index], false, WindowInfo.Layer);
}

void UISelectBattlePetController::OnClickPet(UiTouch& touch) {
    const PetPtr pet = UiKitHelper::GetUiListChild<Btn_AdvEquip>(touch.Item).PetData;
    if (StateOf(pet) == Chosen)
        std::erase(_EquipedPets, pet);
    else if (StateOf(pet) == Free && std::ssize(_EquipedPets) < PetRules::SlotCount)
        _EquipedPets.push_back(pet);
    List_PetSolt->SetNumItems(PetRules::SlotCount);
    List_Pet->RefreshVirtualList();
}

void UISelectBattlePetController::OnClickBtn_Start() {
    std::vector<std::int64_t> identifies;
    for (const PetPtr& pet : _EquipedPets) identifies.push_back(pet->Identify());
    DownLoadEntity::Create(CreationServer::GetNeedLoadPets(_EquipedPets))
        .AddComplete(Guard([this, identifies] {
            CreationServer::Instance().SetEquipedPets(identifies);
            ClosePanel();
            if (auto* opener = dynamic_cast<IStartsEditorLevel*>(uiRoot.Get())) opener->StartChallengeCurEditorLevel();
        }))
        .Send();
}

} // namespace Morvell
