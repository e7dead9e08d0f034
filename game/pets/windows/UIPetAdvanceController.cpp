/*
 * Runs the window in which pets are merged, one by one or all at once. _choice holds the listed
 * entries and the picks; a tap on a cell or a slot changes it, and ShowChoice then redraws the
 * list and the preview. InitContext builds everything anew from PetServices, after a change of
 * sort and after each merge. The main button merges what is picked, asking first when a rarer pet
 * would be used up, or leaves the whole selection to PetServices in quick mode. When the service
 * calls back, the result window opens and the list is rebuilt.
 */
#include "game/pets/windows/UIPetAdvanceController.h"

#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/pets/PetData.h"
#include "game/pets/windows/PetWindowParts.h"
#include "game/pets/windows/UIPetController.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_AdvEquip.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

namespace {
void OpenResult(UiEnum window, Values values) {
    constexpr int mergeSound = 11013;
    AudioServices::Instance().Play2DSound(mergeSound);
    OpenPetWindow(window, std::move(values));
}
} // namespace

bool PetMerging::CanAdvance(const PetData& pet) { return pet.QualityConfig->IsPetCompose >= 1; }
// Looks the identity up in a set held by PetServices, which is why InitContext refreshes that set
// before it resets the choice.
bool PetMerging::HasMaterials(const PetData& pet) {
    return PetServices::Instance().CanAdvancePets.contains(pet.Identify());
}
bool PetMerging::IsMaterial(const PetData& target, const PetData& other) {
    return PetServices::Instance().CheckAdvPetMat(target, other);
}
const std::vector<int>& PetMerging::Stones(const PetData& target) { return target.QualityConfig->ComposeReplaceItem; }
int PetMerging::MaterialCount(const PetData& target) { return target.QualityConfig->ComposePetNum; }
// The sort is read once, when the order is made, so an order that is kept does not follow a later
// change. The result dereferences both pointers and can't take null.
std::function<bool(const PetPtr&, const PetPtr&)> PetMerging::Order() {
    const PetServices::Comparison isBefore = PetServices::GetSortComparison(PetServices::GetCurPetSortType());
    return [isBefore](const PetPtr& a, const PetPtr& b) { return isBefore(*a, *b); };
}

void UIPetAdvanceController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    // The position here is the index into _choice.Chosen, with the target's slot first and the
    // materials after it.
    consumeSelectedPets = {content->GetCom("Btn_Src"), content->GetCom("Btn_Mat1"), content->GetCom("Btn_Mat2")};
    for (std::size_t slot = 0; slot < SlotCount; ++slot)
        consumeSelectedPets[slot]->OnClick.Add(this, "put back",
                                               [this, slot](UiTouch&) { ShowChoice(_choice.PutBack(slot)); });
    Btn_Result = content->GetCom("Btn_Result");
    LevelUpData = content->GetCom("LevelUpData");
    ResutModel.emplace(content->GetCom("ResutModel"));
    Btn_QuickAdvance = content->GetButton("Btn_QuickAdvance");
    Btn_Sort = content->GetComboBox("Btn_Sort");
    Btn_Sort->OnChanged.Add<&UIPetAdvanceController::OnSortChanged>(this);
    List_Equipment = content->GetList("List_Equipment");
    List_Equipment->SetItemRenderer([this](int index, const Ref<UiObject>& item) { ShowCell(index, item); });
    List_Equipment->SetVirtual();
    List_Equipment->OnClickItem.Add<&UIPetAdvanceController::OnClickCell>(this);
}

void UIPetAdvanceController::AddEvent() {
    ListenClick<&UIPetAdvanceController::OnHelp>(ContentPane()->GetCom("Com_Help"));
    ListenClick<&UIPetAdvanceController::OnAdvance>(Btn_QuickAdvance);
}

void UIPetAdvanceController::SetText() { FillPetSortBox(Btn_Sort); }

void UIPetAdvanceController::DoClosePanel_Derive() { ResutModel->SetPet(nullptr); }

void UIPetAdvanceController::InitContext() {
    PetServices& pets = PetServices::Instance();
    pets.ReflushAllCanAdvancePets();
    // The list is emptied before the entries are replaced. With the old count, a redraw against a
    // shorter Listed would make at() throw in ShowCell.
    List_Equipment->SetNumItems(0);
    _choice.Reset(pets.GetSortPets(true), ShowBagType::PetMat);
    List_Equipment->SetNumItems(static_cast<int>(_choice.Listed.size()));
    ContentPane()->GetText("Text_Empty")->SetVisible(_choice.Listed.empty());
    List_Equipment->ScrollTop();
    RefreshAdvancePreviewView();
}

