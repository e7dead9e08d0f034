/*
 * Compares how many held skills have a row of the same Type with the wanted skill's own Limit.
 */
#include "game/config/TowerSkills.h"

#include "game/config/ConfigService.h"
#include "game/config/rows/TowerRows.h"

#include <algorithm>

namespace Morvell {

namespace {
// An id without a row is in no family, yet it still fills a slot.
bool IsOfFamily(int id, const TowerSkillConfig& skill) {
    const TowerSkillConfig* row = ConfigService::Get<TowerSkillConfig>(id);
    return row && row->Type == skill.Type;
}
} // namespace

bool HasRoomInFamily(const std::vector<int>& held, const TowerSkillConfig& skill) {
    return std::ranges::count_if(held, [&](int id) { return IsOfFamily(id, skill); }) < skill.Limit;
}

bool CanTakeTowerSkill(const std::vector<int>& held, const TowerSkillConfig& skill) {
    return std::ssize(held) < TowerSkillSlots && HasRoomInFamily(held, skill);
}

bool CanReplaceTowerSkill(const std::vector<int>& held, int slot, const TowerSkillConfig& skill) {
    // The range test must come before held[slot]. With Limit 2 and two held, swapping one of those
    // two still leaves two.
    return slot >= 0 && slot < std::ssize(held) && (HasRoomInFamily(held, skill) || IsOfFamily(held[slot], skill));
}

} // namespace Morvell
