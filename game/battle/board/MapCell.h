#pragma once
// What stands on the board: it has a grid point, a footprint whose cells it marks, a collider and a state.

#include "game/battle/board/GobjBase.h"

namespace Morvell {

class Collider2D;

class MapCell : public GobjBase {
public:
    Morvell::CellType CellType = Morvell::CellType::Monster;
    GridPoint Pos; ///< the centre of its footprint
    Ref<Collider2D> Collider;
    Morvell::MoveType MoveType = Morvell::MoveType::Move;
    BattleState State = BattleState::None;

    /// Once for each scene object.
    void Active() override;
    /// Hides it under its root and ends all references to it.
    void Recycle() override;
    void ForceRecycle() override;

    virtual BaseCellType BaseType() const { return BaseCellType::Base; }
    using GobjBase::SetParent;
    /// Puts the object under the root of its kind.
    virtual void SetParent();
    /// From cells to world units.
    virtual void SetColliderScale();
    virtual void SetCellType() = 0;
    /// Sets IsActive and switches the collider.
    virtual void SetEnable(bool on);
    /// Hidden units are left out of the board's neighbourhoods.
    virtual bool IsHideStatus() const { return false; }

    /// The world point of Pos.
    Vec3 GetPosition() const;
    void SetPosition() { SetPosition(GetPosition()); }
    void SetPosition(Vec3 position);
    /// Marks the cells of its footprint as its own, or frees them.
    void SetMapInfo(bool value);

protected:
    /// Takes the cell at `pos` at once and shows there: for things that have no birth.
    void StandAt(GridPoint pos);
};

} // namespace Morvell
