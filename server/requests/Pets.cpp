#include "server/requests/AllRequests.h"

namespace Morvell::Server {

void AddPetRequests(Requests&) {}

} // namespace Morvell::Server
