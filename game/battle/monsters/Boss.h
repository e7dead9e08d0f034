#pragma once
// A monster of 2 x 2 cells, and the base of all bosses. It stands on the even point in the middle of its cells and
// crushes what it is born upon.

#include "game/battle/monsters/Monster.h"

#include <vector>

namespace Morvell {

class Boss : public Monster {
public:
    float TopY = 0, BottomY = 0; ///< the ends of its collider, from its middle

    BaseCellType BaseType() const override { return BaseCellType::Boss; }
    /// The y of its middle when it stands in the attack row, and in the top row.
    virtual int AtkRow() const { return 2; }
    virtual int BronRow() const { return 12; }
    virtual GridPoint BronPos() const { return {6, 12}; }

    void Active() override;
    void SetData(GridPoint pos) override;
    using Monster::Birth;
    void Birth(bool playAni) override;
    void OnBronEnd() override;
    void Restore(const SaveMonsterInfo& info) override;

    // A search for a place that succeeds leaves its footprint off the board: the move writes it anew.
    std::optional<GridPoint> TryGetNextPos() override;
    std::optional<GridPoint> TryGetImpactPos() override;
    std::optional<GridPoint> TryGetRepelPos() override;
    void HorMove() override;
    void OnAttackEnd() override;

    void ShowDamage(double damage, Color color, ElementType type) override;
    void OnDeadEnd() override;

    float GetTopY() const override;
    bool IsContainsTargetPos(GridPoint pos) const override;
    bool IsInAtkRow() const override { return Pos.y == AtkRow(); }
    std::vector<int> GetMonsterOccupyColLst() const override { return {Pos.x + 1, Pos.x - 1}; }
    /// At this point a cell of its footprint would be taken, or off the board.
    bool IsChildPosBeOccupied(GridPoint pos) const;

protected:
    void AddToLst() override;
    void RemoveFromLst() override;
    void InitHpSlider() override;
    void SetPropertity() override;
    void PlayBronSound() override;
    void PlayDeadSound() override;

    virtual void InitColliderSize();
    /// Takes the cells under it and notes in moveTargetCells who stood there.
    void GetMoveTargetCells();
    /// What becomes of these when it lands: they die.
    virtual void SetMovePosMonster();
    /// Steps there when it can; else writes its footprint back.
    void TryHorMove(GridPoint nextPos);

    std::vector<Ref<CellBase>> moveTargetCells;

private:
    std::optional<GridPoint> SlideAlongColumn(int step);
};

} // namespace Morvell
