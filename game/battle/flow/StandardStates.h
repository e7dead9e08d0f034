#pragma once
// The states of the main chapters' rounds. Other modes change a few of them:
//
//     return StandardStatesWith<BornPlayer_Rank, LevelUp_Rank>();

#include "game/battle/core/BattleFsmState.h"

namespace Morvell::Flow {

BattleStates StandardStates();
/// In place of the one of the same FlowType, or as one more.
void PutState(BattleStates& states, std::unique_ptr<BattleFsmState> state);

template <class... Own> BattleStates StandardStatesWith() {
    BattleStates states = StandardStates();
    (PutState(states, std::make_unique<Own>()), ...);
    return states;
}

} // namespace Morvell::Flow
