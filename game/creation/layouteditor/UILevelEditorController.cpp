/*
 * Lets a developer lay out collected monsters on the board and save the result. An edit begins
 * with a long press in the list or a click on a standing marker, and Target names its marker until
 * EndEdit; while it is set, no other edit can begin. During the edit the marker hangs in the pane
 * and its cell is free; OK hands it to the map, and Del disposes of it. ShowTools decides through
 * TouchCell whether OK has an effect. Saving, clearing and automatic layout work on the map
 * directly.
 */
#include "game/creation/layouteditor/UILevelEditorController.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/ui/UiButton.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/MonsterRows.h"
#include "game/resources/DownLoadEntity.h"
#include "game/screens/hub/UIMainController.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"

#include <fmt/format.h>

#include <algorithm>
#include <glm/common.hpp>

namespace Morvell {

using LayoutEditor::Board;
using LayoutEditor::ChartData;

namespace {
std::vector<ChartData> CollectedMonsters() {
    std::vector<ChartData> monsters;
    // ChartData reads through its config row without a test, so records that lack the row are left
    // out here.
    for (const LocalMonsterChartData& record : Player().GetAllMonsterChartData())
        if (ConfigService::Get<MonsterChartConfig>(record.MonsterChartID)) monsters.emplace_back(record);
    return monsters;
}

// Swaps the drawn element with the last one, so that removing it moves nothing else. This changes
// the order of the rest, and `things` must not be empty.
template <class T> T TakeByChance(std::vector<T>& things) {
    std::swap(things[Random::Range(0, static_cast<int>(things.size()))], things.back());
    const T taken = things.back();
    things.pop_back();
    return taken;
}
} // namespace

void UILevelEditorController::Open() {
    std::vector<int> monsterIds;
    // Names all collected monsters and not just the saved ones, since each of them can be put on
    // the board.
    for (const ChartData& monster : CollectedMonsters()) monsterIds.push_back(monster.MonsterConfig->Id);
    DownLoadEntity::Create({LoadAssetTypes::InBattleAsset})
        .SetMonster(monsterIds)
        .SetCompleteOpenUI(UiEnum::Panel_LevelEditor, UiLayer::Middle, UiPackageEnum::Main)
        .Send();
}

void UILevelEditorController::GetAllComponent() {
    m_Tools = ContentPane()->GetCom("Com_Tools");
    m_Monsters = ContentPane()->GetCom("Monster")->GetList("List_Monster");
    m_Monsters->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        const ChartData& monster = m_MonsterDatas.at(index);
        item.As<UiButton>()->SetTitle(monster.MonsterConfig->Name);
        item.As<UiButton>()->SetIcon(UiKitHelper::GetMosnterIcon(monster.ChartConfig->Icon));
        item->OnLongPress.Add<&UILevelEditorController::OnLongPress>(this);
    });
    m_Monsters->OnClickItem.Set(this, [](UiTouch&) { LogError("OnClickBtn_ListMonsterItem"); });
}

void UILevelEditorController::AddEvent() {
    ListenClick<&UILevelEditorController::OnClickOK>(m_Tools->GetChild("Btn_OK"));
    ListenClick<&UILevelEditorController::OnClickDel>(m_Tools->GetChild("Btn_Del"));
    ListenClick<&UILevelEditorController::OnClickRecyle>(ContentPane()->GetChild("Btn_Recyle"));
    ListenClick<&UILevelEditorController::OnClickAutoLayout>(ContentPane()->GetChild("Btn_AutoLayout"));
    ListenClick<&UILevelEditorController::OnClickSave>(ContentPane()->GetChild("Btn_Save"));
    ListenClick<&UILevelEditorController::OnClickHome>(ContentPane()->GetChild("Btn_Home"));
}

void UILevelEditorController::OpenPanel_Derive() {
    UIServices::Instance().AddPackage(UiPackageEnum::Battle); // the monsters' bars
    // Cells and markers point into this vector, so it must not change until the panel closes.
    m_MonsterDatas = CollectedMonsters();
    m_Monsters->SetNumItems(static_cast<int>(m_MonsterDatas.size()));
    ContentPane()->GetCom("Monster")->SetPage("IsEmpty", m_MonsterDatas.empty());
    m_Map = std::make_unique<LayoutEditor::Map>(ContentPane()->GetList("Map"), ContentPane()->GetCom("Com_Cover"));
    // Load fills the cells only; the loop then gives each taken cell its marker, and Place writes
    // the same monster into the cell again.
    m_Map->Load(LayoutEditor::SaveData::Read(), m_MonsterDatas);
    for (auto& [key, cell] : m_Map->AllCells)
        if (cell.ChartData()) m_Map->Place(CreateMarker(*cell.ChartData()), cell);
    SetChanged(false);
    // Nothing is being edited yet; this sets the pages, the squares and the energy text to their
    // resting state.
    EndEdit();
}

