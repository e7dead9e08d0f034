/*
 * Decides from a shop row which kind of box it is, whether it brings lucky coins, how often
 * adverts give it and what it costs.
 */
#include "game/config/ShopRules.h"

#include "game/config/rows/ShopRows.h"

#include <cstdio>

namespace Morvell::ShopRules {

ShopBoxType BoxTypeOf(ShopModelType page) {
    using enum ShopModelType;
    if (page == BoxGeneral || page == BoxTime) return ShopBoxType::EquipBox;
    return page == Pet_Egg || page == Pet_Restrict ? ShopBoxType::PetBox : ShopBoxType::N;
}

bool BringsLuckyCoins(const ShopItemConfig& box) {
    return BoxTypeOf(box.ShopModelType) == ShopBoxType::PetBox || box.Quality != Quality::Blue;
}

ShopItemMeg AdAllowance(const ShopItemConfig& good) {
    int kind = 0, first = 0, second = 0;
    std::sscanf(good.ADMaxCount.c_str(), "%9d_%9d_%9d", &kind, &first, &second);
    using Span = ShopItemMeg::Span;
    const auto type = static_cast<Span>(kind);
    // "0_5" gives OneDay with 5, "3_60_4" gives TimeMaxCount with its third number, 4, and Time
    // always gives 1.
    return {type, type == Span::Time ? 1 : type == Span::TimeMaxCount ? second : first};
}

Cost CostOf(const ShopItemConfig& good, int count, const std::function<int(int id)>& holds) {
    const int keys = count <= 1 ? good.PriorityExpendNumber : good.PriorityExpendNumberTen;
    // Keys are all or nothing: a player holding 9 of 10 pays the usual price in full.
    if (good.PriorityExpendID > 0 && holds(good.PriorityExpendID) >= keys) return {good.PriorityExpendID, keys, true};
    return {good.ExpendID, count == 1 ? good.ExpendNumber : good.ExpendNumTen};
}

} // namespace Morvell::ShopRules
