/*
 * Builds the set of states that a battle's flow runs on, and lets other modes swap single ones by
 * their FlowType.
 */
#include "game/battle/flow/StandardStates.h"

#include "game/battle/flow/HeroTurn.h"
#include "game/battle/flow/MonsterTurn.h"
#include "game/battle/flow/Opening.h"
#include "game/battle/flow/RoundEdges.h"
#include "game/battle/flow/SkillChoices.h"

namespace Morvell::Flow {

namespace {
// The fold creates one state per type in the order given; each type needs a constructor callable
// without arguments.
template <class... States> BattleStates Make() {
    BattleStates states;
    (states.push_back(std::make_unique<States>()), ...);
    return states;
}
} // namespace

BattleStates StandardStates() {
    return Make<BornPlayer, TurnplateAward, StartSelectSkill, BornMonster, EquipChioseSkill, PlayerReadyAttack,
                PlayerShot, WaitBall, MoveBall, RecycleBall, WaitMonsterDie, PickUp, ChioseSkill, MonsterAttack,
                CheckPlayerStatus, MonsterPreMove, MonsterMove, LevelUp, GameOver>();
}

// Erasing first keeps one state per FlowType; the new one goes to the end of the list. The state
// must not be null, as its FlowType is read.
void PutState(BattleStates& states, std::unique_ptr<BattleFsmState> state) {
    std::erase_if(states, [&](const auto& other) { return other->FlowType == state->FlowType; });
    states.push_back(std::move(state));
}

} // namespace Morvell::Flow
