#pragma once
// Standing rules of a monster, which are asked when it is hit or gets a debuff. It has one of each kind at most; `Kind`
// says under which its action handler keeps it.

#include "engine/base/Ref.h"
#include "game/battle/BattleTypes.h"

#include <memory>
#include <vector>

namespace Morvell::PassiveSkill {

/// The numbers in MonsterConfig's PassiveSkills.
enum class PSkillType { None = 0, Unyielding = 1, Block = 3, Immune = 4, Rebirth = 5, TurnFace = 6 };

class PSBase : public RefTarget {
public:
    void Init(Morvell::Monster* monster) { Monster = monster; }
    /// Each time the monster is placed, and each time it is recycled.
    virtual void InitData() {}
    virtual void ResetData() {}

protected:
    Morvell::Monster* Monster = nullptr; ///< owns the skill
};

/// None for a number that names no kind.
std::unique_ptr<PSBase> CreatePassive(PSkillType type);

/// Strikes harder as its health falls.
class Unyielding : public PSBase {
public:
    static constexpr PSkillType Kind = PSkillType::Unyielding;
    /// After each change of health that leaves it alive; true when its attack is raised.
    bool Trigger();
};

/// A shield in front, and a soft back.
class Block : public PSBase {
public:
    static constexpr PSkillType Kind = PSkillType::Block;
    /// True when the hit is stopped. Otherwise it has hurt the monster already, and may have killed it.
    bool Trigger(BallBase* ball, float mul);
};

class Immune : public PSBase {
public:
    static constexpr PSkillType Kind = PSkillType::Immune;
    /// Immune to what its row lists, and to nothing else.
    void InitData() override;
    void AddImmuneDebuff(DeBuffType type);
    /// True, and says so over the monster, when it is immune.
    bool Trigger(DeBuffType type);

    std::vector<DeBuffType> DebuffImmuneLst;
};

/// Falls apart instead of dying, once, and rises three rounds later unless it is killed meanwhile.
class Rebirth : public PSBase {
public:
    static constexpr PSkillType Kind = PSkillType::Rebirth;
    void ResetData() override;
    /// In place of its death.
    void Trigger();
    /// In a resumed battle: it has fallen before, and with rounds left it still lies there.
    void RestoreSpent(int roundsToRise);

    bool CanRebirth = true;
    bool AgonalState = false; ///< it lies there and waits

private:
    void WaitToRise(int rounds);
    void ChangeForm(const char* leavingClip, const char* arrivingClip, bool isAgonal);
    void TakeForm(bool isAgonal);
    void NameClips(bool isAgonal);
};

/// A weak side and a side that swallows balls.
class TurnFace : public PSBase {
public:
    static constexpr PSkillType Kind = PSkillType::TurnFace;
    void ResetData() override { Changed = false; }
    /// True when the weak side was hit.
    bool CheckHitDir(HitDir dir);
    /// True when the defended side was hit: the ball is gone then. `ball` may be none.
    bool CheckDefDir(HitDir dir, BallBase* ball);
    void ChangFace() { Changed = !Changed; }

    bool Changed = false; ///< the weak side is the right one instead of the left
};

} // namespace Morvell::PassiveSkill
