#pragma once
// The trial tower as the server last told it: its floors, how far the player has climbed, and his tower skills.

#include "game/app/framework/Singleton.h"
#include "game/app/items/ItemData.h"

#include <functional>
#include <map>
#include <vector>

namespace Morvell {

struct TowerSkillConfig;
struct TrailTowerInfo;
struct TrialTowerConfig;

/// One floor.
struct Pagoda {
    const TrialTowerConfig* Config = nullptr;
    int FirstAwardStatus = 0; ///< 0: its first reward is still to be won
    bool IsPass() const;
    /// The one floor that can be entered.
    bool IsOpen() const;
};

class PagodaServices : public Singleton<PagodaServices> {
public:
    PagodaServices();

    using Action = std::function<void()>;

    int PassPagodaIndex = 0;     ///< the floor passed in this climb
    int PassPagodaIndex_Max = 0; ///< the highest ever passed
    std::map<int, std::vector<const TowerSkillConfig*>> TowerSkillGroups; ///< by family, the lowest rank first
    // Rows of TowerSkillConfig
    std::vector<int> UnLockSkills;
    std::vector<int> EquipedSkills; ///< by slot, without gaps
    std::vector<int> RandomSkills;  ///< on offer; the tower's window takes them
    std::vector<ItemData> FirstAwards; ///< of a floor's first victory, until that window has shown them

    void InitData(const TrailTowerInfo& trailTowerInfo);
    /// All of the record but the highest floor and the first reward.
    void SetClimb(const TrailTowerInfo& trailTowerInfo);
    void SetPassPagodaIndex_Max(int value);
    void SetPassLevel(int level);
    void SetAwardStatus(const std::vector<int>& awardStatus);

    /// The number of the floor on which this chapter is played; 0 when there is none.
    int FloorOfChapter(int chapterId) const;
    /// Those that were passed and the next five, from the foot.
    std::vector<const Pagoda*> GetViewShowPagodas() const;
    /// The bosses that the tower's window can show.
    std::vector<int> GetShowUIBossID() const;
    bool IsSweepOpen() const;
    bool IsSkillUnLock(int skillConfigId) const;

    /// Loads what the tower's window needs.
    void LoadWindowAssets(Action onLoaded) const;
    static void ShowReplaceDialog(const TowerSkillConfig* oldSkillConfig, const TowerSkillConfig* newSkillConfig,
                                  Action onOK, Action onCancel = {});
    /// `onComplete` runs when the battle has loaded.
    static void StartPagoda(int pagodaIndex, int chapterId, Action onComplete);

private:
    void ReadTables();

    std::vector<Pagoda> m_AllPagodas; ///< from the foot
};

} // namespace Morvell
