/*
 * Reads the prize ring, the top wish level and a wish pool's choices from the config tables,
 * relying on the order of rows for the first two.
 */
#include "game/config/Lotteries.h"

#include "game/config/ConfigService.h"
#include "game/config/rows/LotteryRows.h"

namespace Morvell {

std::vector<const RafflePoolConfig*> SlotMachineRules::Ring() {
    const auto& rows = ConfigService::GetAll<RafflePoolConfig>();
    // Walks back from the end and stops at the first other type, so a ring row standing before
    // that one is left out.
    auto first = rows.end();
    while (first != rows.begin() && (*(first - 1))->Type == RafflePoolConfig::RingType) --first;
    return {first, rows.end()};
}

int WishRules::MaxLevel() {
    const auto& levels = ConfigService::GetAll<WishConfig>();
    return levels.empty() ? 0 : levels.back()->Id;
}

std::vector<std::string> WishRules::Options(int poolId) {
    constexpr int fixed = 1;
    const WishPoolConfig* pool = ConfigService::Get<WishPoolConfig>(poolId);
    if (!pool) return {};
    return pool->WishAwardlType == fixed ? std::vector{pool->Award} : pool->Award_Op;
}

} // namespace Morvell
