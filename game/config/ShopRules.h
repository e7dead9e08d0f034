#pragma once
// What the game and the server both read from a good of the shop.

#include "game/config/Enums.h"

#include <functional>

namespace Morvell {

struct ShopItemConfig;

enum class ShopBoxType { N, EquipBox, PetBox };

/// How often a good is had for an advert.
struct ShopItemMeg {
    enum class Span { N = -1, OneDay, SevenDay, Time, TimeMaxCount };
    Span ShopADMaxType = Span::OneDay;
    int ADMaxCount = 0;
};

namespace ShopRules {

constexpr int TenDraws = 10;

/// The id of a page's row of ShopModelConfig.
constexpr int PageRow(ShopModelType page) { return 10000 + static_cast<int>(page); }
ShopBoxType BoxTypeOf(ShopModelType page);
/// Of chests and eggs: all but the plainest chest.
bool BringsLuckyCoins(const ShopItemConfig& box);
ShopItemMeg AdAllowance(const ShopItemConfig& good);

struct Cost {
    int Id = 0, Count = 0;
    bool IsKey = false;
};
/// For one or ten: keys when the player `holds` enough of them, otherwise the usual price.
Cost CostOf(const ShopItemConfig& good, int count, const std::function<int(int id)>& holds);

} // namespace ShopRules
} // namespace Morvell
