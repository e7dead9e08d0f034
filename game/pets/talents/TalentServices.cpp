/*
 * Sorts the talent table by chain and needed level, and tells from one stored id per chain what
 * the player has learned, what comes next and whether he can pay for it. InitData has to run
 * before the groups or kinds are read. For a battle, TriTalentFunc rebuilds the function objects
 * of the learned advanced talents and runs them; GetFlowFunc then finds them by id.
 */
#include "game/pets/talents/TalentServices.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/TalentRows.h"

#include <algorithm>

namespace Morvell {

namespace {
int LastLearnedTalent(TalentType chain) {
    return chain == TalentType::Advanced ? Player().HighTalentIndex : Player().NormalTalentIndex;
}
} // namespace

// Throws std::out_of_range for a level without talents, so pass one taken from Levels.
const std::vector<const TalentConfig*>& TalentServices::TalentGroup::GetTalentsByLevel(int level) const {
    return Talents.at(level);
}

int TalentServices::TalentGroup::GetIndexByLevel(int level) const {
    const auto found = std::ranges::find(Levels, level);
    return found == Levels.end() ? -1 : static_cast<int>(found - Levels.begin());
}

TalentServices::TalentServices() = default;

void TalentServices::InitData() {
    // Starting from two empty chains keeps a second call from doubling the rows. A row of some
    // other chain makes the at() below throw.
    TalentGroups = {{TalentType::Normal, {}}, {TalentType::Advanced, {}}};
    for (const TalentConfig* talent : ConfigService::GetAll<TalentConfig>())
        TalentGroups.at(talent->TalentType).Talents[talent->NeedLv].push_back(talent);
    // The map yields its keys in rising order and once each, so three talents at level 10 give a
    // single entry in Levels.
    for (auto& [chain, group] : TalentGroups)
        for (const auto& [level, talents] : group.Talents) group.Levels.push_back(level);

    TalentKindTypes = {{TalentType::Normal, {}}, {TalentType::Advanced, {}}};
    for (const TalentKindConfig* kind : ConfigService::GetAll<TalentKindConfig>())
        TalentKindTypes.at(kind->TalentType).push_back(kind);
}

bool TalentServices::IsLearnTalent(const TalentConfig& talent) {
    return talent.Id <= LastLearnedTalent(talent.TalentType);
}

// With 12 as the last learned id, 12 and below are learned, 13 is next, and 14 is neither.
bool TalentServices::IsNextLearnTalent(const TalentConfig& talent) {
    return talent.Id == LastLearnedTalent(talent.TalentType) + 1;
}

bool TalentServices::CanLearnTalent(const TalentConfig& talent) {
    return Player().PlayerLevel >= talent.NeedLv && IsNextLearnTalent(talent);
}

bool TalentServices::HaveTalentComsume(const TalentConfig& talent) {
    return Player().HaveItemNum(talent.ItemId, talent.Comsume);
}

// The chain of the row found is not compared, so the id after a chain's last talent must stay
// unused for its end to show as null.
const TalentConfig* TalentServices::GetNextTalent(TalentType chain) {
    return ConfigService::Get<TalentConfig>(LastLearnedTalent(chain) + 1);
}

bool TalentServices::HasHint(TalentType chain) {
    const TalentConfig* next = GetNextTalent(chain);
    return next && CanLearnTalent(*next) && HaveTalentComsume(*next);
}

std::unique_ptr<TalentFuncBase> TalentServices::GetTalentFunc(const TalentConfig& talent) {
    if (talent.Id == SelectSkill::TalentId) return std::make_unique<SelectSkill>(talent);
    if (talent.Id == Turntable::TalentId) return std::make_unique<Turntable>(talent);
    return nullptr;
}

// Talents without a function are stored as null entries, which is why TriTalentFunc tests each
// pointer. Clearing the map destroys the old objects, so a pointer from GetFlowFunc must not be
// kept across a refresh.
void TalentServices::RefreshTalentFunc() {
    TalentFuncs.clear();
    for (const TalentConfig* talent : ConfigService::GetAll<TalentConfig>())
        if (talent->TalentType == TalentType::Advanced && IsLearnTalent(*talent))
            TalentFuncs[talent->Id] = GetTalentFunc(*talent);
}

void TalentServices::TriTalentFunc() {
    RefreshTalentFunc();
    for (const auto& [id, func] : TalentFuncs)
        if (func) func->DoAction();
}

BattleFlowFunc* TalentServices::GetFlowFunc(int talentId) const {
    const auto found = TalentFuncs.find(talentId);
    return found == TalentFuncs.end() ? nullptr : dynamic_cast<BattleFlowFunc*>(found->second.get());
}

} // namespace Morvell
