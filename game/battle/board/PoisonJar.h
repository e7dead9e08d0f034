#pragma once
// A unit of the hero's own: it stands in a cell and, when told to act, poisons the monsters round it.

#include "game/battle/board/MapCell.h"
#include "game/battle/hero/HeroOwnerMonster.h"

#include <memory>

namespace Morvell {

class SkeletonHandler;

class PoisonJar : public MapCell, public IHeroOwnerMonster {
public:
    /// A new jar, standing at `pos`. It belongs to its scene object and goes with it after Die.
    static PoisonJar* Create(GridPoint pos);

    std::shared_ptr<Morvell::SkeletonHandler> SkeletonHandler;

    Hero* Owner() const;
    void SetOwner(Hero* owner);
    BattleState Status() const override { return State; }
    void Skill() override;

    void Idle();
    void Restore(GridPoint pos) { StandAt(pos); }
    void Active() override;
    void Birth() override;
    void Die() override;
    void ResetData() override;
    void Recycle() override;
    using MapCell::SetParent;
    void SetParent() override;
    void SetCellType() override { CellType = Morvell::CellType::Obstacle; }

private:
    void OnAttackReady(const std::string& event);

    Ref<Hero> _owner;
};

} // namespace Morvell
