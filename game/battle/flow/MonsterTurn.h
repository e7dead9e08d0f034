#pragma once
// The monsters' half of a round: they attack, and if the hero still stands they move.

#include "game/battle/core/BattleFsmState.h"

namespace Morvell::Flow {

class MonsterAttack : public BattleFsmState {
public:
    MonsterAttack() : BattleFsmState(FlowType::MonsterAttack) {}
    void OnEnter(BattleFsm& fsm) override;
    void OnUpdate(BattleFsm& fsm, float, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::CheckPlayerStatus; }

private:
    enum class Wait { Attacks, Skills, Splits, Nothing };
    Wait _wait = Wait::Attacks;
};

/// Finds a victory or the hero's death. After a death the battle stands here until he is revived or gives up.
class CheckPlayerStatus : public BattleFsmState {
public:
    CheckPlayerStatus() : BattleFsmState(FlowType::CheckPlayerStatus) {}
    void OnEnter(BattleFsm& fsm) override;
    void OnUpdate(BattleFsm& fsm, float, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::MonsterPreMove; }
};

/// What pets and buffs do before the monsters move.
class MonsterPreMove : public BattleFsmState {
public:
    MonsterPreMove() : BattleFsmState(FlowType::MonsterPreMove) {}
    void OnEnter(BattleFsm& fsm) override;
    void OnUpdate(BattleFsm& fsm, float, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::MonsterMove; }

private:
    bool _petSkillTri = false; ///< pets cast first
};

class MonsterMove : public BattleFsmState {
public:
    MonsterMove() : BattleFsmState(FlowType::MonsterMove) {}
    void OnEnter(BattleFsm& fsm) override;
    void OnUpdate(BattleFsm& fsm, float, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::LevelUp; }

private:
    bool _isAllCellMoveComplete = false;
};

} // namespace Morvell::Flow
