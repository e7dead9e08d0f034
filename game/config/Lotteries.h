#pragma once
// What the game and the server must agree on about the slot machine and the wishing well.

#include <string>
#include <vector>

namespace Morvell {

struct RafflePoolConfig;

namespace SlotMachineRules {
inline constexpr int OpenLevel = 10;
inline constexpr int PriceSetting = 109; ///< "item,count" for one draw
inline constexpr int ManyDraws = 10;     ///< a pull is one draw or so many
/// The prizes in the order of the ring: the table's last rows of that type.
std::vector<const RafflePoolConfig*> Ring();
} // namespace SlotMachineRules

namespace WishRules {
inline constexpr int OpenLevel = 10;
/// The id of the last row of WishConfig.
int MaxLevel();
/// What a row of WishPoolConfig may give, as item texts.
std::vector<std::string> Options(int poolId);
} // namespace WishRules

} // namespace Morvell
