#include "server/requests/AllRequests.h"

namespace Morvell::Server {

void AddEquipmentRequests(Requests&) {}

} // namespace Morvell::Server
