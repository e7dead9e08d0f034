#pragma once
// The states in which the player chooses skills: each opens the skill window and waits until that has closed itself.

#include "game/battle/core/BattleFsmState.h"

namespace Morvell::Flow {

/// The choices that the round's skill boxes owe; they are announced over the hero first.
class ChioseSkill : public BattleFsmState {
public:
    explicit ChioseSkill(Morvell::FlowType flowType = FlowType::ChioseSkill) : BattleFsmState(flowType) {}
    void OnEnter(BattleFsm&) override { _canShowSkill = false; }
    void OnUpdate(BattleFsm& fsm, float, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::MonsterAttack; }

private:
    bool _canShowSkill = false;
};

/// A talent's choice before the first round.
class StartSelectSkill : public ChioseSkill {
public:
    StartSelectSkill() : ChioseSkill(FlowType::StartSelectSkill) {}
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::BornMonster; }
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
