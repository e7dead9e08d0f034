#pragma once
// The chapter that is played and the level reached in it; which chapters are open; and what each round brings onto the
// board (LevelSpawns.cpp). A chapter is a run of levels, the last of which brings its boss.

#include "game/app/framework/Singleton.h"
#include "game/battle/levels/MonsterData.h"
#include "game/battle/monsters/MonsterBuffData.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Morvell {

struct ChapterConfig;
struct ChapterMeg;
struct LevelConfig;

class LevelService : public Singleton<LevelService> {
public:
    LevelService();

    static constexpr int baseID = 100; ///< the monster that comes when a level's quotas are used up

    // --- which chapters are open ---

    int UnlockChapter = 0; ///< id of the highest open chapter
    /// What the server said about the highest open chapter. True when it is a new one for this device.
    bool UpdateUnlockChapterData(int chapterID);
    static bool IsChapterUnlocked(int chapterIndex);

    // --- the chapter ---

    const Morvell::ChapterConfig* ChapterConfig = nullptr; ///< the one that is played, or chosen on the map
    std::vector<const LevelConfig*> LevelCfgLst;
    /// Makes the chapter of this index the current one, at its first level or at the stored one. Throws when there is
    /// none.
    void InitChapterData(int index, bool isNew);
    void InitChapterBossHpLst();
    /// Puts the chapter's obstacles, as this map draws them, in place of those that stand.
    void InitMapObstacle(int mapId);
    const std::vector<int>& GetPreviewMsterLst() const;
    /// Throws when there is no such chapter.
    static ChapterMeg GetChapterMeg(int chapterID);
    /// The bundles of all monsters that can appear in it, also of those that they bring forth.
    static std::vector<std::string> GetChapterMonsterBundles(const Morvell::ChapterConfig* chapterConfig);

    // --- the level ---

    int Level = 1; ///< from 1
    int CurLevelID = 0;
    const LevelConfig* LvConfig = nullptr;
    int StartLevelID() const { return _startLevelID; }
    int EndLevelID() const { return _endLevelID; }
    bool IsFirstLevel() const { return CurLevelID == _startLevelID; }
    bool IsEndLevel() const { return CurLevelID >= _endLevelID; }
    /// A round has ended. The next level begins once the top row is free.
    void OnLevelUp(bool isLevelUp);

    // --- the boss and the end ---

    int CurBossID = 0;
    bool existBoss() const { return _existBoss; }
    void SetBoosExist(bool exist);
    bool CanCheckGameOver() const { return !_existBoss && IsEndLevel(); }
    /// A level's boss has this times the chapter's BaseHp, when the chapter names it; otherwise it is 100 times.
    std::optional<int> TryGetBossHpRatio(int level) const;
    GameStatus GameWin = GameStatus::Playing;
    void ChapterVictory();
    void ChapterFailed();

    /// Holds for all monsters of the battle.
    Morvell::MonsterBuffData MonsterBuffData;
    void ResetDailyActivityData() { MonsterBuffData = {}; }

    // --- what a round brings; the cells of the orders are reserved ---

    bool CanRowCreateMonster() const;
    std::vector<MonsterData> GetLevelMonsterData();
    std::vector<MonsterData> GetRandomSpawnMonsterData() { return GetBossExistSpawnData(); }
    /// In the reel, where the boss comes again and again.
    std::vector<MonsterData> GetBossNotExistMonsterData();
    /// Reserves a cell for each pick-up of the level.
    void GetNextLevelSkillBoxPos();
    /// Makes the pick-ups whose cells were reserved.
    std::vector<CellObject*> TryGetNextLevelSkillBox();

private:
    /// The monster of a special level, as today has it.
    struct SLMonsterData {
        int monsterId = 0;
        bool HasChild = false;
    };
    /// How many of a kind a spawn may still hand out.
    struct Quota {
        int Id = 0;
        int Left = 0;
    };

    void InitSpLevelData();
    void InitLevelData(bool newGame);
    void InitCurLevelConfig();
    void ShowBossComing();
    /// The last level waits for the fall of an earlier boss, which would count as the victory there.
    bool IsHeldBySmallBoss() const;
    void StoreLevel() const;
    const LevelConfig* FindLevel(int id) const;
    void EndGame(GameStatus result);
    static int OfTheDay(const std::vector<int>& ids);

    void InitQuotas();
    int NextMonsterID();
    int GetCreateMonsterNum() const;
    MonsterData Order(int id, GridPoint pos) const;
    std::vector<MonsterData> OrderBoss(int id);
    std::vector<MonsterData> EnterBoss();
    std::vector<MonsterData> GetNormalLevelMonsterData();
    std::vector<MonsterData> GetOnceMonsterDatas();
    std::vector<MonsterData> GetMonsterDataByGivePosLst(std::vector<GridPoint> positions);
    std::vector<MonsterData> GetBossExistSpawnData();
    std::vector<MonsterData> GetSpLevelMonsterData();

    std::map<int, SLMonsterData> _specialLevels; ///< by level
    std::map<int, int> _bossHpRatios;            ///< by level
    int _startLevelID = 0, _endLevelID = 0;
    bool _existBoss = false;
    int _roundsToBossEscort = 0;
    std::vector<Quota> _quotas;
    std::vector<std::pair<GridPoint, CellObjType>> _nextSkillBoxes;
};

} // namespace Morvell
