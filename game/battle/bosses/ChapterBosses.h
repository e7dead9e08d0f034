#pragma once
// The bosses of the chapters that have a rule of their own.

#include "game/battle/monsters/Boss.h"

namespace Morvell {

/// Jumps anywhere but onto obstacles and bosses, and throws what it lands on into the attack row.
class SpiderBoss : public Boss {
public:
    bool Move() override;
    std::vector<GridPoint> GetAllUsablePos() const;

protected:
    void OnJumpEnd() override { SetMovePosMonster(); }
    /// Those for whom the attack row has no room die.
    void SetMovePosMonster() override;
};

/// The children of its split count as parts of it.
class SmileBoss : public Boss {
public:
    static constexpr int SplitChildNum = 4;
    void ResetData() override;
};

} // namespace Morvell
