/*
 * Plays the result of a merge in two windows, one for a single piece and one for many. Both fill
 * their cells first, hide the close button, play Shake and start the flight from its callback; the
 * button comes back later in the animation. The first moves the consumed things onto the result,
 * while the second lets the results fly out from the middle of the list to their places.
 */
#include "game/equipment/windows/AdvanceResults.h"

#include "engine/ui/UiTransition.h"
#include "engine/ui/UiTween.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/equipment/EquipServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
constexpr int TextMerged = 130163;
constexpr float MergeFlightSeconds = 0.25f;

std::vector<std::unique_ptr<Btn_AdvEquip>> NumberedCells(const UiComponent& content, const std::string& name,
                                                         int count) {
    std::vector<std::unique_ptr<Btn_AdvEquip>> cells;
    for (int number = 1; number <= count; ++number)
        cells.push_back(std::make_unique<Btn_AdvEquip>(content.GetCom(name + std::to_string(number))));
    return cells;
}
} // namespace

// --- one piece ---

void UIEquipAdvResultController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    Shake = content->GetTransition("Shake");
    AdvEff = content->GetTransition("AdvEff");
    Txt_Title = content->GetText("Txt_Title");
    ResultEquips = NumberedCells(*content, "Btn_Equip", 4);
    ConsumeEquips = NumberedCells(*content, "Btn_Mat", 3);
    const Ref<UiList> lines = content->GetList("List_AttrChanges");
    LevelChange.emplace(lines->GetChildAt(0).As<UiComponent>());
    AttrChange.emplace(lines->GetChildAt(1).As<UiComponent>());
}

// The order is a contract with the caller: the result, what was consumed, then two pairs of old
// and new, for the property and for the quality.
void UIEquipAdvResultController::SetValues(const Values& values) {
    resultEquip = Arg<EquipPtr>(values, 0);
    consumeObjs = Arg<std::vector<AdvanceThing>>(values, 1);
    changeProperty = Arg<std::pair<int, int>>(values, 2);
    changeQuality = Arg<std::pair<int, int>>(values, 3);
}

void UIEquipAdvResultController::SetText() { SetPart(Txt_Title, LanguageHelper::GetLanguage(TextMerged)); }

void UIEquipAdvResultController::OpenPanel_Derive() {
    constexpr int textHighestLevel = 110064;
    if (!resultEquip) throw Error("no piece to show");
    for (const auto& cell : ResultEquips) cell->SetData(resultEquip->Copy(false));
    ShowConsumed();
    // Both levels are worked out from the result piece and differ only by the quality given.
    LevelChange->SetData(LanguageHelper::GetLanguage(textHighestLevel),
                         EquipServices::GetequipmentMaxLevel(*resultEquip, changeQuality.first),
                         EquipServices::GetequipmentMaxLevel(*resultEquip, changeQuality.second));
    AttrChange->SetData(EquipServices::GetEquipAdditionName(*resultEquip), changeProperty.first, changeProperty.second);

    Btn_Close->SetVisible(false);
    Shake->Play(Guard([this] {
        PlayFly();
        AdvEff->Play([this] { Btn_Close->SetVisible(true); });
    }));
}

// Shares the width between the margins equally among the things shown and centres each cell in its
// share. On a screen 750 wide, with 2 things and cells 100 wide, a share is 275 and the cells
// start at 187.5 and 462.5. Things beyond the number of cells are not shown. Unused cells are
// hidden and skipped, which also keeps a count of 0 from being divided by.
void UIEquipAdvResultController::ShowConsumed() {
    constexpr float margin = 100, top = 638, designHeight = 1334; // taller screens have it all in their middle
    const Vec2 screen = ContentPane()->Size();
    const std::size_t count = std::min(consumeObjs.size(), ConsumeEquips.size());
    for (std::size_t i = 0; i < ConsumeEquips.size(); ++i) {
        Btn_AdvEquip& cell = *ConsumeEquips[i];
        cell.Com->SetVisible(i < count);
        if (i >= count) continue;
        if (const auto* stone = std::get_if<ItemData>(&consumeObjs[i]))
            cell.SetData(stone->Id, stone->Quality, 0, false);
        else cell.SetData(std::get<EquipPtr>(consumeObjs[i]));
        const float step = (screen.x - 2 * margin) / static_cast<float>(count);
        cell.Com->SetPosition({margin + step * static_cast<float>(i) + (step - cell.Com->Width()) / 2,
                               top + (screen.y - designHeight) / 2});
    }
}

