#pragma once
// The battle manager: it owns one object for each kind of battle, begins, ticks and stops the running one, and keeps
// what holds for a whole battle. The roads that lead here are the root's (game/app/root/BattleRoads.h).

#include "engine/base/Routine.h"
#include "game/app/account/OnBattleData.h"
#include "game/app/framework/Singleton.h"
#include "game/battle/BattleTypes.h"
#include "game/battle/core/TurretRun.h"
#include "game/config/Enums.h"
#include "game/ui/cells/BuffShowUIData.h"

#include <map>
#include <memory>
#include <vector>

namespace Morvell {

class BattleBase;
struct ChallengeDayConfig;
struct ChapterConfig;
struct SelectChallengeMeg;
struct TurnplateAwardConfig;

class BattleServices : public Singleton<BattleServices>, public TurretRun {
public:
    using Action = std::function<void()>;
    BattleServices();
    ~BattleServices() override;

    // --- chapters ---

    static constexpr int OneMapChapterNumber = 25;
    /// The chapter of this index; none when there is none.
    const ChapterConfig* GetChapterConfig(int index) const;
    /// The indexes of all chapters of a kind in table order; kind 0 are those of the map.
    std::vector<int> GetChapterIndexs(int type) const;

    // --- the running battle ---

    /// Stays set, paused, behind the result window, until StopBattle has ended.
    BattleBase* CurrentBattle = nullptr;
    bool InBattle() const { return CurrentBattle != nullptr; }
    BattleType NowBattleType() const;
    /// Whether it has buffs of its own, which the choice of skills shows beside the cards.
    bool HasExtraBuffs() const;
    bool HasBattleType(BattleType battleType) const;
    /// Throws for a kind that the game does not have.
    BattleBase& GetBattle(BattleType battleType);

    void BeginBattle(BattleType battleType, int chapterIndex);
    /// Goes on with the battle of the resume record.
    void RestoreBattle();
    void Update();
    void PauseFlow();
    void ResumeFlow();
    /// Over several frames: `recycleAll` runs when the board is empty, `stopOver` when the battle is forgotten. Without
    /// a battle neither does.
    Routine StopBattle(bool shutdown, Action recycleAll, Action stopOver);
    /// A step of the clean-up: what held for the battle is as before it.
    void RemoveBattleEvent();
    /// The server does not believe the battle: says so and leads back to the login.
    void OnVeriftBackError(int code);

    bool isInOperatGuide = false; ///< the first battle's lesson in aiming is on screen
    /// Whether the player may pause now: while he aims.
    bool ShowPause() const;

    // --- its figures ---

    Morvell::OnBattleData OnBattleData;
    int RollCount() const { return OnBattleData.RollCount; }
    void SetRollCount(int value) { OnBattleData.RollCount = value; }
    void SetPropertityMax(int propertityType, double value) { OnBattleData.SetPropertityMax(propertityType, value); }
    void AddHeroKillCount() { OnBattleData.AddKillCount(); }

    // --- what skills change for the rest of it ---

    int CurAddBallCellCount = 1;      ///< balls that one pick-up gives
    float CurHpDropRatioAddition = 0; ///< added to each monster's chance to drop health
    int CurRemoteReadyRound = 0;      ///< rounds that ranged monsters need longer
    float IceAddition = 1, ThunderAddition = 1; ///< factors on the chances to freeze and to stun
    int MissileShotAddition = 0;

    // --- what the round's pick-ups owe the player ---

    int AddBallCount = 0;
    int SkillPickCount = 0;
    std::vector<int> SkillPickLevel; ///< the levels in which the collected skill boxes were born
    int CurSkillSelectCount = 0;     ///< choices made since the round began
    void AddBattleSkill(int levelId);
    void AddBattleBall(int addCount) { AddBallCount += addCount; }
    /// Hands the collected balls to the hero.
    void TryAddMyHeroBall();
    void ResetSkillSelectData();
    /// The skill window is not open.
    bool CheckSkillClose() const;

    // --- speed: entry 1 is 1.0, entry 2 is 1.5, any other counts as 1 ---

    /// Applies an entry without storing it.
    void ChangeBattleSpeed(int index);
    /// The button: applies and stores the next entry.
    void ChangeBattleSpeed();
    void RestoreSpeed();
    void ResetSpeed() { ChangeBattleSpeed(1); }
    int GetCurSpeedUiIndex() const;

    // --- the turntable before the first round ---

    int TurnplateResult = 0; ///< what the server said when the fight began
    /// Draws a row by weight and stores it for the end report.
    int SetTurnplateAwardID();
    int GetTurnplateValue(const TurnplateAwardConfig& row) const;

    // --- side modes ---

    /// The daily challenge as it was when the battle began.
    const ChallengeDayConfig* SelectChallengeDayConfig = nullptr;
    std::vector<SelectChallengeMeg> CanSelectChallengeMeg;
    /// 0 no wind, 1 from the left, 2 from the right.
    int GetWindId() const;
    /// Shows the round's wind and lets it blow on the hero's side.
    void UpdateWindDirection();
    std::vector<BuffShowUIData> GetShowBuff() const;

private:
    void RegisterBattleEvent();
    void ResetBattleAdditions();
    void StartChapter(BattleType battleType, int chapterIndex, bool isRestore);
    void OnBattleBegin();
    void MonsterOnHurt(Monster* monster, double hurtValue);
    void OnShootBall();
    void EndWind();

    std::map<BattleType, std::unique_ptr<BattleBase>> _battles;
    Ref<CustomEffect> _windEffect;
};

} // namespace Morvell