void UILevelEditorController::DoClosePanel_Derive() {
    // A marker in an edit hangs in the pane and not in the map's layer, so the map would not
    // dispose of it.
    if (Target) Target->Dispose();
    // Goes before the data is cleared, because the markers it disposes of refer to that data.
    m_Map.reset();
    m_Monsters->SetNumItems(0);
    m_MonsterDatas.clear();
    UIServices::Instance().RemovePackage(std::string(NameOf(UiPackageEnum::Battle)));
}

// The new marker hangs in the pane until Place moves it to the map's layer.
LayoutEditor::DragMarker& UILevelEditorController::CreateMarker(const ChartData& chartData) {
    auto* marker = new DragMarker(chartData);
    ContentPane()->AddChild(marker);
    marker->OnClick.Add<&UILevelEditorController::OnClickMarker>(this);
    marker->OnDragStart.Add<&UILevelEditorController::OnDragStart>(this);
    marker->OnDragMove.Add<&UILevelEditorController::OnDragMove>(this);
    marker->OnDragEnd.Add<&UILevelEditorController::OnDragEnd>(this);
    return *marker;
}

bool UILevelEditorController::HasEnergyFor(const ChartData& chartData) const {
    // Only monsters on cells count, so a lifted one has given its energy back. At 10 each, the
    // limit of 200 allows twenty: at 190 one more fits, at 200 none does.
    return Board::MaxChartEnergy - m_Map->Energy() >= chartData.Energy;
}

void UILevelEditorController::UpdateChartEnergy() {
    ContentPane()->GetText("Txt_Energy")->SetText(fmt::format("{}/{}", m_Map->Energy(), Board::MaxChartEnergy));
}

// --- one edit ---

void UILevelEditorController::OnLongPress(UiTouch& touch) {
    if (Target) return;
    const ChartData& monster =
        m_MonsterDatas.at(m_Monsters->ChildIndexToItemIndex(m_Monsters->GetChildIndex(touch.Sender)));
    if (!HasEnergyFor(monster)) return LogError("能量不足");
    Target = &CreateMarker(monster);
    // The finger is still down, so the new marker goes straight into a drag.
    OnDragStart(touch);
}

void UILevelEditorController::OnClickMarker(UiTouch& touch) {
    if (Target) return;
    DragMarker& marker = *touch.Sender.As<DragMarker>();
    // Comes before BeginEdit, whose search for candidates would otherwise find the marker's own
    // squares taken.
    m_Map->Lift(marker);
    BeginEdit(marker, marker.GetCenter());
    marker.IsDraggable = true;
    marker.hasDraged = false;
    // The old cell can be confirmed even if the rule drawn for this edit would refuse it, so an
    // edit can be called off with OK.
    ShowTools(marker.CacheCell, true);
}

void UILevelEditorController::BeginEdit(DragMarker& marker, Vec2 screenPoint) {
    Target = &marker;
    ContentPane()->SetPage("dragMode", 1);
    marker.MoveTo(ContentPane(), screenPoint);
    m_Map->StartDragMarker(marker);
}

void UILevelEditorController::OnDragStart(UiTouch& touch) {
    ContentPane()->SetPage("showTools", 0);
    // After a click on a marker the edit is already open; this then only moves the marker to the
    // finger, and the candidates stay.
    BeginEdit(*Target, touch.Position);
    Target->SetTouchable(false); // the squares below it see the finger
    Target->StartDrag();
}

void UILevelEditorController::OnDragMove(UiTouch& touch) {
    // Off the board there is no cell, which counts as refused too.
    Target->SetGrayed(!m_Map->CanLayout(m_Map->GetTouchedCell(touch.Position, Target->ChartData.Size())));
}

void UILevelEditorController::OnDragEnd(UiTouch& touch) {
    Target->SetTouchable(true);
    Target->hasDraged = true;
    LayoutEditor::Cell* cell = m_Map->GetTouchedCell(touch.Position, Target->ChartData.Size());
    ShowTools(cell, m_Map->CanLayout(cell));
}

