#pragma once
// Monsters that change a rule or two of the ordinary one. MonsterClasses.cpp says which rows get them.

#include "game/battle/monsters/Monster.h"

namespace Morvell {

/// Splits when it dies, also after its attack. As a part of a boss it passes that on to its children.
class Slime : public Monster {
public:
    static constexpr int SplitChildNum = 2;
    void ResetData() override;
    void OnAttackEnd() override;

protected:
    void OnDead() override;
};

/// The level is won when the last one that is part of a boss dies.
class SlimeChild : public Monster {
public:
    void ResetData() override;

protected:
    void OnDead() override;
};

/// A monster whose HP counts hits, whatever their damage. It flinches also when it is healed.
template <class Base>
class CountsHits : public Base {
public:
    void OnHurt(RoleBase* attacker, double /*damage*/, ElementType type, HitDir hitDir) override {
        Base::OnHurt(attacker, 1, type, hitDir);
    }

protected:
    void OnHpChange(double /*changeHp*/) override { Base::OnHpChange(1); }
};

class Monster155 : public CountsHits<Monster> {};

/// A boulder: it blocks its cell, does nothing and can't be hurt.
class Monster170 : public Monster {
public:
    void OnStartBron() override;
    void OnBronEnd() override;
    void Idle() override;
    void Restore(const SaveMonsterInfo& info) override;
    void RemoveDeBuff(DeBuffType type) override;
    /// Makes it what it is again, after whatever has allowed it more.
    void SetBuff();

protected:
    void SetCellType() override { CellType = Morvell::CellType::Obstacle; }
};

} // namespace Morvell
