#pragma once
// The layout editor's board on screen: a list of rows, and over it the markers, which scroll along.

#include "engine/ui/UiList.h"
#include "game/creation/layouteditor/DragMarker.h"

namespace Morvell::LayoutEditor {

class Map : public Board, public RefTarget {
public:
    /// `cover` lies over the list and cuts off what is outside it.
    Map(const Ref<UiList>& list, const Ref<UiComponent>& cover);
    ~Map() override;

    std::vector<Ref<DragMarker>> Markers() const; ///< those that stand on cells
    void Place(DragMarker& marker, Cell& cell);
    static void Lift(DragMarker& marker);
    /// The middle of a cell on the screen.
    Vec2 GetAttachPos(const Cell& cell) const;
    /// The cell of this size under the finger, or none.
    Cell* GetTouchedCell(Vec2 screenPoint, int cellSize);

    /// Marks where the marker may stand, and holds the board still; nothing while that lasts already.
    void StartDragMarker(const DragMarker& marker);
    void EndDragMarker();
    bool CanLayout(const Cell* cell) const;
    bool InDragMarker = false;

private:
    enum class Status { Idle, Acceptable, Refused };
    void InitGridData(int row, UiComponent& item);
    void SetStatus(GridPoint square, Status status);
    void SetEditing(bool isEditing);
    void FollowScroll();

    Ref<UiList> List_Map;
    Ref<UiComponent> ElementRoot;
    std::map<GridPoint, Ref<UiComponent>> UIGrids;
    std::optional<GridPoint> TouchedGrid;
    std::vector<Cell*> CanLayoutCells;
};

} // namespace Morvell::LayoutEditor
