#pragma once
// One kind of battle, run as a state machine of rounds. What it does unless a mode says otherwise is what the main
// chapters do. A mode's object serves all its battles.

#include "engine/base/Routine.h"
#include "game/battle/BattleTypes.h"
#include "game/config/Enums.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

namespace Morvell {

template <class T>
class Fsm;
class BattleFsmState;
struct ChapterConfig;
struct ItemData;
namespace ServerHelper {
struct EndFightDataBase;
}

class BattleBase : public RefTarget {
public:
    explicit BattleBase(Morvell::BattleType battleType);
    ~BattleBase() override;

    const Morvell::BattleType BattleType;
    /// Leaves Playing once a battle.
    Morvell::GameStatus GameStatus = GameStatus::Playing;
    /// Written after the state was entered: while a state is being entered it still names the one before.
    FlowType CurrentFlow = FlowType::None;
    bool isRestore = false;
    int RollCount = 0; ///< the round, from 1
    int DifficultyID = 0;
    float HPScale = 1, AtkScale = 1; ///< factors on the monsters
    const Morvell::ChapterConfig* ChapterConfig = nullptr;
    std::vector<Monster*> AllMonsters; ///< those alive on the board
    Ref<Morvell::Fsm<BattleBase>> Fsm; ///< none when no battle of this kind runs

    virtual bool ShowTurnplateAward() const { return true; }
    virtual bool CanRevive() const { return true; }
    /// The ground on which it plays a chapter.
    virtual int MapId(const Morvell::ChapterConfig& chapter) const;

    // --- for the manager ---

    void InitBattle() { OnInitlizeBattle(); }
    void SetChapter(int chapterIndex);
    void SetDifficulty(int difficultyId) { DifficultyID = difficultyId; }
    virtual void SetScale(float hpScale, float atkScale);
    /// The hero is made, and a restored board is rebuilt, inside this call.
    void StartBattle(bool restore);
    /// After a restored battle has started.
    virtual void RestoreBattle() {}
    void UpdateBattle();
    /// A paused battle's state stands still; a change of state ends the pause.
    void Pause(bool isPause);
    Routine StopBattle(bool shutdown, std::function<void()> recycleAll);

    // --- for the states ---

    void ChangeState(FlowType flowType);
    /// While the player aims: he gives his shot up and the monsters move.
    void ForceChangeToMove();
    virtual void OnHeroCreated() {}
    virtual CreateMonsterAgent& GetCreateMonsterAgent();
    virtual void CreateMonster(bool isFist);
    virtual void RandomCreateMonster();
    virtual void OnMonsterBornEnd() {}
    virtual bool CheckChapterVictory();
    virtual void OnRollStart(int /*roll*/) {}
    virtual void OnRollFinish(int /*roll*/) {}
    virtual void OnRollUp(int /*newRoll*/) {}
    /// Enters GameOver, unless the battle has its result already.
    void EndWith(Morvell::GameStatus result);
    /// Pauses the battle for good and reports its end.
    virtual void OnBattleOver();

protected:
    /// New ones for each battle, one for each FlowType that the mode uses.
    virtual std::vector<std::unique_ptr<BattleFsmState>> GetAllStatus() = 0;

    virtual void OnInitlizeBattle() {}
    virtual void OnPreStartBattle();
    virtual void OnStartBattle();
    virtual void RestoreDataBeforeMonster();
    virtual void RestoreDataAfterMonster() {}
    virtual void OnUpdateBattle() {}
    virtual void OnPause(bool /*isPause*/) {}
    virtual void OnStopBattle(bool shutdown);

    virtual void AddEvent();
    virtual void DelEvent();
    virtual void OnMonsterCreated(Monster* /*monster*/) {}
    virtual void OnMonsterDestroyed(Monster* /*monster*/) {}
    virtual void OnMonsterDeathDrop(Monster* monster);

    /// Sends the end report; the reply goes to EndFight_WebBack, a failure to GameOverError.
    virtual void OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems);
    virtual void EndFight_WebBack(const std::vector<ItemData>& award);
    virtual void GameOverError(std::int64_t code, const std::string& message);
    /// What the end reports of all modes have in common.
    static void FillReport(ServerHelper::EndFightDataBase& report, Morvell::GameStatus gameResult,
                           const std::vector<ItemData>& dropItems);

    /// Gives this battle's monsters the strength of another chapter. The table's row stays as it is.
    virtual void InitMonsterCfgByChapter(int chapterId);
    /// Shows the server the hero's figures every now and then.
    virtual void TryFightRecord();

private:
    void MonsterCreated(Monster* monster);
    void MonsterDestroyed(Monster* monster);
    void MonsterDeath(Monster* monster);

    std::map<FlowType, std::type_index> _flowStates;
    std::unique_ptr<Morvell::ChapterConfig> _ownChapter;
    bool _hasAnyMonsterDie = false;
    float _secondsToRecord = 5;
};

} // namespace Morvell
