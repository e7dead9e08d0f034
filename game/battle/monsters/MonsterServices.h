#pragma once
// Owns the monsters of the battle and lists everything that stands on the board. The states of a round start a phase
// here and ask each frame whether it is over; effects and skills ask for their targets.
//
// Its lists change when a unit is placed or dies: who hurts units walks a copy.

#include "engine/base/Math.h"
#include "engine/base/Routine.h"
#include "engine/base/Signal.h"
#include "game/app/framework/Singleton.h"
#include "game/battle/BattleTypes.h"

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Engine {
class SceneObject;
}

namespace Morvell {

class ActionHandler;
class SkillGroup;
struct MonsterConfig;
struct MonsterData;

/// The units that a query has found, and the world point in the middle of the shape that it chose.
template <class T>
struct UnitsAround {
    std::vector<T*> Units;
    Vec3 Center{0};
};

class MonsterServices : public Singleton<MonsterServices> {
public:
    using Action = std::function<void()>;
    using Step = std::function<void(Monster*)>;

    static constexpr const char* MonsterTag = "Monster";
    static constexpr float BulletSpeed = 18;      ///< of what monsters throw, in world units a second
    static constexpr float AttackMoveTime = 0.3f; ///< of a lunge, there and back

    MonsterServices();
    ~MonsterServices() override;

    int MsterOrderIndex = 1;      ///< the next drawing order of bodies, bars and badges
    bool CanCreateMonster = true; ///< false once the last boss has fallen
    int MonsterCastLayer = 0;     ///< the mask of the monsters' layer
    std::vector<Monster*> CurBossLst;          ///< bosses and their parts: the level is won when none is left
    std::vector<Monster*> CurMonsters;         ///< all living monsters
    std::vector<CellBase*> CurCellObjects;     ///< these and the pick-ups
    std::vector<Monster*> DieMsterLst;         ///< died since IsAllMonsterDieEnd was last true
    std::vector<Monster*> CurBornMonsterCache; ///< their birth skills are due
    std::vector<Monster*> PreviewMsterLst;
    Signal<> OnRoundComplete, OnFixedUpdate;

    // Making and listing (MonsterServices.cpp)

    void InitData();
    /// From the pool, or new. None, with an error in the log, for an id without a row.
    Monster* CreatMonster(const MonsterData& data, bool playBron, const Step& onBeforeInit = {},
                          const Step& onAfterInit = {});
    /// None when there is none.
    const MonsterConfig* GetMonsterConfig(int monsterId) const;
    /// A round's spawn, and with it the next level's pick-ups.
    void CreateMonsters(const std::vector<MonsterData>& dataList, float hpScale, float atkScale,
                        CreateMonsterAgent& agent);
    void CreateNextRoundMonster(float hpScale, float atkScale, CreateMonsterAgent& agent);
    void CreateNextLevelSkillBox();
    void AddBronLst(CellBase* cell);
    void RemoveBronLst(CellBase* cell);
    /// No birth of this round's spawn runs any more.
    bool IsCreateMonsterEnd();
    std::vector<Monster*> GetNextBronMonster() const;

    void AddMonster(Monster* monster, bool newAdd);
    void RemoveMonster(Monster* monster);
    /// Into the pool; Monster::Recycle calls it.
    void Recycle(Monster* monster);
    void AddBoosLst(Monster* monster);
    void RemoveFromBossLst(Monster* monster);
    void AddSplitMonster(Monster* monster);
    void RemoveSplitMonster(Monster* monster);
    // Each none when there is none.
    Monster* GetCurBattleBoss() const;
    Monster* GetMonster(std::int64_t hashCode) const;
    CellObject* GetCellObject(std::int64_t hashCode) const;

    bool IsAllMonsterDie() const { return CurMonsters.empty(); }
    bool CheckMonsterNotInBattle() const { return IsAllMonsterDie() && _splitMonstersCache.empty(); }
    /// After each death: an empty board calls the balls back.
    void CheckAllMonsterDie();
    bool CheckGameVictory();
    /// All but bosses die, without kill credit.
    void KillRoundMonsters();
    /// Everything on the board dies, without kill credit.
    void AllMonsterDead();
    /// 1 for the attack row, 7 for the top row.
    static int ToWorldMapPosY(GridPoint mapPos) { return (mapPos.y + 1) / 2; }
    static float GetBulletFlyTime(float dis) { return dis / BulletSpeed; }

    void SetPauseAni(bool isPause);
    void UpdateAllMonsterTimeScale();
    void FixedUpdate() { OnFixedUpdate(); }

    void ClearCacheData();
    /// Ends all monsters, also those in the pools.
    void RefreshData();
    void RecycleAllCellObj();
    /// Clears what is left of a battle behind the loading mask, over some frames. Start it with StartRoutine.
    Routine RecycleMonsterWhenEndGame(Action com);

    // Effects (MonsterEffects.cpp), from the bundle MonsterEffects unless another is named

    /// None when there is no such effect; `onEnd` then runs at once. A sorting layer of -1 keeps the effect's own.
    Ref<CustomEffect> PlayEffect(const std::string& name, Vec3 pos, const char* assetsBundles, Vec3 scale = Vec3(1),
                                 int sortingLayer = -1, Action onEnd = {});
    Ref<CustomEffect> PlayEffect(const std::string& name, Vec3 pos, Vec3 scale = Vec3(1), int sortingLayer = -1,
                                 Action onEnd = {});
    Ref<CustomEffect> PlayEffectLoop(const std::string& name, Vec3 pos);
    void RecycleLoopEffect(const Ref<CustomEffect>& effect);
    Ref<SceneObject> GetEffectObj(const std::string& name, Vec3 pos, Ref<SceneObject> parent = nullptr);
    void RecycleEffectObj(const std::string& name, const Ref<SceneObject>& object);

