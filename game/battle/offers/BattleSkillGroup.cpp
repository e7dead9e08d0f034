/*
 * Keeps a group's skills and the shorter list of those still on offer, together with the sum of
 * their weights. Add only stores a skill; ResetAllSkill must run before it can be drawn, and each
 * take may then shrink both list and sum.
 */
#include "game/battle/offers/BattleSkillServices.h"
#include "game/config/rows/SkillRows.h"

#include <algorithm>

namespace Morvell {

void BattleSkillData::ResetData() { _curOcCount = Config->OcNum; }

// With OcNum 2 the first take leaves 1 and returns false, the second leaves 0 and returns true; -1
// never runs out.
bool BattleSkillData::Select() {
    constexpr int withoutLimit = -1;
    if (Config->OcNum == withoutLimit) return false;
    _curOcCount = std::max(_curOcCount - 1, 0);
    return _curOcCount == 0;
}

void BattleSkillGroup::Add(const SkillConfig* config) {
    _originData.push_back(std::make_unique<BattleSkillData>(config));
}

void BattleSkillGroup::ResetAllSkill() {
    BattleSkillDatas.clear();
    TotalRate = 0;
    for (const auto& skill : _originData) {
        skill->ResetData();
        BattleSkillDatas.push_back(skill.get());
        TotalRate += skill->Config->Rate;
    }
}

bool BattleSkillGroup::Select(BattleSkillData* skill) {
    // A skill that is no longer listed returns false here, so its weight isn't subtracted twice.
    if (!skill->Select() || std::erase(BattleSkillDatas, skill) == 0) return false;
    TotalRate -= skill->Config->Rate;
    return TotalRate < 1;
}

bool BattleSkillGroup::Select(const SkillConfig* config) {
    const auto found = std::ranges::find_if(
        BattleSkillDatas, [config](const BattleSkillData* skill) { return skill->Config->BuffId == config->Id; });
    if (found == BattleSkillDatas.end()) return false;
    Select(*found);
    return true;
}

BattleSkillData* BattleSkillGroup::GetSkillData(const SkillConfig* config) const {
    const auto found = std::ranges::find(BattleSkillDatas, config, &BattleSkillData::Config);
    return found == BattleSkillDatas.end() ? nullptr : *found;
}

} // namespace Morvell
