#pragma once
// The rules of the battle pass that the game and the server both reckon with. Its levels are the rows of
// WarLevelConfig: first those with rewards, then the steps of the bank.

#include <optional>
#include <string_view>

namespace Morvell::PassRules {

inline constexpr int BaseRow = 1;           ///< of WarBaseConfig
inline constexpr int WorthText = 301149;   ///< of the badge: what all its rewards are worth
inline constexpr int PurchaseAward = 19000; ///< comes with the purchase, as the paid reward of the first level

int MaxLevel();
int LastShownLevel();
/// The gems that finish a level at once.
int LevelPrice(int level, int exp);
/// The gold of the bank's step at this level, for a player whose highest chapter has this number.
int BankGold(int level, int chapterIndex);

/// What the bought pass adds.
struct Bonus {
    int MaxEnergy = 0, IdlePercent = 0;
};
/// Of a cell "x_energy|x_percent"; none when it is not such a text.
std::optional<Bonus> ReadBonus(std::string_view payGet);

} // namespace Morvell::PassRules
