/*
 * Plays the outcome of merging pets in two windows, one for a single merge and one for a whole
 * batch. Both take their data in SetValues, lay it out on opening and start the transition
 * "Shake", whose callback begins the flight. The single window moves its own material cells into
 * the pet and then turns the page "IsMerged". The batch window runs a coroutine that sends
 * reusable copies from one image to the cells of a list. Closing stops tweens that may still be
 * running, so the next opening starts from a known state.
 */
#include "game/pets/windows/PetAdvResults.h"

#include "engine/ui/UiPackages.h"
#include "engine/ui/UiTransition.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/equipment/EquipServices.h"
#include "game/equipment/windows/AdvanceWidgets.h"
#include "game/pets/PetData.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

// --- one merge ---

void UIPetAdvResultController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    PetSolt.emplace(content->GetCom("PetSolt"));
    ConsumeList = {content->GetCom("Btn_Mat1"), content->GetCom("Btn_Mat2"), content->GetCom("Btn_Mat3")};
}

void UIPetAdvResultController::SetValues(const Values& values) {
    OldPet = Arg<PetPtr>(values, 0);
    NewPet = Arg<PetPtr>(values, 1);
    ConsumeObjs = Arg<std::vector<PetMergeThing>>(values, 2);
}

void UIPetAdvResultController::OpenPanel_Derive() {
    // Both pets are dereferenced further down, so a missing one closes the window before anything
    // is filled.
    if (!OldPet || !NewPet) return ClosePanel();
    PetSolt->SetPet(NewPet);
    ShowChanges();
    ShowConsumed();
    ContentPane()->SetPage("IsMerged", 0);
    ContentPane()->GetTransition("Shake")->Play(Guard([this] { Fly(); }));
}

void UIPetAdvResultController::DoClosePanel_Derive() {
    // The window can close in mid-flight, and these tweens end by hiding their cell.
    for (const Ref<UiComponent>& cell : ConsumeList) UiTween::KillAll(cell.Get());
    ContentPane()->GetTransition("AdvEff")->Stop();
    PetSolt->SetPet(nullptr);
}

void UIPetAdvResultController::ShowChanges() {
    constexpr int highestLevel = 110064;
    const Ref<UiList> list = ContentPane()->GetList("List_AttrChanges");
    const auto row = [&](int index) { return UIAttrChange(list->GetChildAt(index).As<UiComponent>()); };
    row(0).SetData(LanguageHelper::GetLanguage(highestLevel), PetServices::GetPetMaxLevel(*OldPet),
                   PetServices::GetPetMaxLevel(*NewPet));
    // Row 0 holds the highest level, so attack lands in row 1 and life in row 2. The list is not
    // resized here and must already have these three rows.
    for (int index = 1; const PropertityType type : {PropertityType::ATK, PropertityType::Hp})
        row(index++).SetData(EquipServices::GetPropertyName(type), OldPet->Attr(type), NewPet->Attr(type));
}

/// In equal columns, below the place of the pet.
void UIPetAdvResultController::ShowConsumed() {
    constexpr float margin = 100, belowPet = 60;
    // Surplus materials are dropped and surplus cells hidden. With no materials each cell takes
    // the continue below, so the division by count is never reached.
    const std::size_t count = std::min(ConsumeObjs.size(), ConsumeList.size());
    for (std::size_t index = 0; index < ConsumeList.size(); ++index) {
        const Ref<UiComponent>& view = ConsumeList[index];
        // Fly leaves the cells hidden, so they have to be shown again at each opening.
        view->SetVisible(index < count);
        if (index >= count) continue;
        Btn_AdvEquip& cell = UiKitHelper::GetUiListChild<Btn_AdvEquip>(view);
        if (const auto* item = std::get_if<ItemData>(&ConsumeObjs[index]))
            cell.SetData(item->Id, item->Quality, 0, false);
        else
            cell.SetData(std::get<PetPtr>(ConsumeObjs[index]));
        // With a width of 700 and two materials, a column is (700 - 200) / 2 = 250 wide. A cell of
        // width 150 at index 1 then starts at 100 + 250 + 50 = 400.
        const float column = (ContentPane()->Width() - 2 * margin) / static_cast<float>(count);
        view->SetPosition({margin + column * static_cast<float>(index) + (column - view->Width()) / 2,
                           PetSolt->Btn->Y() + PetSolt->Btn->Height() + belowPet});
    }
}

void UIPetAdvResultController::Fly() {
    constexpr float seconds = 0.25f;
    // Taking off half of each cell's size below makes the centres meet: for a pet centred on (350,
    // 300), a cell of 100 by 100 goes to (300, 250).
    const Vec2 pet = PetSolt->Btn->Position() + PetSolt->Btn->Size() * 0.5f;
    for (const Ref<UiComponent>& cell : ConsumeList)
        UiTween::Move(cell, pet - cell->Size() * 0.5f, seconds).OnComplete([cell] { cell->SetVisible(false); });
    // Lasts as long as the moves, so the page changes when the cells arrive.
    UiTween::Delay(Opening(), seconds, [this] {
        ContentPane()->SetPage("IsMerged", 1);
        ContentPane()->GetTransition("AdvEff")->Play();
    });
}

