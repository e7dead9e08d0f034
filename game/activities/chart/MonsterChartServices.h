#pragma once
// The encyclopedia of monsters: its entries, and how strong the player's own copy of a monster is. He collects
// fragments by beating monsters, and spends them on levels and stars; his records are in PlayerProgress.

#include "game/app/framework/Singleton.h"
#include "game/config/BattleEnums.h"

#include <map>
#include <memory>
#include <vector>

namespace Morvell {

class PropertityData;
struct LocalMonsterChartData;
struct MonsterChartConfig;
struct MonsterChartSkillConfig;
struct MonsterChartStarConfig;
struct MonsterConfig;

/// The step to the next star.
struct Star_MonsterChartMeg {
    int BreakExpend = 0; ///< fragments
    const MonsterChartStarConfig* StarConfig = nullptr;
};

struct Propertity_MonsterChartMeg {
    Morvell::PropertityType PropertityType{};
    int ValueBegin = 0, ValueAdd = 0;
    int GetPropertity(int level) const { return ValueBegin + ValueAdd * (level - 1); }
};

struct Skill_MonsterChartMeg {
    bool IsLock = false;
    const MonsterChartSkillConfig* SkillConfig = nullptr;
};

struct MonsterChartMeg {
    explicit MonsterChartMeg(const MonsterChartConfig& row);

    const MonsterChartConfig* Config;
    std::vector<Star_MonsterChartMeg> AllStar; ///< the first star comes with the entry
    std::map<PropertityType, Propertity_MonsterChartMeg> AllPropertity;

    int ID() const;
    int MaxStar() const { return static_cast<int>(AllStar.size()) + 1; }
    bool IsMaxLevel(int level) const;
    bool IsMaxStar(int star) const { return star >= MaxStar(); }
    int GetUpGradeExpend(int level) const;
    /// The step that leaves this star.
    const Star_MonsterChartMeg& GetStar(int star) const { return AllStar.at(star - 1); }
    /// Whether who has `star` stars has made this step, counted from 0.
    static bool HasStep(int star, int step) { return star >= step + 2; }
    std::vector<Skill_MonsterChartMeg> GetAllSkill(int star) const;
};

class MonsterChartServices : public Singleton<MonsterChartServices> {
public:
    using Skills = std::vector<const MonsterChartSkillConfig*>;
    MonsterChartServices();

    const MonsterChartMeg& GetMonsterChartMeg(int monsterChartID) const {
        return allMonsterChartMeg.at(monsterChartID);
    }
    const std::vector<const MonsterChartConfig*>& GetMonsterChart(MonsterCharType type) { return monsterChartID[type]; }

    /// By its level and stars. None, logged, when the player has no entry of this row of MonsterConfig.
    static std::unique_ptr<PropertityData> GetPropertity(int monsterID);
    static std::unique_ptr<PropertityData> GetPropertity(const LocalMonsterChartData& record);
    /// Those that are unlocked.
    Skills GetMonsterChartSkill(int monsterID) const;
    Skills GetMonsterChartSkill(int chartID, int star) const;

    /// Notes that the player meets this kind of monster. True the first time.
    static bool MeetMonster(const MonsterConfig& monster);
    /// A beaten monster leaves fragments, the first of which open its entry.
    static void OnMonsterBeaten(const MonsterConfig& monster);
    // False when the entry is at its highest, or fragments are missing.
    bool RaiseLevel(int chartID) const;
    bool RaiseStar(int chartID) const;

private:
    std::map<int, MonsterChartMeg> allMonsterChartMeg;
    std::map<MonsterCharType, std::vector<const MonsterChartConfig*>> monsterChartID;
};

} // namespace Morvell
