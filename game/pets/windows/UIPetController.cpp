/*
 * Runs the pet bag window, whose grid puts pets, a title row and materials into one virtual list.
 * RefreshPetList works out where each part starts, and the item provider and PetItemRenderer read
 * those places, so the three must agree on the layout. Opening adds the event listeners, hides the
 * main content and refreshes everything; closing removes the listeners and shows the main content
 * again. A click on a pet opens its own window, and growth comes back as an event that refreshes
 * this one.
 */
#include "game/pets/windows/UIPetController.h"

#include "game/app/framework/EventServices.h"
#include "game/app/items/ItemServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/attributes/PropertitySources.h"
#include "game/pets/PetData.h"
#include "game/pets/windows/PetWindowParts.h"
#include "game/pets/windows/UIPetSolt.h"
#include "game/resources/DownLoadEntity.h"
#include "game/screens/guides/GuideStep.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_Equip.h"
#include "game/ui/cells/Parts.h"

#include <cstdlib>

namespace Morvell {

namespace {
// Must stay odd: the title row is found as columns / 2 cells to either side of its middle, which
// is 2 + 1 + 2 = 5 here, while 6 columns would give 7 cells.
constexpr int columns = 5; ///< of the bag
}

void UIPetController::Open() {
    std::vector<int> groups = PetServices::Instance().GetCurUsePetIds();
    groups.push_back(LoadAssetTypes::PetUiAsset);
    DownLoadEntity::Create(groups).SetCompleteOpenUI(UiEnum::Panel_Pet, UiLayer::Low, UiPackageEnum::Pet).Send();
}

void UIPetController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    Btn_ATK = content->GetButton("Btn_ATK");
    Btn_HP = content->GetButton("Btn_HP");
    Btn_Advance = content->GetButton("Btn_Advance");
    Btn_Help = content->GetButton("Btn_Help");
    Text_Title = content->GetText("Text_Title");
    Btn_Sort = content->GetComboBox("Btn_Sort");
    Btn_Sort->OnChanged.Add<&UIPetController::OnSortChanged>(this);

    List_PetModel = content->GetList("List_PetModel");
    List_PetModel->SetItemRenderer([this](int index, const Ref<UiObject>& item) { PetModelRenderer(index, item); });
    List_PetModel->OnClickItem.Add<&UIPetController::OnClickSolt>(this);

    const Ref<UiComponent> holder = content->GetCom("Com_MyEquipments");
    Text_Empty = holder->GetText("Text_Empty");
    List_MyEquipments = holder->GetList("List_Equipment");
    // The renderer hides filler cells, and these must still take up their place, or the cells
    // behind them would move up and the rows would break.
    List_MyEquipments->FoldsHidden = false;
    List_MyEquipments->SetItemProvider([this](int index) { // the whole row of the title is as low as the title
        return std::abs(index - _titleIndex) <= columns / 2 ? "ui://Main/Com_PetTitle" : "ui://Public/Btn_Equip";
    });
    List_MyEquipments->SetItemRenderer([this](int index, const Ref<UiObject>& item) { PetItemRenderer(index, item); });
    List_MyEquipments->SetVirtual();
    List_MyEquipments->OnClickItem.Add<&UIPetController::OnClickCell>(this);
    Actions[GuideStep::PrepareGuide] = [this] { PrepareGuide(); };
}

void UIPetController::AddEvent() {
    ListenClick<&UIPetController::OnHelp>(Btn_Help);
    ListenClick<&UIPetController::OnAdvance>(Btn_Advance);
}

void UIPetController::SetText() {
    constexpr int pets = 302215, merge = 302223;
    SetPart(Text_Title, LanguageHelper::GetLanguage(pets));
    SetPart(Btn_Advance, LanguageHelper::GetLanguage(merge));
    FillPetSortBox(Btn_Sort);
}

void UIPetController::OpenPanel_Derive() {
    // Each listener here needs its twin in DoClosePanel_Derive, or a closed window would go on
    // refreshing itself.
    EventServices::AddListener<&UIPetController::OnGradePet>(CustomEventType::GradePet, this);
    EventServices::AddListener<&UIPetController::RefreshAll>(CustomEventType::CompoundPet, this);
    EventServices::AddListener<&UIPetController::RefreshAll>(CustomEventType::TakePetChange, this);
    EventServices::AddListener<&UIPetController::OnMainMenuStateChange>(CustomEventType::MainMenuStateChange, this);
    UIServices::Instance().ShowContent_Main(false);
    RefreshAll();
    if (!IsRestored()) List_MyEquipments->ScrollTop();
}

void UIPetController::DoClosePanel_Derive() {
    EventServices::RemoveListener<&UIPetController::OnGradePet>(CustomEventType::GradePet, this);
    EventServices::RemoveListener<&UIPetController::RefreshAll>(CustomEventType::CompoundPet, this);
    EventServices::RemoveListener<&UIPetController::RefreshAll>(CustomEventType::TakePetChange, this);
    EventServices::RemoveListener<&UIPetController::OnMainMenuStateChange>(CustomEventType::MainMenuStateChange, this);
    UIServices::Instance().ShowContent_Main(true);
    // An emptied slot destroys its model, and the next opening builds it again even for the same
    // pet, which UIPetModel would otherwise skip.
    for (int index = 0; index < List_PetModel->NumItems(); ++index)
        UiKitHelper::GetUiListChild<UIPetSolt>(List_PetModel->ItemAt(index)).SetPet(nullptr);
}

void UIPetController::RefreshAll() {
    RefreshAttrs();
    RefreshCurrentPets();
    RefreshPetList();
}

