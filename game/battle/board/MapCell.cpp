/*
 * Ties a unit on the grid to its scene object and to the cells it covers. Active binds the object
 * once, SetMapInfo claims or frees the footprint around Pos, and Recycle resets the object for its
 * next life. Recycle itself frees no cells; ForceRecycle does so first, while the unit still
 * counts as their owner.
 */
#include "game/battle/board/MapCell.h"

#include "game/app/Define.h"
#include "game/battle/board/Collider2D.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/TweenMove.h"

namespace Morvell {

void MapCell::Active() {
    State = BattleState::None;
    SetCellType();
    Collider = GObj->Get<Collider2D>();
    SetParent();
    HashCode = GObj->HashCode();
    SetColliderScale();
}

void MapCell::Recycle() {
    if (GObj) {
        TweenMove::Release(GObj);
        SetParent();
        GObj->SetLocalPosition(Vec3(0));
        GObj->SetLocalRotation(Vec3(0));
        GObj->SetLocalScale(1);
        SetEnable(false);
        SetActive(false);
    }
    // Last, because from here on every Ref to this life is empty.
    EndRefs();
}

void MapCell::ForceRecycle() {
    SetMapInfo(false);
    Recycle();
}

void MapCell::SetParent() { GObj->SetParent(Define::Monster()); }

void MapCell::SetColliderScale() {
    if (!Collider) return;
    const float cellSize = MapServices::Instance().CellSize;
    Collider->Size *= cellSize;
    Collider->Offset *= cellSize;
}

void MapCell::SetEnable(bool on) {
    IsActive = on;
    if (Collider) Collider->SetEnabled(on);
}

Vec3 MapCell::GetPosition() const { return MapServices::Instance().GetPosition(Pos); }

void MapCell::SetPosition(Vec3 position) { GObj->SetPosition(position); }

void MapCell::SetMapInfo(bool value) {
    MapServices& map = MapServices::Instance();
    for (const GridPoint point : MapServices::GetChildsPos(BaseType(), Pos)) {
        const Cell* cell = map.FindCell(point);
        // A unit that has left its cells earlier must not take them from who stands there now.
        if (!value && (!cell || (cell->CellObj && cell->CellObj != this))) continue;
        // Cells that were reserved without an owner are freed here too.
        map.SetMapInfo({point, value, value ? this : nullptr});
    }
}

void MapCell::StandAt(GridPoint pos) {
    // Pos comes first, since the world place and the footprint are both worked out from it.
    Pos = pos;
    SetPosition();
    SetMapInfo(true);
    SetEnable(true);
    SetActive(true);
}

} // namespace Morvell
