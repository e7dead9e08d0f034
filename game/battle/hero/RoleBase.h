#pragma once
// What the hero and the pets share: attributes, buffs, a state and a clip for each state.

#include "game/battle/BattleInterfaces.h"
#include "game/battle/board/GobjBase.h"

#include <memory>
#include <string>

namespace Morvell {

class RoleAnimationBase;

class RoleBase : public GobjBase, public IBuffState, public IPropertity {
public:
    std::unique_ptr<RoleAnimationBase> AnimationBase;
    BattleState CurState = BattleState::None;
    Morvell::RoleType RoleType = Morvell::RoleType::Hero;
    bool IsExcessiveTreatment = false; ///< a recovery was cut off at the maximum
    bool ForceDie = false;             ///< killed in a way that nothing undoes
    bool CanMove = true, CanAtk = true;

    RoleBase();
    ~RoleBase() override;

    BuffState& MyBuffState() override { return *_buffState; }
    PropertityData& Propertity() override { return *_myPropertity; }
    double CurHP();
    /// Runs OnHpChange.
    void SetCurHP(double value);
    double CurATK();

    void Active() override { InitAnimatorEvent(); }
    void ResetData() override;

    /// Plays the clip of a hit; false when the role is not alive.
    virtual bool Hurt(Monster* attacker, ElementType element, float mul);
    /// Answers with the amount after the healing bonus, also when the maximum cuts it off.
    virtual double Recover(double value);
    virtual void ClearBuff();

    // Each plays its clip and changes to its state.
    void Birth() override;
    void Die() override;
    virtual void Idle();
    virtual void Move();
    virtual void PreAttack();
    virtual void Attack();

    virtual void ToReady() { Ready(); }
    virtual void Ready() { ChangeState(BattleState::Ready); }
    virtual void ChangeState(BattleState state) { CurState = state; }
    virtual bool CanAttack() { return CurState == BattleState::Idle; }
    /// Wipes the particles of the model and starts them again a moment later.
    void ClearVFX();

protected:
    virtual void OnHpChange() = 0;
    virtual void InitAnimationData() = 0;
    virtual void InitAnimatorEvent() = 0;

    std::shared_ptr<PropertityData> _myPropertity;
    std::unique_ptr<BuffState> _buffState;

private:
    void Play(std::string RoleAnimationBase::*clip);
};

} // namespace Morvell
