/*
 * Looks through the effect values of the buff that a skill gives for the first id from 210001 to
 * 210004, both included, and adds that id as a buff to the hero. With the values 5 and 210003 it
 * is 210003; a skill whose buff has no such value adds nothing.
 */
#include "game/battle/offers/SkillElements.h"

#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/SkillRows.h"

#include <algorithm>

namespace Morvell {

int ElementBuffOf(const SkillConfig& skill) {
    constexpr int fire = 210001, dark = 210004;
    const BuffConfig* buff = ConfigService::Get<BuffConfig>(skill.BuffId);
    if (!buff) return 0;
    const auto found = std::ranges::find_if(buff->EffectValue, [](int id) { return id >= fire && id <= dark; });
    return found == buff->EffectValue.end() ? 0 : *found;
}

void CountForElement(int skillId, Hero& hero) {
    const SkillConfig* skill = ConfigService::Get<SkillConfig>(skillId);
    if (const int element = skill ? ElementBuffOf(*skill) : 0) hero.MyBuffState().AddBuff(element, &hero);
}

} // namespace Morvell
