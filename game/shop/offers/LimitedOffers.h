#pragma once
// The offers of pets that last for a time: the flash sale, and the trade-in of spare pets.

#include "game/app/framework/Singleton.h"
#include "game/net/records/OfferRecords.h"

#include <memory>
#include <vector>

namespace Morvell {

class PetData;

class LimitSaleService : public Singleton<LimitSaleService> {
public:
    std::vector<std::shared_ptr<LimitSaleInfo>> SaleInfos;
    void SyncData(const std::vector<LimitSaleInfo>& sales);
    bool IsActivityOpen() const;
    void UpdateData(int configId, int leftCount);
};

struct PetPointInfo {
    std::shared_ptr<PetData> Pet;
    int Score = 0;
};

class LimitExchangeService : public Singleton<LimitExchangeService> {
public:
    LimitExchangeService();

    Morvell::LimitExchangeMsg LimitExchangeMsg;
    void SyncData(const Morvell::LimitExchangeMsg& message);
    bool IsActivityOpen() const;
    /// A trade was made with these pets.
    void UpdateData(int giftId, const std::vector<std::int64_t>& delIds);

    /// The pets that can be handed in.
    std::vector<PetPointInfo> PetDatas;
    /// Of these the marked ones, in the order of their marking.
    std::vector<PetPointInfo> CurSelects;
    /// The player's pets have changed.
    void ReadPetDatas();
    bool IsSelected(const PetPointInfo& pet) const;
    void ToggleSelect(const PetPointInfo& pet);
    int GetPetPoints() const;
    std::vector<std::int64_t> GetSelectPetIds() const;
};

} // namespace Morvell
