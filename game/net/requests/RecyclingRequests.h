#pragma once
// Recycling and its shop. A refused request calls nobody back.

#include "game/net/ServerHelper.h"

namespace Morvell::ServerHelper {

/// `onComplete` gets the pieces and pets that the server has taken, and removes them.
void recycling(std::vector<std::int64_t> ids, std::function<void(const std::vector<std::int64_t>&)> onComplete);
void getRecyclingShop();
/// `onComplete` gets how often it can still be bought.
void exchangeRecyclingShop(int configId, int buyCount, std::function<void(int)> onComplete = {});

} // namespace Morvell::ServerHelper
