// The shops.

#include "server/requests/AllRequests.h"

namespace Morvell::Server {

void AddShopRequests(Requests&) {}

} // namespace Morvell::Server
