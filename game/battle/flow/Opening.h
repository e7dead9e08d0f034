#pragma once
// Before the first round: the hero enters, and talents may spin the turntable.

#include "game/battle/core/BattleFsmState.h"

namespace Morvell::Flow {

class BornPlayer : public BattleFsmState {
public:
    BornPlayer() : BattleFsmState(FlowType::BornPlayer) {}
    void OnEnter(BattleFsm& fsm) override;
    void OnUpdate(BattleFsm& fsm, float, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm& fsm) override;

protected:
    /// The buffs that come with the mode or the chapter.
    virtual void AddBuff();
};

class TurnplateAward : public BattleFsmState {
public:
    TurnplateAward() : BattleFsmState(FlowType::TurnplateAward) {}
    void OnEnter(BattleFsm& fsm) override;
    void OnUpdate(BattleFsm& fsm, float, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm& fsm) override;
};

} // namespace Morvell::Flow
