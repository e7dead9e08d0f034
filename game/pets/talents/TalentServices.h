#pragma once
// The two chains of talents, each learned in the order of its ids. How far the player has come stands in his account,
// which also buys them (BuyTalent); what they add to the hero is summed up by TalentPropertityData.

#include "game/app/framework/Singleton.h"
#include "game/battle/flow/TalentFuncs.h"
#include "game/config/Enums.h"

#include <map>
#include <memory>
#include <vector>

namespace Morvell {

struct TalentConfig;
struct TalentKindConfig;

class TalentServices : public Singleton<TalentServices> {
public:
    TalentServices();

    /// A chain, by the levels that the player needs.
    struct TalentGroup {
        std::map<int, std::vector<const TalentConfig*>> Talents;
        std::vector<int> Levels; ///< rising

        int Count() const { return static_cast<int>(Levels.size()); }
        int GetTalentLevelByIndex(int index) const { return Levels.at(static_cast<std::size_t>(index)); }
        int GetIndexByLevel(int level) const; ///< -1 for a level without talents
        const std::vector<const TalentConfig*>& GetTalentsByLevel(int level) const;
    };

    std::map<TalentType, TalentGroup> TalentGroups;
    std::map<TalentType, std::vector<const TalentKindConfig*>> TalentKindTypes;
    /// Reads the tables.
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

    /// By the ids of the advanced talents that he had when the last new battle began; most have no function.
    std::map<int, std::unique_ptr<TalentFuncBase>> TalentFuncs;
    static std::unique_ptr<TalentFuncBase> GetTalentFunc(const TalentConfig& talent);
    /// Makes them anew from the account, so nothing stays of another one.
    void RefreshTalentFunc();
    /// A new battle is prepared: refreshes them, and each does its action.
    void TriTalentFunc();
    /// None unless he holds it, and it is a step of the battle.
    BattleFlowFunc* GetFlowFunc(int talentId) const;
};

} // namespace Morvell
