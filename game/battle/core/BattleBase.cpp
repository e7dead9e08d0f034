/*
 * Drives one battle from start to stop around a state machine whose states are chosen by FlowType.
 * StartBattle resets what the last battle left, builds the machine, prepares the level, adds the
 * listeners and enters the first state. From then on the states move each other through
 * ChangeState, while UpdateBattle looks for a result and hands it to EndWith. StopBattle must
 * follow before the object is used again: it ends the machine, empties the board and removes the
 * listeners.
 */
#include "game/battle/core/BattleBase.h"

#include "engine/base/Log.h"
#include "game/app/framework/EventServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/core/BattleFsmState.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/core/BoardControl.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/levels/CreateMonsterAgent.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/pets/talents/TalentServices.h"

namespace Morvell {

// A state that answers None stays where it is, since ChangeState ignores that value.
void BattleFsmState::GoOn(BattleFsm& fsm) { fsm.Owner().ChangeState(GetNextFlowType(fsm)); }

BattleBase::BattleBase(Morvell::BattleType battleType) : BattleType(battleType) {}
// Defined here because _ownChapter is a unique_ptr to a type that the header only declares.
BattleBase::~BattleBase() = default;

void BattleBase::SetChapter(int chapterIndex) {
    ChapterConfig = BattleServices::Instance().GetChapterConfig(chapterIndex);
}

void BattleBase::SetScale(float hpScale, float atkScale) {
    HPScale = hpScale;
    AtkScale = atkScale;
}

void BattleBase::StartBattle(bool restore) {
    _hasAnyMonsterDie = false;
    RollCount = 1;
    isRestore = restore;
    GameStatus = GameStatus::Playing;
    CurrentFlow = FlowType::BornPlayer;
    const std::string name = TypeText(typeid(*this));
    // StopBattle destroys the machine, so this call is for a battle that is started over one that
    // was not stopped.
    if (FsmService::Instance().DestroyFsm(Fsm)) LogError("R.CreateFsm{}", name);
    _flowStates.clear();
    FsmStates<BattleBase> states;
    for (std::unique_ptr<BattleFsmState>& state : GetAllStatus()) {
        const BattleFsmState& flow = *state;
        // The machine finds a state by its class and the battle by its FlowType; this map joins
        // the two. It must be filled before the state is moved away, and typeid on the reference
        // gives the derived class.
        if (!_flowStates.emplace(flow.FlowType, typeid(flow)).second) throw Error(name + " has a state twice");
        states.push_back(std::move(state));
    }
    Fsm = FsmService::Instance().CreateFsm<BattleBase>(name, this, std::move(states));
    OnPreStartBattle();
    // The listeners have to be in place before Start, which creates the hero and rebuilds a
    // restored board: a monster created earlier would be missing from AllMonsters.
    AddEvent();
    // Start does not go through ChangeState, which is why CurrentFlow was set by hand above.
    Fsm->Start(_flowStates.at(FlowType::BornPlayer));
    OnStartBattle();
}

void BattleBase::OnPreStartBattle() {
    if (!ChapterConfig) throw Error("the battle has no chapter");
    LevelService& levels = LevelService::Instance();
    levels.InitChapterData(ChapterConfig->Index, !isRestore);
    levels.ResetDailyActivityData();
    // A resumed battle takes its round from the saved data, replacing the 1 that StartBattle
    // wrote.
    if (isRestore) RestoreDataBeforeMonster();
    else BattleServices::Instance().SetRollCount(1);
    MapServices::Instance().SetCurUseMapToBattle(MapId(*ChapterConfig));
    levels.InitMapObstacle(ChapterConfig->MapId);
    WarSoulServices::Instance().InitWarSoulData(BattleType);
    // Talents fire once at the start of a new battle; a resumed one does not fire them again.
    if (!isRestore) TalentServices::Instance().TriTalentFunc();
}

void BattleBase::OnStartBattle() {
    if (!isRestore) return;
    // The hero exists by now because Start has already entered BornPlayer.
    HeroServices::Instance().MyHero()->ShotBallAttack->ShowCurHaveBallCount();
    RestoreDataAfterMonster();
}

void BattleBase::RestoreDataBeforeMonster() {
    // The saved data goes in first, and only then is the round read back from the service.
    BattleServices::Instance().OnBattleData = RestoreGameService::Instance().OnBattleData.Value();
    RollCount = BattleServices::Instance().RollCount();
}

void BattleBase::InitMonsterCfgByChapter(int chapterId) {
    const Morvell::ChapterConfig* strength = ConfigService::Get<Morvell::ChapterConfig>(chapterId);
    if (!strength) throw Error(fmt::format("InitMonsterCfgByChapter maxChapterCfg is null {}", chapterId));
    // Copies the current row, so map and waves stay those of this chapter and only the two
    // strength figures come from the other one. The battle and LevelService both point into the
    // copy, so it must live in the member; a local one would leave them dangling.
    _ownChapter = std::make_unique<Morvell::ChapterConfig>(*ChapterConfig);
    _ownChapter->BaseHp = strength->BaseHp;
    _ownChapter->BaseATK = strength->BaseATK;
    ChapterConfig = LevelService::Instance().ChapterConfig = _ownChapter.get();
    // Comes after the switch to the copy, so that the boss health list is built from the new
    // strength.
    LevelService::Instance().InitChapterBossHpLst();
}

void BattleBase::ChangeState(FlowType flowType) {
    if (flowType == FlowType::None || !Fsm) return;
    const auto state = _flowStates.find(flowType);
    if (state == _flowStates.end()) throw Error(fmt::format("{} has no state {}", Fsm->Name(), int(flowType)));
    // A paused machine stands still, so the pause ends before the change. An unknown flow has
    // thrown by then and leaves the pause as it was.
    Pause(false);
    Fsm->ChangeState(state->second);
    CurrentFlow = flowType;
}

void BattleBase::ForceChangeToMove() {
    if (CurrentFlow == FlowType::PlayerReadyAttack) ChangeState(FlowType::MonsterMove);
}

void BattleBase::Pause(bool isPause) {
    // A repeated call does nothing, so OnPause hears of real changes only.
    if (!Fsm || Fsm->IsPause() == isPause) return;
    Fsm->Pause(isPause);
    OnPause(isPause);
}

void BattleBase::UpdateBattle() {
    if (GameStatus != GameStatus::Playing || !Fsm) return;
    using enum Morvell::BattleType;
    if (BattleType != ChallengeDay && BattleType != ShootBall && BattleType != Creation) TryFightRecord();
    OnUpdateBattle();
    // The exchange clears the mark whatever the rest of the line says, so a death leads to one
    // look at victory, not one in each frame. A death noticed during MonsterAttack is used up
    // without a check here.
    if (std::exchange(_hasAnyMonsterDie, false) && CurrentFlow != FlowType::MonsterAttack && CheckChapterVictory())
        EndWith(GameStatus::Success);
    const Hero* hero = HeroServices::Instance().MyHero();
    // Comes after the victory check, and EndWith keeps the first result: if the last monster and
    // the hero fall in the same frame, the battle is won.
    if (BattleType != ShootBall && hero && hero->isGameOver) EndWith(GameStatus::Failure);
}

void BattleBase::EndWith(Morvell::GameStatus result) {
    if (GameStatus != GameStatus::Playing) return;
    // Written before the change of state, so that GameOver already finds the result when it is
    // entered.
    GameStatus = result;
    ChangeState(FlowType::GameOver);
}

CreateMonsterAgent& BattleBase::GetCreateMonsterAgent() { return CreateMonsterAgent::Default(); }

void BattleBase::CreateMonster(bool /*isFist*/) {
    MonsterServices::Instance().CreateNextRoundMonster(HPScale, AtkScale, GetCreateMonsterAgent());
}

void BattleBase::RandomCreateMonster() {
    MonsterServices::Instance().CreateMonsters(LevelService::Instance().GetRandomSpawnMonsterData(), HPScale, AtkScale,
                                               GetCreateMonsterAgent());
}

bool BattleBase::CheckChapterVictory() { return MonsterServices::Instance().CheckGameVictory(); }

// Each listener here needs its twin in DelEvent. The object outlives its battles, so one left
// behind would still be called in the next.
void BattleBase::AddEvent() {
    EventServices::AddListener<&BattleBase::MonsterCreated>(CustomEventType::MonsterCreate, this);
    EventServices::AddListener<&BattleBase::MonsterDestroyed>(CustomEventType::MonsterDestroy, this);
    // The drop falls when the death animation begins, but victory is considered only after it has
    // ended.
    EventServices::AddListener<&BattleBase::MonsterDeath>(CustomEventType::MonsterDeath_AniEnd, this);
    EventServices::AddListener<&BattleBase::OnMonsterDeathDrop>(CustomEventType::MonsterDeath_AniBegin, this);
}

void BattleBase::DelEvent() {
    EventServices::RemoveListener<&BattleBase::MonsterCreated>(CustomEventType::MonsterCreate, this);
    EventServices::RemoveListener<&BattleBase::MonsterDestroyed>(CustomEventType::MonsterDestroy, this);
    EventServices::RemoveListener<&BattleBase::MonsterDeath>(CustomEventType::MonsterDeath_AniEnd, this);
    EventServices::RemoveListener<&BattleBase::OnMonsterDeathDrop>(CustomEventType::MonsterDeath_AniBegin, this);
}

void BattleBase::MonsterCreated(Monster* monster) {
    AllMonsters.push_back(monster);
    OnMonsterCreated(monster);
}

void BattleBase::MonsterDestroyed(Monster* monster) {
    // Taken out before the hook runs, so an override finds AllMonsters without this monster, just
    // as OnMonsterCreated finds it with the new one.
    std::erase(AllMonsters, monster);
    OnMonsterDestroyed(monster);
}

// Only leaves a mark; the result is decided in the next UpdateBattle and not in the middle of an
// event.
void BattleBase::MonsterDeath(Monster* /*monster*/) { _hasAnyMonsterDie = true; }

void BattleBase::OnMonsterDeathDrop(Monster* monster) {
    // A monster that leaves the board without being killed drops nothing.
    if (!monster->IsKilled) return;
    DropService& drops = DropService::Instance();
    drops.DropSomething(monster->MonsterType, monster->Position(), monster->HpDropRatio, monster->HpDropNum);
    drops.TargetDieDropSomething(monster->Position());
}

void BattleBase::OnBattleOver() {
    Pause(true);
    // Whatever is not Success is booked as a failure, so the result must be set through EndWith
    // before this is called.
    if (GameStatus == GameStatus::Success) LevelService::Instance().ChapterVictory();
    else LevelService::Instance().ChapterFailed();
    MapServices::Instance().ClearMapInfos();
    OnBattleOver_Derive(GameStatus, DropService::Instance().GetRewardLst());
    EventServices::Broadcast(CustomEventType::BattleOver, GameStatus, BattleType);
}

int BattleBase::MapId(const Morvell::ChapterConfig& chapter) const { return chapter.MapId; }

Routine BattleBase::StopBattle(bool shutdown, std::function<void()> recycleAll) {
    FsmService::Instance().DestroyFsm(Fsm); // first: no state may run over the objects that go to their pools
    co_await BoardControl::RecycleAllTarget(std::move(recycleAll));
    // The listeners stay until the recycling is over, so a MonsterDestroy raised by it still
    // reaches this battle. The list is cleared afterwards for what may be left in it.
    DelEvent();
    AllMonsters.clear();
    OnStopBattle(shutdown);
}

// Rounds count from 1, so 0 stands for no battle running.
void BattleBase::OnStopBattle(bool /*shutdown*/) { RollCount = 0; }

} // namespace Morvell
