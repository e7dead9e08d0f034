#pragma once
// The hero's half of a round: he aims and fires, the balls come back, and what they have won flies to him.

#include "game/battle/core/BattleFsmState.h"
#include "game/battle/flow/FsmTasks.h"

namespace Morvell::Flow {

/// Buffs and monsters get ready, pets cast, and the player aims until he lets go. An extra shot comes here again.
class PlayerReadyAttack : public BattleFsmState {
public:
    PlayerReadyAttack() : BattleFsmState(FlowType::PlayerReadyAttack) {}
    void OnInit(BattleFsm&) override { AddTask(); }
    void OnEnter(BattleFsm& fsm) override;
    void OnUpdate(BattleFsm& fsm, float, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::PlayerShot; }

protected:
    virtual void AddTask();
    /// True when it has left the state.
    virtual bool OnMonsterReady(BattleFsm& fsm);
    /// True: neither the hero's passives nor the monsters act this time.
    virtual bool CheckSkillSkip(BattleFsm&) { return false; }

    FsmTaskManager fsmTaskManager;

private:
    bool _isMonsterReadied = false;
};

class PlayerShot : public BattleFsmState {
public:
    PlayerShot() : BattleFsmState(FlowType::PlayerShot) {}
    void OnEnter(BattleFsm& fsm) override;
    void OnUpdate(BattleFsm& fsm, float, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::WaitBall; }
};

/// Until the first ball has landed.
class WaitBall : public BattleFsmState {
public:
    WaitBall() : BattleFsmState(FlowType::WaitBall) {}
    void OnUpdate(BattleFsm& fsm, float, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::MoveBall; }
};

/// The hero walks to it.
class MoveBall : public BattleFsmState {
public:
    MoveBall() : BattleFsmState(FlowType::MoveBall) {}
    void OnEnter(BattleFsm& fsm) override;
    void OnUpdate(BattleFsm& fsm, float, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::RecycleBall; }
};

/// Until all the others are back; the player may call them.
class RecycleBall : public BattleFsmState {
public:
    RecycleBall() : BattleFsmState(FlowType::RecycleBall) {}
    void OnEnter(BattleFsm&) override { _waitBall = false; }
    void OnUpdate(BattleFsm& fsm, float, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::WaitMonsterDie; }

protected:
    /// Asked each frame from then on; false: the round waits.
    virtual bool OnAllBallsBack() { return true; }

private:
    bool _waitBall = false; ///< the last ball has been taken in
};

class WaitMonsterDie : public BattleFsmState {
public:
    WaitMonsterDie() : BattleFsmState(FlowType::WaitMonsterDie) {}
    void OnEnter(BattleFsm&) override { _timer = 0; }
    void OnUpdate(BattleFsm& fsm, float elapseSeconds, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm& fsm) override;

protected:
    /// Fires the buffs that let the hero shoot again.
    virtual bool GrantsExtraShot();

private:
    float _timer = 0; ///< seconds without a dying monster
};

class PickUp : public BattleFsmState {
public:
    PickUp() : BattleFsmState(FlowType::PickUp) {}
    void OnEnter(BattleFsm& fsm) override;
    void OnUpdate(BattleFsm& fsm, float, float) override;
    void OnLeave(BattleFsm& fsm, bool isShutdown) override;
    Morvell::FlowType GetNextFlowType(BattleFsm& fsm) override;

private:
    bool _isPickComplete = false;
};

} // namespace Morvell::Flow