// Moves each cell until its centre lies on that of the last result cell, hence the half difference
// of their sizes.
void UIEquipAdvResultController::PlayFly() {
    const Ref<UiComponent> goal = ResultEquips.back()->Com;
    for (const auto& cell : ConsumeEquips)
        UiTween::Move(cell->Com, goal->Position() + (goal->Size() - cell->Com->Size()) / 2.f, MergeFlightSeconds);
}

// --- many ---

void UIEquipsAdvResultController::GetAllComponent() {
    constexpr std::pair<int, int> decorations[] = {{5013, 0}, {5001, 2}, {5017, 1}, {5004, 0}, {5008, 1}, {5020, 2}};
    const Ref<UiComponent> content = ContentPane();
    Shake = content->GetTransition("Shake");
    Combine = content->GetTransition("Combine");
    ShowClose = content->GetTransition("ShowClose");
    Txt_Result = content->GetText("Txt_Result");
    List_Equips = content->GetCom("List_Root")->GetList("List_Equips");
    List_Equips->SetVirtual();
    List_Equips->SetItemRenderer([this](int index, const Ref<UiObject>& item) { OnItemRenderer(index, item); });
    // These materials are a fixed decoration, not what the player spent.
    const auto cells = NumberedCells(*content, "Mat", std::ssize(decorations));
    for (std::size_t i = 0; i < cells.size(); ++i)
        cells[i]->SetData(std::make_shared<Equip>(decorations[i].first, decorations[i].second));
}

void UIEquipsAdvResultController::SetText() { SetPart(Txt_Result, LanguageHelper::GetLanguage(TextMerged)); }

void UIEquipsAdvResultController::OpenPanel_Derive() {
    // The cells are filled before they are made transparent, because the renderer sets their alpha
    // to 1. Touch stays off until PlayFly has sent out the last cell, as scrolling could render
    // cells anew and show them too early.
    List_Equips->SetNumItems(static_cast<int>(resultEquips.size()));
    List_Equips->SetTouchable(false);
    for (int i = 0; i < List_Equips->NumChildren(); ++i) List_Equips->GetChildAt(i)->SetAlpha(0);
    Btn_Close->SetVisible(false);
    Shake->Play(Guard([this] { StartRoutine(Opening(), PlayFly()); }));
}

void UIEquipsAdvResultController::DoClosePanel_Derive() { List_Equips->SetNumItems(0); }

// Undoes what the animation does to a cell, so that a reused one appears whole and in its place.
void UIEquipsAdvResultController::OnItemRenderer(int index, const Ref<UiObject>& item) {
    UiKitHelper::GetUiListChild<Btn_AdvEquip>(item).SetData(resultEquips.at(static_cast<std::size_t>(index)));
    item->SetAlpha(1);
    item->SetShift(Vec2(0));
}

// Cells start 0.15 s apart and fly for 0.25 s, so their flights overlap: the third starts at about
// 0.83 + 0.30 = 1.13 s and lands at about 1.38 s.
Routine UIEquipsAdvResultController::PlayFly() {
    constexpr float mergeSeconds = 0.83f, pause = 0.15f;
    Combine->Play();
    co_await Seconds(mergeSeconds);
    for (int i = 0; i < List_Equips->NumChildren(); ++i) {
        // It keeps its place in the list, and is only drawn on its way from where the pieces have met.
        const Ref<UiObject> cell = List_Equips->GetChildAt(i);
        // The way leads from the cell's place to the middle: in a list of 600 by 400, a cell of
        // 100 by 100 at the top left corner gets (250, 150). When left has fallen to 0.5 it is
        // shifted by (125, 75), and at 0 it is home.
        const Vec2 way = (List_Equips->Size() - cell->Size()) / 2.f - cell->TransformPoint(Vec2(0), List_Equips);
        cell->SetAlpha(1);
        cell->SetShift(way);
        UiTween::To(Opening(), 1, 0, MergeFlightSeconds).OnUpdate([cell, way](float left) {
            cell->SetShift(way * left);
        });
        co_await Seconds(pause);
    }
    List_Equips->SetTouchable(true);
    Btn_Close->SetVisible(true);
    ShowClose->Play();
}

} // namespace Morvell