    // The phases of a round (MonsterPhases.cpp): each is started once, then its question is asked until it is true

    bool IsMonsterPopPanelComplete() const;
    void BornSkill();
    bool IsMonsterBronStepEnd();
    void Ready();
    bool IsAllMonsterDieEnd();
    void RoundUpdate() { OnRoundComplete(); }
    void PickUpDrops();
    /// The hero takes the pick-ups of the attack row.
    void CheckLastRowCellObj();
    /// `state`, when given, gets the state of the first drop that is left.
    bool IsPickUpComplete(bool withCoin, DropState* state = nullptr) const;
    /// Column by column from the left, the bosses last.
    void Attack();
    bool IsAllAttackComplete();
    void AtkSkill();
    void MoveSkill();
    bool IsAllSkillsComplete();
    bool IsAllSplitMonsterBronEnd();
    void AllCellMove();
    bool IsAllCellMoveComplete() const;
    void LevelUp();

    // Targets (MonsterTargets.cpp). T is Monster, or CellBase for monsters and pick-ups. A single one may be none.

    /// Of those that can be hurt. Leaves CurMonsters sorted by HP.
    Monster* GetLowestHpMonster();
    Monster* GetLowertHpMonsterOutSlef() { return GetLowestHpMonster(); }
    /// Of those above the attack row. Leaves CurMonsters sorted by their share of HP.
    Monster* GetLowestHpRatioMonster();
    Monster* GetRandomMonster() const;
    std::vector<CellBase*> GetRandomMonster(int count) const;
    std::vector<Monster*> GetRandomMonster(int count, const Monster* self) const;
    /// In the lowest row that has any, the one nearest to the hero.
    Monster* GetClosestMonster() const;
    /// A monster stands in the attack row.
    bool GetBottomMonster() const;
    /// Those of the lowest `row` rows that are no bosses.
    std::vector<CellBase*> FindRowMonsters(int row) const;
    /// The three columns above the hero, from the top.
    UnitsAround<CellBase> GetFrozenRoundMonster() const;

    template <class T> std::vector<T*> GetRowMonster(GridPoint pos) const;
    /// With the hidden ones.
    template <class T> std::vector<T*> GetColMonster(GridPoint pos) const;
    template <class T> std::vector<T*> GetCrossMonster(GridPoint pos) const;
    /// The square that reaches `radius` whole cells to each side.
    template <class T> std::vector<T*> GetRadiusMonster(GridPoint pos, float radius) const;
    template <class T> std::vector<T*> GetLeftTop3x3Monters() const;
    template <class T> std::vector<T*> GetRightTop3x3Monters() const;
    /// `dir` 0: both top corners; 1: the left one; else the right one.
    template <class T> std::vector<T*> FindTop3x3Monters(int dir) const;
    template <class T> UnitsAround<T> Find2x2ShapMonster(Monster* monster) const;
    /// On the diagonals through it; the second also in its row and column.
    template <class T> std::vector<T*> FindXShapeMonster(const Monster* monster) const;
    template <class T> std::vector<T*> FindRiceShapeMonster(const Monster* monster) const;
    /// The ring around its footprint, then itself.
    template <class T> std::vector<T*> GetRoundMonster(MapCell* cell) const;
    /// The n x n square that holds most; the second prefers squares with a boss.
    template <class T> UnitsAround<T> GetRoundMaxMonster(int n) const;
    template <class T> UnitsAround<T> GetRoundMaxMonsterContainBoss(int n) const;

    // Resuming a battle (MonsterSaving.cpp)

    void SaveAllBattleCellObjInfo();
    void RestoreSaveBattleCellObj(float hpScale, float atkScale, CreateMonsterAgent& agent);

    // Monsters outside battles (MonsterShows.cpp): in the level editor, and on the chapter screen

    void AddEditorMonster(int id, Monster* monster);
    void RemoveEditorMonster(int id, Monster* monster);
    void ClearEditorMonster();
    std::vector<int> GetEditorMonsterIdLst() const;
    /// From the id and the level of each monster of the edited level; the first of an id decides.
    void ReadEditorMonstersLevels(const std::vector<std::pair<int, int>>& placed);
    int GetEditorMonsterLevel(int id) const;
    void SetEditorMonsterLevel(int id, int level);
    std::map<int, std::vector<Monster*>> CurEditorMosnterDic;
    std::map<int, int> CurEditorMosnterLevelDic;

    /// Some idle monsters of the chosen chapter.
    void InitChapterMonster();
    void ClearPreviewMsterLst();

private:
    Monster* CreateMonsterFromBundle(const MonsterData& data, bool playBron, const Step& onBeforeInit);
    void CellHorMove();
    void CastGroup(SkillGroup ActionHandler::*group, void (Monster::*cast)());

    std::vector<std::unique_ptr<Monster>> _monsters;    ///< all that were made since the last RefreshData
    std::map<int, std::vector<Monster*>> _monsterPool;  ///< the recycled ones, by the id of their row
    std::vector<Ref<Monster>> _curCellsCache;           ///< who acts in the running phase
    std::vector<Monster*> _splitMonstersCache;          ///< children of a split whose birth runs
    std::vector<Ref<CellBase>> _nextRoundCellObjLst;    ///< this round's spawn, while its births run
    std::map<std::string, std::vector<Ref<SceneObject>>> _monsterEffectPool;
};

} // namespace Morvell
