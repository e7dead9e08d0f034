/*
 * Moves one editor piece between loose and placed. Dragging only changes the piece's own cell;
 * confirming adds that cell to CreationServer's edited level, marks it occupied on the board and
 * builds the unit, and a click on the placed piece undoes all three. Level data, occupancy and
 * unit have to change together.
 */
#include "game/creation/levels/Com_Monster.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/creation/levels/CreationServer.h"
#include "game/creation/levels/EditorBoard.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"

namespace Morvell {

Com_Monster::Com_Monster(const Ref<UiComponent>& component, EditorBoard& board, const CellInfo& cell)
    : Com(component), _board(board), info(cell) {
    Com->GetLoader("Icon")->SetUrl(info.IconUrl());
    Com->OnDragMove.Add<&Com_Monster::OnDragMove>(this);
    Com->OnDragEnd.Add(this, "drop", [this](UiTouch&) { SetUIPos(); });
    Com->OnClick.Add<&Com_Monster::OnPickUp>(this);
    Com->GetButton("Btn_OK")->OnClick.Add<&Com_Monster::OnConfirm>(this);
    Com->GetButton("Btn_NO")->OnClick.Add<&Com_Monster::OnDiscard>(this);
    SetPlaced(false);
    FitScreen();
}

// Disposes of the component only; a unit still on the board is taken off by ForceRemove.
Com_Monster::~Com_Monster() {
    if (Com) Com->Dispose();
}

void Com_Monster::SetPlaced(bool isPlaced) {
    _isPlaced = isPlaced;
    Com->SetPage("state", isPlaced);
    Com->IsDraggable = !isPlaced;
    // Loose pieces sort above placed ones, so a placed handle does not cover the piece being
    // dragged.
    Com->SetSortingOrder(isPlaced ? 1 : 2);
}

void Com_Monster::FitScreen() {
    Com->DragBounds = EditorBoard::DragRect();
    EditorBoard::Place(*Com, info.Kind(), _hasTarget ? MapServices::Instance().GetPos(info.pos) : Vec3(0));
    _board.HideChecker();
}

bool Com_Monster::SetUIPos() {
    // Expects the piece's own cell to be free already, as OnPickUp leaves it; otherwise the piece
    // would find itself in the way.
    _hasTarget = _hasTarget && !_board.IsCellOccupied(info.pos);
    FitScreen();
    return _hasTarget;
}

void Com_Monster::Restore() {
    _hasTarget = true;
    SetUIPos();
    SetPlaced(true);
    // Marked only after SetUIPos, which would take the mark for another piece and drop the target.
    _board.SetCellOccupied(info.pos, true);
    mapCell = EditorBoard::CreateModelInMap(info, true, false);
}

void Com_Monster::ForceRemove() {
    // Clearing the reference first makes a second call do nothing.
    MapCell* unit = std::exchange(mapCell, nullptr).Get();
    if (!unit) return;
    if (auto* monster = dynamic_cast<Monster*>(unit)) MonsterServices::Instance().RemoveEditorMonster(info.id, monster);
    unit->ForceRecycle();
}

void Com_Monster::OnDragMove(UiTouch& touch) {
    const Vec3 finger = UiKitHelper::ToWorldPos(UiRoot::Instance().GlobalToLocal(touch.Position));
    const std::optional<GridPoint> target = EditorBoard::TargetAt(info.Kind(), finger);
    // Without a target here the last one stays, so a drop snaps to the last valid cell passed.
    if (!target) return;
    info.pos = *target;
    _hasTarget = true;
    _board.ShowChecker(info.Kind(), *target);
}

void Com_Monster::OnConfirm(UiTouch& touch) {
    constexpr int dragItFirst = 164002;
    // Keeps the click from the component's own OnClick, where OnPickUp would lift the freshly
    // placed piece again.
    touch.StopPropagation();
    if (!PlaceInLevel()) UIServices::Instance().ShowToast(dragItFirst);
}

bool Com_Monster::PlaceInLevel() {
    if (!SetUIPos()) return false; // another piece may have taken the cell since this one was dropped
    CreationServer& creation = CreationServer::Instance();
    if (!info.IsObstacle() && std::ranges::count(creation.CurEditorInfo.infos, info.id, &CellInfo::id) > 0)
        info.level = creation.GetMonsterCurEdtorLevel(info.id);
    creation.AddEditorData(info);
    // An empty `_pickedUpFrom` is unequal to any cell, so a new piece counts as a change, while
    // one put back where it was does not.
    if (info.pos != _pickedUpFrom) creation.HasSaveData = false;
    Restore();
    return true;
}

void Com_Monster::PlaceIfLoose() {
    // A new piece without a free cell has nowhere to return to and stays loose.
    if (_isPlaced || PlaceInLevel() || !_pickedUpFrom) return;
    info.pos = *_pickedUpFrom;
    _hasTarget = true;
    PlaceInLevel();
}

void Com_Monster::OnDiscard(UiTouch& touch) {
    touch.StopPropagation();
    if (_pickedUpFrom) CreationServer::Instance().HasSaveData = false;
    _board.RemovePiece(*this);
}

void Com_Monster::OnPickUp() {
    CreationServer& creation = CreationServer::Instance();
    if (!_isPlaced || !creation.CanEditor) return;
    SetPlaced(false);
    _pickedUpFrom = info.pos;
    _board.SetCellOccupied(info.pos, false);
    ForceRemove();
    // Finds the entry by position, so `info.pos` must still be the old cell.
    creation.RemoveEditorData(info);
}

} // namespace Morvell
