#pragma once
// Where rounds begin and end, and the battle with them.

#include "game/battle/core/BattleFsmState.h"

namespace Morvell::Flow {

/// A round begins: its monsters come, and the resume record is written.
class BornMonster : public BattleFsmState {
public:
    explicit BornMonster(bool canSaveData = true) : BattleFsmState(FlowType::BornMonster), _canSaveData(canSaveData) {}
    void OnEnter(BattleFsm& fsm) override;
    void OnUpdate(BattleFsm& fsm, float, float) override;
    void OnLeave(BattleFsm& fsm, bool isShutdown) override;
    Morvell::FlowType GetNextFlowType(BattleFsm& fsm) override;

protected:
    virtual bool IsCreateMonster(BattleFsm& fsm);
    virtual void CreateMonster(BattleFsm& fsm, bool isFistBorn);
    virtual void OnMonsterBornEnd();
    /// Writes the resume record, once the round's monsters are there.
    virtual void SaveRound();
    bool IsBossBirth() const { return _isBossBirth; }
    /// The hero's gear gives him a skill when a boss arrives.
    static bool HasSkillAtBoss();

private:
    enum class Wait { Births, Banner, BirthSkills, Allies };
    void OnBossBorn() { _isBossBirth = true; }

    const bool _canSaveData;
    Wait _wait = Wait::Births;
    bool _isFirstBorn = true;
    bool _isBossBirth = false;
};

/// A round ends: the only place where rounds and levels are counted.
class LevelUp : public BattleFsmState {
public:
    LevelUp() : BattleFsmState(FlowType::LevelUp) {}
    void OnUpdate(BattleFsm& fsm, float, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::BornMonster; }

protected:
    virtual void OnLevelUp(BattleFsm& fsm);
};

/// The battle has its result. The winner picks up what lies on the board.
class GameOver : public BattleFsmState {
public:
    GameOver() : BattleFsmState(FlowType::GameOver) {}
    void OnEnter(BattleFsm& fsm) override;
    void OnUpdate(BattleFsm& fsm, float elapseSeconds, float) override;
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::None; }

private:
    bool _isPickComplete = false;
    float _sincePicked = 0;
    bool _isReported = false;
};

} // namespace Morvell::Flow
