#pragma once
// The states in which the player chooses skills: each opens the skill window and waits until that has closed itself.

#include "game/battle/core/BattleFsmState.h"

namespace Morvell::Flow {

/// Asked each frame: announces a choice over the hero, and opens it a moment later; true then.
bool TryOpenSkillChoice();

/// The choices that the round's skill boxes owe.
class ChioseSkill : public BattleFsmState {
public:
    ChioseSkill() : BattleFsmState(FlowType::ChioseSkill) {}
    void OnEnter(BattleFsm&) override { _canShowSkill = false; }
    void OnUpdate(BattleFsm& fsm, float, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::MonsterAttack; }

private:
    bool _canShowSkill = false;
};

/// A choice that equipment gives when a boss arrives.
class EquipChioseSkill : public BattleFsmState {
public:
    EquipChioseSkill() : BattleFsmState(FlowType::EquipChioseSkill) {}
    void OnEnter(BattleFsm& fsm) override;
    void OnUpdate(BattleFsm& fsm, float, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::PlayerReadyAttack; }
};

} // namespace Morvell::Flow