void UIPetAdvanceController::ShowCell(int index, const Ref<UiObject>& item) const {
    enum State { Free, Chosen, Locked };
    const Choice::Entry& entry = *_choice.Listed.at(index);
    Btn_AdvEquip& cell = UiKitHelper::GetUiListChild<Btn_AdvEquip>(item);
    if (entry.Piece)
        cell.SetData(entry.Piece);
    else
        cell.SetData(entry.Stone.Id, entry.Stone.Quality, entry.Stone.Num, false);
    cell.SetHint(entry.IsHint);
    // A lock wins over a selection. The values of State are the pages of the cell.
    cell.SetCom_State(entry.IsLock ? Locked : entry.IsSelect ? Chosen : Free);
}

void UIPetAdvanceController::OnClickCell(UiTouch& touch) {
    // The virtual list has cells only for what is in view, so the position of a cell is not that
    // of its entry: scrolled down by 10 entries, the third cell is entry 12.
    Toggle(*_choice.Listed.at(List_Equipment->ChildIndexToItemIndex(List_Equipment->GetChildIndex(touch.Item))));
}

void UIPetAdvanceController::Toggle(Choice::Entry& entry) { ShowChoice(_choice.Toggle(entry)); }

// Taps on the list and on the slots both end here, which keeps the list and the preview in step.
void UIPetAdvanceController::ShowChoice(bool isListNew) {
    _choice.ShowIn(List_Equipment, isListNew);
    RefreshAdvancePreviewView();
}

/// The bag below has the same sort.
void UIPetAdvanceController::OnSortChanged() {
    const auto sort = static_cast<PetSortType>(Btn_Sort->SelectedIndex());
    // Stored before the rebuild, since PetMerging::Order reads the stored sort.
    PetServices::ChangeSort(sort);
    InitContext();
    // The bag may not be open, and then there is nothing to bring into line.
    if (const auto bag = UIServices::Instance().TryGetOpeningWindow<UIPetController>(UiEnum::Panel_Pet))
        bag->ChangePetSort(sort);
}

void UIPetAdvanceController::OnHelp() { OpenPetWindow(UiEnum::Panel_PetAdvRule); }

void UIPetAdvanceController::OnAdvance() {
    // Comes before the test for a complete pick, which quick mode does not need.
    if (IsQuick()) return QuickAdvance();
    if (!_choice.IsComplete()) return;
    // Each grade but A counts as rare. One such pet among the materials is enough to ask; stones
    // are not looked at.
    const auto isRare = [](const PetPtr& pet) { return pet->Config->Grade != PetGrade::A; };
    if (std::ranges::none_of(_choice.ChosenMaterials().Pieces, isRare)) return Advance();
    constexpr int careful = 302241, rareMaterial = 302242, ok = 110001, no = 110002;
    PopWindowTask::Create(LanguageHelper::GetLanguage(careful), LanguageHelper::GetLanguage(rareMaterial))
        .SetBtnOk(Guard([this] { Advance(); }), ok)
        .SetBtnNo(no)
        .OpenUI();
}

void UIPetAdvanceController::QuickAdvance() {
    auto rebuild = Guard([this] { InitContext(); });
    // The lambda is mutable because it calls the guarded function that it holds as its own copy.
    // Just the rebuild is guarded; the result window opens outside it.
    PetServices::Instance().QuickAdvance([=](const PetList& advanced) mutable {
        OpenResult(UiEnum::Panel_PetsAdvResult, {advanced});
        rebuild();
    });
}

void UIPetAdvanceController::Advance() {
    // Tested again because the answer to the question may come after the pick has changed.
    if (!_choice.IsComplete()) return;
    const Choice::Materials materials = _choice.ChosenMaterials();
    // The copies are taken now, because the merge uses up the materials and the rebuild resets the
    // choice before the result window is done with them. The first must be the target as a pet:
    // std::get throws if a stone stands there.
    auto done = [copies = materials.Copies, rebuild = Guard([this] { InitContext(); })](const PetPtr& newPet) mutable {
        OpenResult(UiEnum::Panel_PetAdvResult, {std::get<PetPtr>(copies.front()), newPet, copies});
        rebuild();
    };
    PetServices::Instance().Advance(*_choice.Target(), materials.Pieces, materials.Stones, std::move(done));
}

} // namespace Morvell
