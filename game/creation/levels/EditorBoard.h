#pragma once
// The editor on the battle board: the pieces that the finger moves, the marker under them, and which cells are taken.

#include "engine/ui/UiComponent.h"
#include "game/Engine.h"
#include "game/creation/levels/EditorInfo.h"

#include <memory>
#include <optional>
#include <set>

namespace Morvell {

class Com_Monster;
class MapCell;

class EditorBoard {
public:
    EditorBoard();
    ~EditorBoard();

    /// `layer` covers the screen and holds the pieces; its child "Com_Checker" is the marker.
    void InitChecker(const Ref<UiComponent>& layer);

    // --- pieces ---

    /// A new piece, which waits in the middle of the screen to be dragged.
    Com_Monster& CreateComMonster(const CellInfo& cell);
    /// Lays the cells out as placed pieces.
    void ApplyEditorInfoInMap(const EditorInfo& level);
    /// Pieces that lie on a free cell and wait for their tick count as confirmed.
    void PlaceLoosePieces();
    void RemovePiece(const Com_Monster& piece);
    /// Takes all pieces and their units away; the level keeps its cells.
    void RemoveCellInMap();
    /// The unit of a cell. `editor`: its level can be set; `birth`: it comes with its clip.
    static MapCell* CreateModelInMap(const CellInfo& info, bool editor, bool birth);

    // --- cells: an even point means the four around it ---

    bool IsCellOccupied(GridPoint point) const;
    void SetCellOccupied(GridPoint point, bool isOccupied);
    /// Where a piece lands when the finger is at `world`; of a boss's overlapping places the last one.
    static std::optional<GridPoint> TargetAt(EditorType kind, Vec3 world);

    // --- on screen ---

    /// After the screen's shape has changed.
    void FitScreen();
    /// The board in root units.
    static Rect DragRect();
    /// Gives an object the size of a piece, and its middle the place of a point of the world.
    static void Place(UiObject& object, EditorType kind, Vec3 world);
    void ShowChecker(EditorType kind, GridPoint point);
    void HideChecker();

private:
    Ref<UiComponent> _layer, Com_Checker;
    std::vector<std::unique_ptr<Com_Monster>> ComMonsterLst;
    std::set<GridPoint> _taken;
};

} // namespace Morvell
