/*
 * Adds no requests: the table is left as it came.
 */
#include "server/requests/AllRequests.h"

namespace Morvell::Server {

void AddCreationRequests(Requests&) {}

} // namespace Morvell::Server
