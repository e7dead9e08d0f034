#pragma once
// The player's war souls, their line-ups, the box that he draws from and his shrine. Only replies change them.
// The battle's half is in souls/WarSoulsInBattle.cpp.

#include "game/app/framework/Singleton.h"
#include "game/config/Enums.h"
#include "game/pets/souls/WarSoul.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace Morvell {

struct ShopWarBoxConfig;
struct ShrineConfig;
struct WarSpiritSkillConfig;

/// Each kind of battle has a line-up; None: no war souls take part.
enum class WarSoulGroupType { None = -1, Normal, Rank, Element };
enum class AstrologyCount { Once = 1, Tentimes = 10 };
/// The pages of the window that tells about the box.
enum class WarSoulHintType { None = -1, WarSoulProbability, Blessing };

class WarSoulServices : public Singleton<WarSoulServices> {
public:
    WarSoulServices();

    /// The last snapshot and what replies have changed; its souls and line-ups have moved to the two maps.
    WarSpiritInfo WarSoulInfo;
    std::map<int, WarSoul> MyWarSoulData;
    std::map<WarSoulGroupType, std::vector<int>> EquippedWarSoul;     ///< an id a place, 0 for an empty one
    WarSoulGroupType CurSelectGroupTypeUI = WarSoulGroupType::Normal; ///< the line-up that the windows change

    // --- snapshot and replies ---

    /// At the login and when the day changes.
    void InitData(const WarSpiritInfo& info);
    void RefreshWarSpiritInfo(int boxId, int small, int big, int count);
    /// Level 1 wakes it; a higher one is the new level of one that he owns.
    void UnlockWarSoul(int id, int level);
    void EquipWarSoul(int type, std::vector<int> ids);
    void RefreshShrineLevel(int level) { WarSoulInfo.shrineLevel = level; }
    void AddShrineGrade() { ++WarSoulInfo.shrineGrade; }

    // --- souls ---

    const WarSoul* GetWarSoul(int id) const; ///< none when he does not own it
    std::vector<int> LineUp(WarSoulGroupType type) const;
    static const WarSpiritSkillConfig* GetSkillConfig(const WarSoul& warSoul);
    static const WarSpiritSkillConfig* GetSkillConfig(const WarSpiritConfig& config, int level);
    static std::string GetWarSoulSkillDes(const WarSpiritSkillConfig* skill);
    /// The fragments that the next level costs; at the highest, what that has cost.
    static int FragmentsNeeded(const WarSpiritConfig& config, int level);
    /// The picture that stands for the fragments of all souls of a quality.
    static std::string GetWarSoulFragmentIcon(Quality quality) {
        return quality == Quality::Orange ? "ui://Public/zhanhunsuipian_s" : "ui://Public/zhanhunsuipian_a";
    }

    // --- the box ---

    const ShopWarBoxConfig* CurBoxConfig() const;
    /// The soul that the box stands for; 0: none.
    int FeaturedWarSoul() const;
    /// A key for each draw.
    bool CanAstrology(int count) const;
    bool HaveAstrologyActivity() const;
    /// Within how many draws each guarantee is met, and within how many at most.
    std::pair<int, int> GetAstrologySmall() const;
    std::pair<int, int> GetAstrologyBig() const;

    // --- the shrine: there is no next row at the top ---

    const ShrineConfig* CurShrineConfig() const;
    const ShrineConfig* NextShrineConfig() const;
    const ShrineConfig* CurShrineGradeConfig() const;
    const ShrineConfig* NextShrineGradeConfig() const;
    int ShrineGrade() const;
    /// Whether the grade opens this many places of a line-up.
    bool HaveLevel(int target) const { return ShrineGrade() >= target; }

    // --- windows ---

    bool IsFuncOpen() const;
    bool IsWarSoulOpen() const { return true; }
    /// Says what opens the war souls.
    void ShowHint() const;
    /// Loads what their windows need.
    void TryOpenWarSoulPanel(std::function<void()> onDownLoadComplete) const;
    void OpenWarSoulPanel() const;
    void OpenHintPanel(WarSoulHintType type) const;
    void ShowWarSoulSkillPanle(int index) const;

    // --- in battle ---

    WarSoulGroupType CurUseGroupType = WarSoulGroupType::Normal;
    std::vector<WarSoul> InBattleWarSoulData;
    std::optional<WarSoul> CurUseSkillWarSoul; ///< from its use to the end of the volley

    /// The bundle groups of those in use.
    std::vector<int> GetWarsoulAssets() const;
    /// Takes the line-up of this kind of battle into it, or else the normal one when that is empty.
    void InitWarSoulData(BattleType battleType);
    const WarSoul* GetInBattleWarSoul(int id) const;
    const WarSpiritSkillConfig* GetInBattleWarSoulSkillConfig(int warSoulId) const;
    const WarSpiritSkillConfig* GetCurUseSkillWarSoulSkillConfig() const;
    /// Whether its skill is still unused in this battle.
    bool CanUseWarSoulSkill(const WarSoul& warSoul) const;
    /// Asks the server, and gives the hero the skill's buff when it agrees. False when nothing was asked; otherwise
    /// `complete` hears how it has ended.
    bool UseWarSoulSkill(const WarSoul& warSoul, std::function<void(bool isUsed)> complete);
    /// The volley for which a skill was used is over.
    void ClearCurUseWarSoulData();

private:
    void Add2MyWarSoul(const WarSoulWebData& data);
    WarSoulGroupType FilledOrNormal(WarSoulGroupType type) const;
    bool ApplySkill(const WarSoul& warSoul);
};

} // namespace Morvell
