/*
 * Gives hero and pets their common behaviour: each state method plays a clip and then sets the
 * state, and health goes through SetCurHP so that OnHpChange hears of it. Attributes and buffs are
 * reached through pointers that this class does not fill, so a subclass must create them before
 * these methods run.
 */
#include "game/battle/hero/RoleBase.h"

#include "engine/draw/Particles.h"
#include "game/app/framework/TimerService.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/RoleAnimation.h"

namespace Morvell {

RoleBase::RoleBase() = default;
RoleBase::~RoleBase() = default;

double RoleBase::CurHP() { return Propertity().HP().CurrentVal(); }
double RoleBase::CurATK() { return Propertity().ATK().CurrentVal(); }

void RoleBase::SetCurHP(double value) {
    Propertity().HP().SetCurrentVal(value);
    OnHpChange();
}

void RoleBase::ResetData() { IsExcessiveTreatment = ForceDie = false; }
void RoleBase::ClearBuff() { MyBuffState().ClearBuff(); }

bool RoleBase::Hurt(Monster*, ElementType, float) {
    if (!IsActive) return false;
    Play(&RoleAnimationBase::Hitted);
    return true;
}

// With BaseVal 0, AddProVal 0.2 and Mul 1, a value of 100 becomes 120. At 950 of 1000 health the
// role then ends at 1000, IsExcessiveTreatment is set, and 120 is returned. A bonus that leaves
// nothing above zero is ignored.
double RoleBase::Recover(double value) {
    if (const auto* bonus = Propertity().GetPropertity(PropertityType::CureAdd)) {
        const double raised = (bonus->BaseVal + (1 + bonus->AddProVal) * value) * bonus->Mul;
        if (raised > 0) value = raised;
    }
    const double wanted = CurHP() + value, most = Propertity().HP().MaxVal;
    if (wanted > most) IsExcessiveTreatment = true;
    SetCurHP(std::min(wanted, most));
    return value;
}

void RoleBase::Birth() { Play(&RoleAnimationBase::Born), ChangeState(BattleState::Born); }
void RoleBase::Die() { Play(&RoleAnimationBase::Dead), ChangeState(BattleState::Dead); }
void RoleBase::Idle() { Play(&RoleAnimationBase::Idle), ChangeState(BattleState::Idle); }
void RoleBase::Move() { Play(&RoleAnimationBase::Move), ChangeState(BattleState::Move); }
void RoleBase::PreAttack() { Play(&RoleAnimationBase::PreAttack), ChangeState(BattleState::PreAttack); }
void RoleBase::Attack() { Play(&RoleAnimationBase::Attack), ChangeState(BattleState::Attack); }

// The clip is named by a pointer to member, so the text is read at the call and a subclass may
// have put its own there.
void RoleBase::Play(std::string RoleAnimationBase::*clip) {
    if (AnimationBase) AnimationBase->Play(*AnimationBase.*clip);
}

// The timer's action holds its own reference to the system, which keeps it alive until it is
// started again.
void RoleBase::ClearVFX() {
    std::vector<Ref<ParticleSystem>> systems;
    GObj->CollectInChildren(systems);
    for (const Ref<ParticleSystem>& system : systems) {
        system->Stop(true);
        TimerService::Instance().Decrease(system, 0.1f, [system] { system->Play(); });
    }
}

} // namespace Morvell
