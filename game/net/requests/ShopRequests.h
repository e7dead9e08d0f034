#pragma once
// The shop's tab and the tower's shop.

#include "game/net/ServerHelper.h"
#include "game/net/records/ShopRecords.h"

namespace Morvell {
struct ShopItemConfig;
struct TrialShopConfig;
} // namespace Morvell

namespace Morvell::ServerHelper {

/// For money it carries the order that was paid last. A chest or an egg opens in its window.
void buyShop(const ShopItemConfig& shopItemConfig, BuyShopType state, int shopCount, Action onBack = {},
             OnError onError = {});
void saveWishEquip(std::vector<int> ids);
void wishPet(int id);

void buyTrialShop(const TrialShopConfig& trialShopConfig, Action onBack = {});
/// New stock for the tower's shop, for gems.
void handleRefresh(Action onBack = {});

} // namespace Morvell::ServerHelper
