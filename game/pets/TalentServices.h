#pragma once
// The two chains of talents, each learned in the order of its ids. How far the player has come stands in his account,
// which also buys them (BuyTalent); what they add to the hero is summed up by TalentPropertityData.

#include "game/app/framework/Singleton.h"
#include "game/config/Enums.h"

#include <map>
#include <vector>

namespace Morvell {

struct TalentConfig;
struct TalentKindConfig;

/// Advanced talents that change how a battle begins: rows of TalentConfig.
enum class TalentFunc { SelectSkill = 1001, Turntable = 1002 };

class TalentServices : public Singleton<TalentServices> {
public:
    /// A chain, by the levels that the player needs.
    struct TalentGroup {
        std::map<int, std::vector<const TalentConfig*>> Talents;
        std::vector<int> Levels; ///< rising

        int Count() const { return static_cast<int>(Levels.size()); }
        int GetTalentLevelByIndex(int index) const { return Levels.at(static_cast<std::size_t>(index)); }
        int GetIndexByLevel(int level) const; ///< -1 for a level without talents
        const std::vector<const TalentConfig*>& GetTalentsByLevel(int level) const { return Talents.at(level); }
    };

    std::map<TalentType, TalentGroup> TalentGroups;
    std::map<TalentType, std::vector<const TalentKindConfig*>> TalentKindTypes;
    /// Reads the tables. Nothing here belongs to an account.
    void InitData();

    static bool IsLearnTalent(const TalentConfig& talent);
    static bool IsNextLearnTalent(const TalentConfig& talent);
    /// It is the next one, and he has its level.
    static bool CanLearnTalent(const TalentConfig& talent);
    static bool HaveTalentComsume(const TalentConfig& talent);
    /// None when the chain is complete.
    static const TalentConfig* GetNextTalent(TalentType chain);
    /// The red dot: the next one can be learned and paid.
    static bool HasHint(TalentType chain);

    /// Whether the player has learned it. The round's states do what it gives (game/battle/flow/Opening.h).
    bool HasTalentFunc(TalentFunc talentFunc) const;
};

} // namespace Morvell