void UIPetController::RefreshAttrs() {
    // The cast gives null if there is no source or it is of another type, and both numbers then
    // show 0.
    const auto* source =
        dynamic_cast<PetPropertityData*>(PropertityServices::Instance().GetBasePropertity(AddProType::Pet, true));
    SetPart(Btn_ATK, std::to_string(source ? source->TryGetCurAttrValue(PropertityType::ATK) : 0));
    SetPart(Btn_HP, std::to_string(source ? source->TryGetCurAttrValue(PropertityType::Hp) : 0));
}

void UIPetController::RefreshCurrentPets() { List_PetModel->SetNumItems(PetRules::SlotCount); }

void UIPetController::PetModelRenderer(int index, const Ref<UiObject>& item) {
    const PetServices& pets = PetServices::Instance();
    UIPetSolt& slot = UiKitHelper::GetUiListChild<UIPetSolt>(item);
    slot.Index = index;
    // CurUsePetList needs an entry for each slot, as at() throws past its end. SetPet comes before
    // the arrow, which is worked out from the slot's PetData.
    slot.SetPet(pets.GetPet(pets.CurUsePetList.at(index)));
    SetPart(slot.ShowArrow, PetServices::CheckCanLevelUp(slot.PetData, true));
}

/// Whole rows of pets, a row with the title in its middle, and the materials.
void UIPetController::RefreshPetList() {
    PetServices& pets = PetServices::Instance();
    pets.ReflushAllCanAdvancePets();
    allPets = pets.GetSortPets(false);
    PetServices::PetSort(allPets);
    allItems.clear();
    ItemServices::Instance().GetPlayerItem(allItems, {ShowBagType::PetMat, ShowBagType::PetFood});

    // Rounds the pets up to whole rows: 7 pets give (7 + 4) / 5 * 5 = 10 cells, so the title is at
    // 12 and the materials start at 15. With no pets these are 0, 2 and 5.
    const int petCells = (static_cast<int>(allPets.size()) + columns - 1) / columns * columns;
    _titleIndex = petCells + columns / 2;
    _petMatStartIndex = petCells + columns;
    // Without materials the list ends with the last row of pets, and no title is shown; with 7
    // pets and 3 materials it has 18 cells.
    List_MyEquipments->SetNumItems(allItems.empty() ? petCells : _petMatStartIndex + static_cast<int>(allItems.size()));
    Text_Empty->SetVisible(List_MyEquipments->NumItems() == 0);
    Btn_Advance->SetPage("HaveHint", pets.CheckPetCanAdvance());
}

void UIPetController::PetItemRenderer(int index, const Ref<UiObject>& item) {
    const bool isPet = index < std::ssize(allPets), isMaterial = index >= _petMatStartIndex;
    item->SetVisible(isPet || isMaterial || index == _titleIndex);
    item->SetTouchable(isPet || isMaterial);
    // The title and the fillers have no data to show, and the row of the title is not made of
    // Btn_Equip, so the cast below would be wrong there.
    if (!isPet && !isMaterial) return;
    Btn_Equip& cell = UiKitHelper::GetUiListChild<Btn_Equip>(item);
    cell.NoClick = isPet; // a material tells about itself
    if (isPet)
        cell.SetData(allPets[index]);
    else
        cell.SetData(allItems.at(index - _petMatStartIndex));
    // Testing isPet first keeps a material's index out of allPets, and clears the hint on a cell
    // that showed a pet before.
    SetPart(cell.IsHint, isPet && PetServices::Instance().IsRecommendEquipedHint(*allPets[index]));
}

void UIPetController::OnClickSolt(UiTouch& touch) {
    if (const PetPtr pet = UiKitHelper::GetUiListChild<UIPetSolt>(touch.Item).PetData)
        UIServices::Instance().OpenPetData(pet, true);
}

void UIPetController::OnClickCell(UiTouch& touch) {
    if (const PetPtr pet = UiKitHelper::GetUiListChild<Btn_Equip>(touch.Item).PetData)
        UIServices::Instance().OpenPetData(pet, true);
}

void UIPetController::OnHelp() {
    UIServices::Instance().OpenWindow(UiEnum::Panel_PetTips, UiLayer::Low, UiPackageEnum::Pet, false,
                                      WindowAnimationType::None, {Ref<UiComponent>(Btn_Help)});
}

void UIPetController::OnAdvance() { OpenPetWindow(UiEnum::Panel_PetAdvance); }

// The entries of the box must stand in the order of PetSortType, since the index is cast to it.
void UIPetController::OnSortChanged() { ChangePetSort(static_cast<PetSortType>(Btn_Sort->SelectedIndex())); }

// PetSort is given no order, so ChangeSort has to come before RefreshPetList. The guide calls this
// too, and the box then has to follow.
void UIPetController::ChangePetSort(PetSortType sortType) {
    Btn_Sort->SetSelectedIndex(static_cast<int>(sortType));
    PetServices::ChangeSort(sortType);
    RefreshPetList();
    List_MyEquipments->ScrollTop();
}

/// Also the slots when another pet has grown: it has eaten what their arrows counted on.
void UIPetController::OnGradePet(std::int64_t) { RefreshAll(); }

// Without pets, cell 0 would belong to the title row, so there is no target.
Ref<UiObject> UIPetController::GetGuideTarget(const std::vector<int>& targetArgs) {
    return !targetArgs.empty() && targetArgs[0] == 1 && !allPets.empty() ? List_MyEquipments->ItemAt(0) : nullptr;
}

void UIPetController::PrepareGuide() { ChangePetSort(PetSortType::Quality); }

} // namespace Morvell
