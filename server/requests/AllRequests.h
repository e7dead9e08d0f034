#pragma once
// Every feature's requests. A new feature adds a line here and one in AddAllRequests.

#include "server/core/Requests.h"

namespace Morvell::Server {

void AddAccountRequests(Requests& requests);
void AddLoginRequests(Requests& requests);
void AddFightRequests(Requests& requests);
void AddProgressRequests(Requests& requests);
void AddEnergyRequests(Requests& requests);
void AddEarningRequests(Requests& requests);
void AddSignInRequests(Requests& requests);
void AddTaskRequests(Requests& requests);
void AddMailRequests(Requests& requests);
void AddPaymentRequests(Requests& requests);
void AddShopRequests(Requests& requests);
void AddEquipmentRequests(Requests& requests);
void AddPetRequests(Requests& requests);
void AddActivityRequests(Requests& requests);
void AddModeRequests(Requests& requests);
void AddCreationRequests(Requests& requests);
void AddTestRequests(Requests& requests);

inline void AddAllRequests(Requests& requests) {
    for (const auto add : {AddAccountRequests, AddLoginRequests, AddFightRequests, AddProgressRequests,
                           AddEnergyRequests, AddEarningRequests, AddSignInRequests, AddTaskRequests, AddMailRequests,
                           AddPaymentRequests, AddShopRequests, AddEquipmentRequests, AddPetRequests,
                           AddActivityRequests, AddModeRequests, AddCreationRequests, AddTestRequests})
        add(requests);
}

} // namespace Morvell::Server
