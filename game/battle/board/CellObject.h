#pragma once
// A pick-up: it is born in a cell, walks down with the monsters and is collected by the first ball that touches it.

#include "game/battle/BattleInterfaces.h"
#include "game/battle/board/CellBase.h"

namespace Morvell {

class CellObject : public CellBase, public IBuffState {
public:
    CellObject(Ref<SceneObject> object, CellObjType type);
    ~CellObject() override;

    int BirthLevelID = 0;      ///< the level in whose round it was placed
    float MoveDuration = 0.4f; ///< seconds of a step
    CellObjType ObjType;

    /// Its first placing.
    void Init(GridPoint pos, int birthLevelID);
    /// Each later one.
    void Rebirth(GridPoint pos, int birthLevelID);
    virtual void Restore(const SaveMonsterInfo& info) { SetCellInfo(info); }
    virtual void PickUp(IBuffState* buffState);

    BuffState& MyBuffState() override { return *_buffState; }
    void Active() override;
    /// Leaves the board with its effect; a skill box leaves its drop.
    void Die() override;
    void ResetData() override;
    void Recycle() override;
    void ForceRecycle() override;
    void SetCellType() override { CellType = Morvell::CellType::CellObj; }
    bool Hurt(RoleBase* attacker, ElementType type, float mul, HitDir hitDir) override;
    bool Move() override;
    /// The cell below, which is reserved at once.
    std::optional<GridPoint> TryGetNextPos() override;
    void DoMove(GridPoint newPos) override;
    std::optional<SaveMonsterInfo> GetCellInfo() override;
    void SetCellInfo(const SaveMonsterInfo& info) override;

private:
    std::unique_ptr<BuffState> _buffState;
};

} // namespace Morvell
