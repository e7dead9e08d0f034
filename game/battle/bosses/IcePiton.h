#pragma once
// A pick-up that never moves. Picked up, it waits below the board until IceServer throws it at the boss.

#include "game/battle/board/CellObject.h"

namespace Morvell {

class IcePiton : public CellObject {
public:
    using CellObject::CellObject;

    void PickUp(IBuffState* buffState) override;
    bool Move() override { return true; }
    void Restore(const SaveMonsterInfo& info) override;
    /// Gives up its cell and its place among the units; it is still seen.
    void OnMoveBossEnd();

private:
    static constexpr float launchPosY = -5;
};

} // namespace Morvell
