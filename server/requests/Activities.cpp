/*
 * Defines a registration function that adds no requests or hooks.
 */
#include "server/requests/AllRequests.h"

namespace Morvell::Server {

void AddActivityRequests(Requests&) {}

} // namespace Morvell::Server
