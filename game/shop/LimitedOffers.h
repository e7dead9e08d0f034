#pragma once
// The offers that last for a time, as far as others ask for them.

#include "game/app/framework/Singleton.h"
#include "game/net/records/OfferRecords.h"

namespace Morvell {

class LimitSaleService : public Singleton<LimitSaleService> {
public:
    std::vector<LimitSaleInfo> SaleInfos;
    bool IsActivityOpen() const { return false; } // NotBuilt
};

class LimitExchangeService : public Singleton<LimitExchangeService> {
public:
    Morvell::LimitExchangeMsg LimitExchangeMsg;
    bool IsActivityOpen() const { return false; } // NotBuilt
    /// The player has gained a pet.
    void ReadPetDatas() {} // NotBuilt
};

} // namespace Morvell
