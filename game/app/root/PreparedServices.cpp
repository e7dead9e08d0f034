/*
 * Carries set-up and reset to the data services through one list, with a separate guarded call for
 * each service.
 */
#include "game/app/framework/PrepareDataService.h"

#include "engine/base/Error.h"
#include "game/activities/hall/ActivityServices.h"
#include "game/modes/arena/ElementArenaServices.h"

#include <vector>

namespace Morvell {

namespace {
/// All data services, one line each.
std::vector<IPrepareDataServiceInterface*> PreparedServices() {
    // Both loops below follow this order, so a service whose Init needs another one must stand
    // after it.
    return {
        &ActivityServices::Instance(),
        &ElementArenaServices::Instance(),
    };
}
} // namespace

void PrepareDataServiceManager::Init() {
    for (IPrepareDataServiceInterface* service : PreparedServices()) Guarded([&] { service->Init(); });
}

void PrepareDataServiceManager::Reset() {
    for (IPrepareDataServiceInterface* service : PreparedServices()) Guarded([&] { service->Reset(); });
}

} // namespace Morvell
