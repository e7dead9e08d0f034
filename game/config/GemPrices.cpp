/*
 * Works out gem prices from the shop tables once, in the constructor; afterwards the prices are
 * only looked up and multiplied by counts. Each stage leans on those before it: a gem is worth 1,
 * gem goods price the gold, gold goods follow, then the shops that take other money, then the
 * wishes. A stage moved forward would calculate with prices that are still 0.
 */
#include "game/config/GemPrices.h"

#include "game/config/ConfigService.h"
#include "game/config/Enums.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ArenaRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/LotteryRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/config/rows/TowerRows.h"

#include <algorithm>

namespace Morvell {

namespace {
void Lower(std::map<int, double>& prices, int key, double price) {
    const auto [known, isNew] = prices.emplace(key, price);
    if (!isNew) known->second = std::min(known->second, price);
}
} // namespace

GemPrices::GemPrices() {
    constexpr int boughtEnergy = 1000;
    constexpr int gem = static_cast<int>(GoodsId::Gem), gold = static_cast<int>(GoodsId::Gold);
    _things[gem] = 1;
    AddGoods(gem);
    // Only the first listed price counts. The 1.0 keeps the division fractional: 50 gems for 20
    // energy make 2.5 apiece.
    if (const auto* energy = ConfigService::TryGet<BuyEnergyConfig>(boughtEnergy); energy && !energy->Price.empty())
        Lower(_things, static_cast<int>(GoodsId::Energy), 1.0 * ReadPrice(energy->Price[0]).Count / energy->GetEnrgy);
    AddGoods(gold);
    AddTokenShop<ElementShopConfig>('_');
    AddTokenShop<TrialShopConfig>('_');
    AddTokenShop<CarnivalShopConfig>(':');
    AddWishes();
}

double GemPrices::Of(const ThingText& thing) const {
    if (thing.Quality < 0) {
        const auto price = _things.find(thing.Id);
        return price == _things.end() ? 0 : price->second * thing.Count;
    }
    if (!ConfigService::TryGet<EquipConfig>(thing.Id)) return 0;
    // Takes the highest priced quality that isn't above this one: with prices for 1 and 3, quality
    // 2 costs as much as 1. Below the lowest priced quality the answer is 0.
    const auto better = _gear.upper_bound(thing.Quality);
    return better == _gear.begin() ? 0 : std::prev(better)->second * thing.Count;
}

double GemPrices::Of(const std::vector<std::string>& things) const {
    double gems = 0;
    for (const std::string& thing : things) gems += Of(ReadThing(thing));
    return gems;
}

double GemPrices::OfAward(int awardId) const {
    const auto* award = ConfigService::TryGet<AwardConfig>(awardId);
    return award ? Of(award->GetItems) : 0;
}

double GemPrices::OfAwards(const std::vector<int>& awardIds) const {
    double gems = 0;
    for (const int id : awardIds) gems += OfAward(id);
    return gems;
}

/// Only an award of one thing tells its price.
void GemPrices::Add(int awardId, double gems) {
    const auto* award = ConfigService::TryGet<AwardConfig>(awardId);
    if (!award || award->GetItems.size() != 1) return;
    const ThingText thing = ReadThing(award->GetItems[0]);
    if (thing.Quality < 0)
        Lower(_things, thing.Id, gems / thing.Count);
    else
        Lower(_gear, thing.Quality, gems / thing.Count);
}

// The currency needs its own price by now, since that is multiplied into the price of each good.
void GemPrices::AddGoods(int currency) {
    for (const ShopItemConfig* good : ConfigService::GetAll<ShopItemConfig>())
        if (good->ExpendID == currency && good->AwardID.size() == 1)
            Add(good->AwardID[0], _things[currency] * good->ExpendNumber);
}

// Two passes, because a token is worth the best that its goods yield. If 10 tokens buy something
// worth 50 gems and nothing does better, a token is worth 5; the second pass then prices a good
// for 4 tokens at 20 or less.
template <class Shop> void GemPrices::AddTokenShop(char separator) {
    const auto& goods = ConfigService::GetAll<Shop>();
    for (const Shop* good : goods) {
        const ThingText price = ReadPrice(good->Price, separator);
        _things[price.Id] = std::max(_things[price.Id], OfAward(good->AwardId) / price.Count);
    }
    for (const Shop* good : goods) Add(good->AwardId, Of(ReadPrice(good->Price, separator)));
}

/// A ticket of the wishing well is worth what the first level gives for it on average.
void GemPrices::AddWishes() {
    const auto& levels = ConfigService::GetAll<WishConfig>();
    if (levels.empty() || levels[0]->WishPoolId.empty()) return;
    double gems = 0;
    for (const int id : levels[0]->WishPoolId)
        if (const auto* pool = ConfigService::TryGet<WishPoolConfig>(id)) gems += Of(ReadThing(pool->Award));
    // Four awards worth 200 gems together, at 2 tickets a wish, make 200 / 4 / 2 = 25. A missing
    // pool row adds nothing but still counts among the four.
    _things[levels[0]->UseItem] = gems / static_cast<double>(levels[0]->WishPoolId.size()) / levels[0]->Cost;
}

} // namespace Morvell
