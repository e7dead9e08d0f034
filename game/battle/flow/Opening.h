#pragma once
// Before the first round: the hero enters, and talents may spin the turntable and offer a skill.

#include "game/battle/core/BattleFsmState.h"
#include "game/battle/flow/TalentFuncs.h"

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

/// Starts the function of a talent and waits for its end; without that talent it goes on at once.
class TalentStep : public BattleFsmState {
public:
    TalentStep(Morvell::FlowType flowType, int talentId) : BattleFsmState(flowType), _talentId(talentId) {}
    void OnEnter(BattleFsm&) override;
    void OnUpdate(BattleFsm& fsm, float, float) override;

private:
    int _talentId;
    bool _isStarted = false;
};

class TurnplateAward : public TalentStep {
public:
    TurnplateAward() : TalentStep(FlowType::TurnplateAward, Turntable::TalentId) {}
    Morvell::FlowType GetNextFlowType(BattleFsm& fsm) override;
};

class StartSelectSkill : public TalentStep {
public:
    StartSelectSkill() : TalentStep(FlowType::StartSelectSkill, SelectSkill::TalentId) {}
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::BornMonster; }
};

} // namespace Morvell::Flow
