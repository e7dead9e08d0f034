/*
 * Draws the board as a list of rows and keeps the monsters' markers on a layer above it. The layer
 * follows the list's scroll position, and cells are turned into screen points through the squares'
 * widgets. The squares report which of them the finger is over, from which GetTouchedCell works
 * out the cell. StartDragMarker and EndDragMarker frame an edit: between them the candidates are
 * fixed, the squares show them, and scrolling by touch is off.
 */
#include "game/creation/layouteditor/Map.h"

#include "engine/ui/UiScroll.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell::LayoutEditor {

namespace {
Vec2 MiddleOnScreen(const UiObject& object) { return object.LocalToGlobal(object.Size() / 2.f); }
} // namespace

Map::Map(const Ref<UiList>& list, const Ref<UiComponent>& cover)
    : List_Map(list), ElementRoot(cover->Create<UiComponent>("ElementRoot")) {
    // The list runs from top to bottom but rows count upwards: item 40 holds row 0, item 1 holds
    // row 39, and items 0 and 41 are the end pieces.
    constexpr int lastItem = Rows + 1; // there is a piece above the rows and one below
    List_Map->SetItemProvider([](int index) {
        return index == 0          ? "ui://Main/Com_MapTop"
               : index == lastItem ? "ui://Main/Com_MapBottom"
                                   : "ui://Main/Com_MapRow";
    });
    List_Map->SetNumItems(lastItem + 1);
    for (int row = 0; row < Rows; ++row) InitGridData(row, *List_Map->ItemAt(Rows - row).As<UiComponent>());
    List_Map->Scroll()->OnScroll.Add<&Map::FollowScroll>(this);
    List_Map->ScrollToView(lastItem);
    FollowScroll();
    // No edit is under way yet; this gives the squares and the touch settings their first state.
    EndDragMarker();
}

Map::~Map() {
    if (ElementRoot) ElementRoot->Dispose();
}

void Map::InitGridData(int row, UiComponent& item) {
    item.GetText("index")->SetText(std::to_string(row));
    for (int column = 0; column < Columns; ++column) {
        const GridPoint point{2 * column + 1, 2 * row + 1};
        const Ref<UiComponent> square = UIGrids[point] =
            item.GetList("List_Cell")->GetChildAt(column).As<UiComponent>();
        square->GetText("Text_Pos")->SetText(fmt::format("({}, {})", point.x, point.y));
        square->OnRollOver.Set(this, [this, point](UiTouch&) { TouchedGrid = point; });
        square->OnRollOut.Set(this, [this, point](UiTouch&) {
            // If the next square has reported first, TouchedGrid already names that one and must
            // not be cleared.
            if (TouchedGrid == point) TouchedGrid.reset();
        });
    }
}

void Map::FollowScroll() { ElementRoot->SetY(-List_Map->Scroll()->PosY()); }

std::vector<Ref<DragMarker>> Map::Markers() const {
    std::vector<Ref<DragMarker>> markers;
    for (int i = 0; i < ElementRoot->NumChildren(); ++i) markers.push_back(ElementRoot->GetChildAt(i).As<DragMarker>());
    return markers;
}

void Map::Place(DragMarker& marker, Cell& cell) {
    // Brings the layer in line with the list first, since MoveTo turns a screen point into the
    // layer's own coordinates.
    FollowScroll();
    cell.SetChartData(&marker.ChartData);
    marker.Cell = &cell;
    marker.CacheCell = nullptr;
    // A standing marker has to be clicked before it can be dragged again.
    marker.IsDraggable = false;
    marker.MoveTo(ElementRoot, GetAttachPos(cell));
    marker.UpdateHP(cell.storey());
}

// Frees the squares but leaves the marker where it is drawn. CacheCell remembers the old place.
void Map::Lift(DragMarker& marker) {
    if (!marker.Cell) return;
    marker.Cell->SetChartData(nullptr);
    marker.CacheCell = std::exchange(marker.Cell, nullptr);
}

// The mean of the squares' middles: for a block of four, the point where they meet.
Vec2 Map::GetAttachPos(const Cell& cell) const {
    Vec2 sum{0};
    for (const GridPoint square : cell.GetCellGridKeys()) sum += MiddleOnScreen(*UIGrids.at(square));
    return sum / static_cast<float>(cell.Grids.size());
}

Cell* Map::GetTouchedCell(Vec2 screenPoint, int cellSize) {
    if (!TouchedGrid) return nullptr;
    const auto [x, y] = *TouchedGrid;
    if (cellSize == 1) return GetCell({x, y, 1});
    const Vec2 middle = MiddleOnScreen(*UIGrids.at(*TouchedGrid));
    // The quarter of the square under the finger picks the block. In square (3, 5), the upper left
    // quarter gives {2, 6, 2}; y is turned round because the screen's y grows downwards. At the
    // edge this can name a block that does not exist, and the result is none.
    return GetCell({screenPoint.x < middle.x ? x - 1 : x + 1, screenPoint.y < middle.y ? y + 1 : y - 1, cellSize});
}

void Map::StartDragMarker(const DragMarker& marker) {
    // A click followed by a drag calls this twice in one edit. Searching again could draw the
    // other rule and change the marked squares midway.
    if (InDragMarker) return;
    SetEditing(true);
    CanLayoutCells = FindCandidates(marker.ChartData.Size());
    for (const auto& [point, square] : UIGrids) SetStatus(point, Status::Refused);
    for (const Cell* cell : CanLayoutCells)
        for (const GridPoint point : cell->GetCellGridKeys()) SetStatus(point, Status::Acceptable);
}

void Map::EndDragMarker() {
    SetEditing(false);
    for (const auto& [point, square] : UIGrids) SetStatus(point, Status::Idle);
}

// Also false for no cell, as the candidates hold no null.
bool Map::CanLayout(const Cell* cell) const { return std::ranges::count(CanLayoutCells, cell) > 0; }

void Map::SetStatus(GridPoint square, Status status) {
    UIGrids.at(square)->SetPage("status", static_cast<int>(status));
}

void Map::SetEditing(bool isEditing) {
    InDragMarker = isEditing;
    ElementRoot->SetTouchable(!isEditing); // the squares below the other markers see the finger
    List_Map->Scroll()->TouchEffect = !isEditing;
}

} // namespace Morvell::LayoutEditor
