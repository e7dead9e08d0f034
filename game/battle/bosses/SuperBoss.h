#pragma once
// The two large footprints of the ranked seasons.

#include "game/battle/bosses/UndyingBoss.h"

namespace Morvell {

/// A season's boss. It covers the 3 x 3 cells round an odd point, and nothing moves it but its own move.
class SuperBoss : public UndyingBoss {
public:
    using UndyingBoss::UndyingBoss;

    BaseCellType BaseType() const override { return BaseCellType::SuperBoss; }
    int AtkRow() const override { return 3; }
    int BronRow() const override { return 11; }
    GridPoint BronPos() const override { return {5, 11}; }
    std::vector<int> GetMonsterOccupyColLst() const override { return {Pos.x, Pos.x + 2, Pos.x - 2}; }

    /// Any other free place, whatever its way of moving.
    std::optional<GridPoint> TryGetNextPos() override;
    void Repel() override;
    void HorMove() override {}
};

/// Covers the cells above and below an even row, and so never counts as standing in the attack row.
class SuperMonster : public Monster {
public:
    BaseCellType BaseType() const override { return BaseCellType::SuperMonster; }
    void HorMove() override {}
};

} // namespace Morvell
