#pragma once
// How far the player has come: level, talents, equipment, chapters and the encyclopedia of monsters.

#include "game/app/account/EquipSaveData.h"
#include "game/app/save/HideValue.h"
#include "game/app/save/LocalData.h"
#include "game/app/save/PlayerDataKey.h"
#include "game/config/Enums.h"
#include "game/net/records/AccountRecords.h"

#include <functional>
#include <map>
#include <memory>
#include <vector>

namespace Morvell {

struct ChapterConfig;
struct TalentConfig;

/// A monster in the encyclopedia.
struct LocalMonsterChartData {
    int MonsterChartID = 0;
    int Level = 0;
    int Star = 0;
    int DebrisNumber = 0; ///< fragments held
    template <class F> void Fields(F&& f) {
        f("MonsterChartID", MonsterChartID), f("Level", Level), f("Star", Star), f("DebrisNumber", DebrisNumber);
    }
};

class PlayerProgress {
public:
    PlayerProgress();
    ~PlayerProgress();

    // --- level and talents, from the server ---

    HideInt PlayerLevel = 1;
    HideInt CurUseHeroId = 1000;
    HideInt NormalTalentIndex = 0;  ///< the last talent learned of the normal track
    HideInt HighTalentIndex = 1000; ///< the last one of the advanced track

    /// Stores a new level and tells everybody. Returns by how many levels it changed.
    int SetRoleLevel(int level, bool updateUI);
    /// Learns the next talent of a track when it is its turn and can be paid. Its price comes back with the reply.
    void BuyTalent(const TalentConfig& config, std::function<void()> onBuyTalent = {});

    // --- equipment, from the server ---

    using EquipRecord = std::shared_ptr<EquipSaveData>;
    std::vector<EquipRecord> SaveEquips;           ///< every owned piece
    std::map<EquipPart, HideLong> PlayerEquipGear; ///< the worn pieces' own ids; 0: nothing worn there
    void AddEquip(EquipRecord saveData);
    void RemoveEquip(const EquipRecord& saveData);
    /// None when the player has no such piece.
    EquipRecord GetEquip(std::int64_t id) const;
    /// The worn pieces in the order of the parts.
    void SyncWeb_EquipGear(const std::vector<std::int64_t>& iden);
    void Equipment(EquipPart part, std::int64_t identify);
    void Unload(EquipPart part);
    bool IsEquipedEquip(EquipPart part, std::int64_t identify) const;
    static void Retrogress(EquipSaveData& equip) { equip.Level = 1; }
    static void Advance(EquipSaveData& equip) { equip.EquipQuality = equip.EquipQuality + 1; }
    static void AdvanceTo(EquipSaveData& equip, int value) { equip.EquipQuality = value; }
    LocalDataInt CurEquipSort{PlayerDataKey::CurEquipSort, LocalDataType::System};
    LocalDataInt CurPetSort{PlayerDataKey::CurPetSort, LocalDataType::System};

    // --- chapters ---

    LocalDataInt ChapterIndex{PlayerDataKey::CurChapterIndex, LocalDataType::Player, 1};
    LocalDataInt CurChapterID{PlayerDataKey::CurChapterID, LocalDataType::Player, 10001};
    LocalDataInt CurLevelID{PlayerDataKey::CurLevelID, LocalDataType::Player, 1};
    LocalDataInt LevelIndex{PlayerDataKey::LevelIndex, LocalDataType::Player, 1};
    LocalDataInt UnlockMaxChapterIndex{PlayerDataKey::UnlockChapterIndex, LocalDataType::Player, 1};
    LocalDataInt LastSelectChapterIndex{PlayerDataKey::LastSelectChapterIndex, LocalDataType::Player, 1};
    LocalDataInt ActivityId{PlayerDataKey::ActivityId, LocalDataType::Player, 1};
    LocalDataInt ActivityDifficultyChapterID{PlayerDataKey::ActivityDifficultyChapterID, LocalDataType::Player, 10001};
    LocalDataDic<int, float> ChapterPassRatioData; ///< best pass ratio by chapter index
    LocalDataDic<int, int> ChapterMaxLevelIndex;

    /// Makes the chapter of this index the current one. Throws when there is none.
    const ChapterConfig& SetLocalChapter_Index(int chapterIndex);
    /// Keeps the best ratio; true when this is it.
    bool UpdateChapterPassRatio(int index, float ratio);
    float GetChapterPassRatio(int index) const;
    /// A ratio drawn from the range that the chapter's row gives.
    float GetRandomChaterConfigRatio(int index) const;
    int GetMaxLevelIndex(int levelId) const;

    /// States of the chapter map's reward boxes by row id: 1 claimed, 0 to be claimed, -1 not reached.
    std::map<int, int> ChapterBoxData;
    void InitChapterBox(const std::vector<ChapterAward>& chapterAwards);

    // --- the encyclopedia of monsters ---

    LocalDataDic<int, LocalMonsterChartData> allMonsterChartData;
    LocalDataList<int> MetMonsters; ///< rows of MonsterConfig that a battle has introduced to him
    bool HaveMonsterChart(int id) const { return GetMonsterChartData(id) != nullptr; }
    /// None for an unknown monster.
    const LocalMonsterChartData* GetMonsterChartData(int id) const;
    std::vector<LocalMonsterChartData> GetAllMonsterChartData() const;
    void AddMonsterChartLevel(int id, int addValue);
    void AddMonsterChartStar(int id, int addValue);
    /// Adds fragments; a new monster enters the encyclopedia with level 1 and one star.
    void AddMonsterChartNumber(int id, int addValue);
    /// Turns fragments into a star; false when there are not enough.
    bool UseMonsterChartNumber(int id, int useValue);

private:
    /// None (and logged) for an unknown monster.
    LocalMonsterChartData* FindMonster(int id);
};

} // namespace Morvell
