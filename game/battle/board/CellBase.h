#pragma once
// A unit of the board that is born, idles, moves, is pushed and dies: the base of monsters and pick-ups.
//
// Active once for its scene object; SetData each time it is placed; Recycle, or ForceRecycle when the board is cleared.
// A class that overrides one of several operations of a name keeps the others with `using CellBase::Hurt;`.

#include "game/battle/board/MapCell.h"

#include <memory>
#include <optional>
#include <vector>

namespace Morvell {

class SkeletonHandler;
struct SaveMonsterInfo;

class CellBase : public MapCell {
public:
    std::shared_ptr<Morvell::SkeletonHandler> SkeletonHandler; ///< made by Active
    bool PlayBron = true;      ///< SetData begins the birth; else the caller calls Birth(false)
    bool SkipMove = false;     ///< leaves out its next step
    bool CanMove = true;
    bool MoveSuccessd = false; ///< what its last Move answered

    void Active() override;
    void Die() override;
    void ResetData() override;
    void Recycle() override;

    virtual void SetBgScale(int /*sizeX*/, int /*sizeY*/) {}
    using MapCell::Birth;
    virtual void Birth(bool playAni);
    /// One step to a free side.
    virtual void HorMove();
    virtual void OnStartBron();
    virtual void DelaySetBronPosition();
    virtual void SetSortOrder();
    virtual bool Hurt(RoleBase* /*attacker*/, ElementType, float /*mul*/, HitDir) { return true; }
    virtual bool BeHpMulDamage(RoleBase* /*attacker*/, ElementType, float /*mul*/) { return true; }
    virtual void OnBronEnd();
    virtual void SetData(GridPoint pos);
    /// Pushes it back up its column.
    virtual void Repel();
    virtual std::optional<GridPoint> TryGetRepelPos();
    /// Where a knock down its column ends.
    virtual std::optional<GridPoint> TryGetImpactPos();
    virtual void OnRepelEnd() {}
    /// Parks the object out of sight until its birth shows it.
    virtual void SetDefaultPos();
    virtual void Idle();
    /// Its step of a round; false when it is blocked.
    virtual bool Move() = 0;
    virtual std::optional<GridPoint> TryGetNextPos() = 0;
    virtual void OnDeadEnd() {}
    /// Moves the footprint; derived classes move the scene object.
    virtual void DoMove(GridPoint newPos);
    /// None: it is not saved.
    virtual std::optional<SaveMonsterInfo> GetCellInfo() = 0;
    virtual void SetCellInfo(const SaveMonsterInfo& info) = 0;

    bool InAtkRow() const { return IsInAtkRow(); }
    /// Grid units from the board's middle line.
    int AxleDis() const;
    std::vector<GridPoint> GetChildsPos(GridPoint pos) const;
    void DoRepel(GridPoint target);
    /// Moves the footprint and leaves the state alone.
    void OnMoveSetMapInfo(GridPoint newPos);
    bool IsInRepelRound(int minCol, int maxCol) const;

protected:
    virtual void AddToLst();
    virtual bool IsInAtkRow() const;
    virtual std::vector<int> GetMonsterOccupyColLst() const { return {Pos.x}; }
};

} // namespace Morvell