void UILevelEditorController::ShowTools(LayoutEditor::Cell* cell, bool canConfirm) {
    TouchCell = canConfirm ? cell : nullptr;
    // The marker snaps to the touched cell even when it is refused; off the board it stays where
    // it was dropped.
    if (cell) {
        Target->MoveTo(ContentPane(), m_Map->GetAttachPos(*cell));
        Target->UpdateHP(cell->storey());
    }
    Target->SetGrayed(!canConfirm);
    ContentPane()->SetPage("showTools", 1);
    m_Tools->SetPage("okStatus", canConfirm);
    // Centres the tools below the marker, then keeps them inside the pane. With a pane 1080 wide
    // and tools 300 wide, a marker centred at 1060 gives 910, which is cut to 780.
    const Vec2 below = ContentPane()->GlobalToLocal(Target->GetBottonCenter()) - Vec2(m_Tools->Width() / 2, 0);
    m_Tools->SetPosition(glm::clamp(below, Vec2(0), ContentPane()->Size() - m_Tools->Size()));
}

void UILevelEditorController::OnClickOK() {
    if (!Target || !TouchCell) return;
    // A click without a drag, or a drag back to the old cell, is no change. A new marker has no
    // old cell, so placing it counts.
    if (Target->hasDraged && TouchCell != Target->CacheCell) SetChanged(true);
    m_Map->Place(*Target, *TouchCell);
    EndEdit();
}

void UILevelEditorController::OnClickDel() {
    if (!Target) return;
    // A marker without an old cell was never part of the layout, so dropping it changes nothing.
    // For the others, Lift has already freed the cell.
    if (Target->CacheCell) SetChanged(true);
    Target->Dispose();
    EndEdit();
}

// Leaves the marker itself alone: callers must have placed or disposed of it before, as Target is
// forgotten here.
void UILevelEditorController::EndEdit() {
    Target = nullptr;
    TouchCell = nullptr;
    m_Map->EndDragMarker();
    ContentPane()->SetPage("showTools", 0);
    ContentPane()->SetPage("dragMode", 0);
    UpdateChartEnergy();
}

// --- the buttons ---

void UILevelEditorController::OnClickRecyle() {
    // Markers returns a list of its own, so disposing of children does not disturb the loop. A
    // marker being edited is not in it.
    for (const Ref<DragMarker>& marker : m_Map->Markers()) {
        m_Map->Lift(*marker);
        marker->Dispose();
        SetChanged(true);
    }
    UpdateChartEnergy();
}

// Adds up to three monsters of each fight type, on places by chance in the lowest rows that have room.
void UILevelEditorController::OnClickAutoLayout() {
    using LayoutEditor::ChartFightType;
    constexpr int ofEachType = 3;
    constexpr std::size_t lowestPlaces = 4 * Board::Columns;
    std::vector<const ChartData*> left;
    for (const ChartData& monster : m_MonsterDatas) left.push_back(&monster);
    std::map<ChartFightType, int> placed;
    while (!left.empty()) {
        // Each monster is drawn once and not tried again if it is skipped, so the loop ends.
        const ChartData& monster = *TakeByChance(left);
        if (placed[monster.FightType] >= ofEachType || !HasEnergyFor(monster)) continue;
        // Searches again for each monster, because those just placed have taken squares; each
        // search also draws its own rule.
        std::vector<LayoutEditor::Cell*> cells = m_Map->FindCandidates(monster.Size());
        if (cells.empty()) continue;
        std::ranges::stable_sort(cells, {}, &LayoutEditor::Cell::storey);
        // Keeps the 24 lowest places at most. On an empty board these are storeys 1 to 4 for a
        // small monster; blocks have five places to a row, so theirs reach storey 5.
        cells.resize(std::min(cells.size(), lowestPlaces));
        m_Map->Place(CreateMarker(monster), *TakeByChance(cells));
        ++placed[monster.FightType];
        SetChanged(true);
    }
    UpdateChartEnergy();
}

void UILevelEditorController::OnClickSave() {
    // If writing fails, the layout still counts as changed. A marker that is being edited stands
    // on no cell and is not saved.
    if (m_Map->GetSaveData().Write()) SetChanged(false);
}

void UILevelEditorController::OnClickHome() {
    ClosePanel();
    UIMainController::ShowMainPanel(true, MainMenuType::Home);
}

} // namespace Morvell
