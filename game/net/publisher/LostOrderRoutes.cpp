// Which offer a product belongs to, and the request that delivers it.

#include "game/net/publisher/LostOrders.h"

namespace Morvell {

std::string LostOrders::Route(int /*shopId*/) { return ""; } // NotBuilt

} // namespace Morvell