// --- all at once ---

void UIPetsAdvResultController::GetAllComponent() {
    // The six cells "Mat1" to "Mat6" show fixed pets whatever was really merged. Index 3, for
    // example, puts pet 50004 with quality 0 into "Mat4".
    constexpr int firstPet = 50001, qualities[] = {0, 2, 1, 0, 1, 2};
    const Ref<UiComponent> content = ContentPane();
    for (int index = 0; const int quality : qualities) {
        UiKitHelper::GetUiListChild<Btn_AdvEquip>(content->GetCom("Mat" + std::to_string(index + 1)))
            .SetData(std::make_shared<PetData>(PetSaveData(firstPet + index, quality))->Copy(false));
        ++index;
    }
    List_Root = content->GetCom("List_Equips");
    List_Equips = List_Root->GetList("List_Equips");
    // FlyIn hides the cells and then aims at their positions, so a hidden cell has to keep its
    // place.
    List_Equips->FoldsHidden = false;
    List_Equips->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        // Cells are reused by the virtual list, and FlyIn may have hidden this one.
        item->SetVisible(true);
        UiKitHelper::GetUiListChild<Btn_AdvEquip>(item).SetData(resultPets.at(index));
    });
    List_Equips->SetVirtual();
}

void UIPetsAdvResultController::SetValues(const Values& values) {
    resultPets = Arg<PetList>(values, 0);
    // Best quality first, with equals kept in the order they came: 1, 3, 2, 3 becomes 3, 3, 2, 1.
    std::ranges::stable_sort(resultPets, std::greater(), &PetData::Quality);
}

void UIPetsAdvResultController::OpenPanel_Derive() {
    ContentPane()->SetPage("Stage", 0);
    ContentPane()->GetTransition("Shake")->Play(Guard([this] { StartRoutine(Opening(), FlyIn()); }));
}

void UIPetsAdvResultController::DoClosePanel_Derive() {
    for (const Ref<UiObject>& copy : _copies) {
        UiTween::KillAll(copy.Get());
        // A killed tween can't be relied on to hide its copy, and a copy left visible would never
        // count as free in FlyToCell.
        copy->SetVisible(false);
    }
    List_Equips->SetNumItems(0);
}

// The values of Stage are the page numbers of "Stage"; OpenPanel_Derive has already set page 0.
Routine UIPetsAdvResultController::FlyIn() {
    enum Stage { Merging, Listing, Done };
    constexpr float combining = 0.83f, eachPet = 0.15f, beforeClose = 0.1f;
    // Scrolling during the flights could give a cell to another pet, so touches wait until the
    // last one has landed.
    List_Equips->SetTouchable(false);
    ContentPane()->GetTransition("Combine")->Play();
    co_await Seconds(combining);

    ContentPane()->SetPage("Stage", Listing);
    List_Equips->SetNumItems(static_cast<int>(resultPets.size()));
    List_Equips->ScrollTop();
    std::vector<Ref<UiObject>> cells;
    // The list is virtual, so this ends at the first index without a cell. Of 20 pets with 8
    // cells, 8 fly in and the rest are drawn by the renderer when scrolled to. ScrollTop before it
    // makes cell 0 belong to pet 0.
    for (int index = 0; index < List_Equips->NumItems() && List_Equips->ItemAt(index); ++index)
        cells.emplace_back(List_Equips->ItemAt(index))->SetVisible(false);
    for (std::size_t index = 0; index < cells.size(); ++index) {
        FlyToCell(cells[index], resultPets[index]);
        co_await Seconds(eachPet);
    }
    // Together with the last eachPet this waits 0.25 s after the final start, longer than the 0.2
    // s of a flight.
    co_await Seconds(beforeClose);
    List_Equips->SetTouchable(true);
    ContentPane()->SetPage("Stage", Done);
    ContentPane()->GetTransition("ShowClose")->Play();
}

void UIPetsAdvResultController::FlyToCell(const Ref<UiObject>& cell, const PetPtr& pet) {
    constexpr float seconds = 0.2f;
    // Flights start 0.15 s apart and last 0.2 s, so a few copies serve a long list. Visibility is
    // the only mark of a copy in use.
    const auto unused = std::ranges::find_if(_copies, [](const Ref<UiObject>& copy) { return !copy->IsVisible(); });
    const Ref<UiObject> copy =
        unused != _copies.end() ? *unused : _copies.emplace_back(UiPackages::Create(Btn_AdvEquip::URL));
    List_Root->AddChild(copy);
    copy->SetVisible(true);
    UiKitHelper::GetUiListChild<Btn_AdvEquip>(copy).SetData(pet);
    const Ref<UiObject> source = ContentPane()->GetChild("Image_Source");
    // Start and goal are both in the coordinates of List_Root, the parent of the copy. It starts
    // centred on the source and ends with its corner on that of the cell.
    copy->SetPosition(source->TransformPoint(source->Size() * 0.5f, List_Root) - copy->Size() * 0.5f);
    UiTween::Move(copy, cell->TransformPoint(Vec2(0), List_Root), seconds).OnComplete([copy, cell] {
        copy->SetVisible(false);
        cell->SetVisible(true);
    });
}

} // namespace Morvell
