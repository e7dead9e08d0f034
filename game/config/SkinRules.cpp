/*
 * Parses a skin's unlock texts into conditions and checks them against progress that the caller
 * supplies.
 */
#include "game/config/SkinRules.h"

#include "engine/base/Error.h"
#include "game/config/rows/TalentRows.h"

#include <algorithm>
#include <sstream>

namespace Morvell::SkinRules {

bool IsBase(const SkinConfig& skin) { return skin.Type == 0; }

std::vector<Condition> ConditionsOf(const SkinConfig& skin) {
    std::vector<Condition> conditions;
    for (const std::string& text : skin.UnlockCon) {
        Condition& condition = conditions.emplace_back();
        char between = 0;
        // "2_30" gives Kind 2 and Need 30. The character between is not checked, and text after
        // the second number is ignored.
        if (!(std::istringstream(text) >> condition.Kind >> between >> condition.Need))
            throw Engine::Error("a skin's condition is unreadable: " + text);
    }
    return conditions;
}

bool CanClaim(const SkinConfig& skin, const std::function<int(int kind)>& progressOf) {
    // A skin without conditions can be claimed at once, since all_of holds for an empty list.
    return std::ranges::all_of(ConditionsOf(skin), [&](Condition one) { return progressOf(one.Kind) >= one.Need; });
}

} // namespace Morvell::SkinRules
