/*
 * Keeps the server's state of two limited offers, the flash sale and the trade-in, and the
 * player's marks for the latter. A sync replaces a whole list, while UpdateData changes the count
 * of a single entry. For the trade-in, ReadPetDatas rebuilds the candidates from the player's pets
 * and carries the marks over, so it has to run after the pets have changed. The points and the ids
 * to hand in are then both taken from CurSelects.
 */
#include "game/shop/offers/LimitedOffers.h"

#include "game/config/TradeInRules.h"
#include "game/config/rows/ItemRows.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"

#include <algorithm>

namespace Morvell {

void LimitSaleService::SyncData(const std::vector<LimitSaleInfo>& sales) {
    SaleInfos.clear();
    // New objects are made on each sync, so a holder of the earlier pointers keeps the earlier
    // entries, which UpdateData no longer reaches.
    for (const LimitSaleInfo& sale : sales) SaleInfos.push_back(std::make_shared<LimitSaleInfo>(sale));
}

bool LimitSaleService::IsActivityOpen() const {
    return std::ranges::any_of(SaleInfos, [](const auto& sale) { return sale->leftCount > 0; });
}

void LimitSaleService::UpdateData(int configId, int leftCount) {
    const auto sale = std::ranges::find(SaleInfos, configId, &LimitSaleInfo::flashSaleId);
    if (sale != SaleInfos.end()) (*sale)->leftCount = leftCount;
}

LimitExchangeService::LimitExchangeService() = default;

void LimitExchangeService::SyncData(const Morvell::LimitExchangeMsg& message) {
    LimitExchangeMsg = message;
    CurSelects.clear();
    ReadPetDatas();
}

bool LimitExchangeService::IsActivityOpen() const {
    // The end time is only tested for being set, not compared with the clock.
    return LimitExchangeMsg.endTime >= 1 &&
           std::ranges::any_of(LimitExchangeMsg.gifts, [](const auto& trade) { return trade.buyCount > 0; });
}

void LimitExchangeService::UpdateData(int giftId, const std::vector<std::int64_t>& delIds) {
    for (LimitExchangeInfo& trade : LimitExchangeMsg.gifts)
        if (trade.giftId == giftId) --trade.buyCount;
    // The pets handed in must go before the reread below, or they would be listed again.
    for (const std::int64_t id : delIds) PetServices::Instance().RemovePet(id);
    ReadPetDatas();
}

void LimitExchangeService::ReadPetDatas() {
    PetDatas.clear();
    // A pet for whose grade and quality TradeInPoints gives no value is left out.
    for (const PetPtr& pet : PetServices::Instance().GetAllPet(false))
        if (const std::optional<int> points = TradeInPoints(pet->Config->Grade, pet->Quality()))
            PetDatas.push_back({pet, *points});
    // The exchange empties CurSelects and walks the old marks, so pushing into it here is no
    // problem. Marks keep their order, take the newly read score, and drop out when their pet is
    // no longer listed.
    for (const PetPointInfo& marked : std::exchange(CurSelects, {}))
        if (const auto still = std::ranges::find(PetDatas, marked.Pet, &PetPointInfo::Pet); still != PetDatas.end())
            CurSelects.push_back(*still);
}

bool LimitExchangeService::IsSelected(const PetPointInfo& pet) const {
    return std::ranges::count(CurSelects, pet.Pet, &PetPointInfo::Pet) > 0;
}

void LimitExchangeService::ToggleSelect(const PetPointInfo& pet) {
    // Nothing erased means the pet was not marked, so it is added at the end.
    if (std::erase_if(CurSelects, [&](const PetPointInfo& marked) { return marked.Pet == pet.Pet; }) == 0)
        CurSelects.push_back(pet);
}

int LimitExchangeService::GetPetPoints() const {
    int points = 0;
    for (const PetPointInfo& marked : CurSelects) points += marked.Score;
    return points;
}

std::vector<std::int64_t> LimitExchangeService::GetSelectPetIds() const {
    std::vector<std::int64_t> ids;
    for (const PetPointInfo& marked : CurSelects) ids.push_back(marked.Pet->Identify());
    return ids;
}

} // namespace Morvell
