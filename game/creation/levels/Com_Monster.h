#pragma once
// A piece of the editor. Loose, it shows its icon, is dragged, and is confirmed or discarded; placed, it is an unseen
// handle over a real unit, and its cell is in the edited level.

#include "engine/ui/UiComponent.h"
#include "game/Engine.h"
#include "game/creation/levels/EditorInfo.h"

#include <optional>

namespace Morvell {

class EditorBoard;
class MapCell;

class Com_Monster : public RefTarget {
public:
    Com_Monster(const Ref<UiComponent>& component, EditorBoard& board, const CellInfo& cell);
    ~Com_Monster() override;

    /// Stands on its cell, which the level has already.
    void Restore();
    /// Counts as confirmed where it lies; when that is no free cell, it goes back to where it was picked up.
    void PlaceIfLoose();
    /// After the screen's shape has changed.
    void FitScreen();
    /// Takes its unit off the board.
    void ForceRemove();

private:
    void SetPlaced(bool isPlaced);
    /// Snaps to its cell; from a taken one it goes back to the middle, and the answer is false.
    bool SetUIPos();
    /// Becomes a unit of the level; false when it lies on no free cell.
    bool PlaceInLevel();
    void OnDragMove(UiTouch& touch);
    void OnConfirm(UiTouch& touch);
    void OnDiscard(UiTouch& touch);
    void OnPickUp();

    Ref<UiComponent> Com;
    EditorBoard& _board;
    CellInfo info;
    Ref<MapCell> mapCell;
    bool _isPlaced = false;
    bool _hasTarget = false; ///< `info.pos` is a place on the board
    std::optional<GridPoint> _pickedUpFrom;
};

} // namespace Morvell
