#pragma once
// When a skin can be claimed, for the game and the server alike.

#include <functional>
#include <vector>

namespace Morvell {

struct SkinConfig;

/// What the server counts toward skins: pieces of the jigsaw, money spent, chapters won.
enum class SkinUnlock { Jigsaw = 1, RechargeNum = 2, Chapters = 3 };

namespace SkinRules {

/// The hero's own look, which shows the gear that he wears. Everybody has it.
bool IsBase(const SkinConfig& skin);

struct Condition {
    int Kind = 0; ///< a SkinUnlock
    int Need = 0;
};
std::vector<Condition> ConditionsOf(const SkinConfig& skin);
bool CanClaim(const SkinConfig& skin, const std::function<int(int kind)>& progressOf);

} // namespace SkinRules

} // namespace Morvell
