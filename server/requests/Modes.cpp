/*
 * The one function here takes the request registry and adds nothing to it.
 */
#include "server/requests/AllRequests.h"

namespace Morvell::Server {

void AddModeRequests(Requests&) {}

} // namespace Morvell::Server
