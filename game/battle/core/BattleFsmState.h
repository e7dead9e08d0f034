#pragma once
// One state of a round (game/battle/flow/). A state looks each frame whether what it waits for has come, and then
// leaves through GoOn. The machine makes its states anew for each battle.

#include "game/app/framework/Fsm.h"
#include "game/battle/BattleTypes.h"

namespace Morvell {

class BattleBase;
using BattleFsm = Fsm<BattleBase>;

class BattleFsmState : public FsmState<BattleBase>, public RefTarget {
public:
    explicit BattleFsmState(Morvell::FlowType flowType) : FlowType(flowType) {}
    const Morvell::FlowType FlowType;
    /// May fire the buffs of the state's end: it is asked once, when the state is left.
    virtual Morvell::FlowType GetNextFlowType(BattleFsm& fsm) = 0;

protected:
    /// The next state is entered inside this call.
    void GoOn(BattleFsm& fsm);
};

using BattleStates = std::vector<std::unique_ptr<BattleFsmState>>;

} // namespace Morvell
