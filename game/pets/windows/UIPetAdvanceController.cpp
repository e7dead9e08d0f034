#include "game/pets/windows/UIPetAdvanceController.h"

#include "game/app/items/ItemServices.h"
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
#include <ranges>

namespace Morvell {

void UIPetAdvanceController::GetAllComponent() {
    constexpr int mergeSound = 11013;
    const Ref<UiComponent> content = ContentPane();
    consumeSelectedPets = {content->GetCom("Btn_Src"), content->GetCom("Btn_Mat1"), content->GetCom("Btn_Mat2")};
    for (std::size_t slot = 0; slot < SlotCount; ++slot)
        consumeSelectedPets[slot]->OnClick.Add(this, "put back", [this, slot](UiTouch&) {
            if (slot < consumeList.size()) Toggle(consumeList[slot]);
        });
    Btn_Result = content->GetCom("Btn_Result");
    LevelUpData = content->GetCom("LevelUpData");
    ResutModel.emplace(content->GetCom("ResutModel"));
    Btn_QuickAdvance = content->GetButton("Btn_QuickAdvance");
    Btn_QuickAdvance->Sound = mergeSound;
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

// --- the list ---

void UIPetAdvanceController::InitContext() {
    constexpr int mostOfAnItem = 1000; // nobody scrolls further
    PetServices& pets = PetServices::Instance();
    pets.ReflushAllCanAdvancePets();
    consumeList.clear();
    rendererList.clear();
    for (const PetPtr& pet : pets.GetSortPets(true)) rendererList.push_back(std::make_shared<RenderObj>(pet));
    std::vector<ItemData> items;
    ItemServices::Instance().GetPlayerItem(items, {ShowBagType::PetMat});
    for (const ItemData& item : items)
        for (int unit = 0; unit < std::min(item.Num, mostOfAnItem); ++unit)
            rendererList.push_back(std::make_shared<RenderObj>(nullptr, ItemData(item.Id, 1, item.Quality)));
    Reorder();
    RefreshAdvancePreviewView();
}

void UIPetAdvanceController::RefreshRenderObjStatus() {
    const PetServices& pets = PetServices::Instance();
    const PetPtr main = MainPet();
    const auto materials = main ? pets.AdvPetMats.find(main->Identify()) : pets.AdvPetMats.end();
    for (const Entry& entry : rendererList) {
        const PetPtr& pet = entry->Pet;
        if (main && pet == main) continue;
        entry->IsSelect = false;
        if (!main) {
            entry->IsLock = !pet || pet->QualityConfig->IsPetCompose < 1;
            entry->IsHint = pet && pets.CanAdvancePets.contains(pet->Identify());
        } else if (pet) {
            entry->IsLock =
                materials == pets.AdvPetMats.end() || !std::ranges::count(materials->second, pet->Identify());
            entry->IsHint = !entry->IsLock && consumeList[0]->IsHint;
        } else {
            entry->IsHint = PetRules::IsStandIn(*main->QualityConfig, entry->Item.Id);
            entry->IsLock = !entry->IsHint;
        }
    }
}

void UIPetAdvanceController::Reorder() {
    RefreshRenderObjStatus();
    const PetServices::Comparison isBefore = PetServices::GetSortComparison(PetServices::GetCurPetSortType());
    const auto key = [](const Entry& e) { return std::tuple(e->IsLock, !e->IsHint, e->Pet != nullptr, e->Item.Id); };
    std::ranges::stable_sort(rendererList, [=](const Entry& a, const Entry& b) {
        return key(a) != key(b) ? key(a) < key(b) : a->Pet && isBefore(*a->Pet, *b->Pet);
    });
    List_Equipment->SetNumItems(static_cast<int>(rendererList.size()));
    ContentPane()->GetText("Text_Empty")->SetVisible(rendererList.empty());
    List_Equipment->ScrollTop();
}

void UIPetAdvanceController::ShowCell(int index, const Ref<UiObject>& item) const {
    enum State { Free, Chosen, Locked };
    const RenderObj& entry = *rendererList.at(index);
    Btn_AdvEquip& cell = UiKitHelper::GetUiListChild<Btn_AdvEquip>(item);
    if (entry.Pet)
        cell.SetData(entry.Pet);
    else
        cell.SetData(entry.Item.Id, entry.Item.Quality, 0, false);
    cell.SetHint(entry.IsHint);
    cell.SetCom_State(entry.IsLock ? Locked : entry.IsSelect ? Chosen : Free);
}

// --- the pick ---

void UIPetAdvanceController::OnClickCell(UiTouch& touch) {
    Toggle(rendererList.at(List_Equipment->ChildIndexToItemIndex(List_Equipment->GetChildIndex(touch.Item))));
}

void UIPetAdvanceController::Toggle(Entry entry) {
    if (entry->IsLock) return;
    if (consumeList.empty()) {
        entry->IsSelect = true;
        consumeList = {entry};
        Reorder();
    } else if (entry == consumeList[0]) {
        consumeList.clear();
        Reorder();
    } else {
        entry->IsSelect = !entry->IsSelect && !IsPickComplete();
        if (entry->IsSelect)
            consumeList.push_back(entry);
        else
            std::erase(consumeList, entry);
        List_Equipment->RefreshVirtualList();
    }
    RefreshAdvancePreviewView();
}

bool UIPetAdvanceController::IsPickComplete() const {
    return MainPet() && std::ssize(consumeList) == MainPet()->QualityConfig->ComposePetNum + 1;
}

/// The bag below has the same sort.
void UIPetAdvanceController::OnSortChanged() {
    const auto sort = static_cast<PetSortType>(Btn_Sort->SelectedIndex());
    PetServices::ChangeSort(sort);
    InitContext();
    if (const auto bag = UIServices::Instance().TryGetOpeningWindow<UIPetController>(UiEnum::Panel_Pet))
        bag->ChangePetSort(sort);
}

void UIPetAdvanceController::OnHelp() { OpenPetWindow(UiEnum::Panel_PetAdvRule); }

void UIPetAdvanceController::OnAdvance() {
    if (IsQuick()) return QuickAdvance();
    if (!IsPickComplete()) return;
    const auto isRare = [](const Entry& entry) { return entry->Pet && entry->Pet->Config->Grade != PetGrade::A; };
    if (std::ranges::none_of(consumeList | std::views::drop(1), isRare)) return Advance();
    constexpr int careful = 302241, rareMaterial = 302242, ok = 110001, no = 110002;
    PopWindowTask::Create(LanguageHelper::GetLanguage(careful), LanguageHelper::GetLanguage(rareMaterial))
        .SetBtnOk(Guard([this] { Advance(); }), ok)
        .SetBtnNo(no)
        .OpenUI();
}

void UIPetAdvanceController::QuickAdvance() {
    auto rebuild = Guard([this] { InitContext(); });
    PetServices::Instance().QuickAdvance([=](const PetList& advanced) mutable {
        OpenPetWindow(UiEnum::Panel_PetsAdvResult, {advanced});
        rebuild();
    });
}

void UIPetAdvanceController::Advance() {
    if (!IsPickComplete()) return;
    const PetPtr oldPet = MainPet()->Copy(false);
    PetList pets;
    std::map<int, int> items;
    std::vector<PetMergeThing> consumeObjs{oldPet};
    for (const Entry& entry : consumeList | std::views::drop(1)) {
        if (entry->Pet) {
            pets.push_back(entry->Pet);
            consumeObjs.emplace_back(entry->Pet->Copy(false));
        } else {
            ++items[entry->Item.Id];
            consumeObjs.emplace_back(entry->Item);
        }
    }
    auto rebuild = Guard([this] { InitContext(); });
    PetServices::Instance().Advance(*MainPet(), pets, items, [=](const PetPtr& newPet) mutable {
        OpenPetWindow(UiEnum::Panel_PetAdvResult, {oldPet, newPet, consumeObjs});
        rebuild();
    });
}

} // namespace Morvell
