#pragma once
// A piece of the editor. Loose, it shows its icon, is dragged, and is confirmed or discarded; placed, it is an unseen
// handle over a real unit, and its cell is in the edited level.

#include "engine/ui/UiComponent.h"
#include "game/Engine.h"
#include "game/creation/levels/EditorInfo.h"

namespace Morvell {

class EditorBoard;
class MapCell;

class Com_Monster : public RefTarget {
public:
    Com_Monster(const Ref<UiComponent>& component, EditorBoard& board, const CellInfo& cell);
    ~Com_Monster() override;

    /// Stands on its cell, which the level has already.
    void Restore();
    /// Takes its unit off the board.
    void ForceRemove();

private:
    void SetPlaced(bool isPlaced);
    /// Snaps to its cell; from a taken one it goes back to the middle, and the answer is false.
    bool SetUIPos();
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
};

} // namespace Morvell
