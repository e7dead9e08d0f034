/*
 * Builds the lists of bundle groups that a download asks for. Each function collects the pets its
 * screen or battle shows, from the services that hold the line-up or the offers, and joins them
 * with the groups the caller passes. A pet's id stands in the list directly, as the name of its
 * group. The functions read the services at the time of the call, so their data must be there
 * already.
 */
#include "game/app/root/LoadIds.h"

#include "game/app/items/AwardServices.h"
#include "game/app/items/ItemServices.h"
#include "game/config/rows/ItemRows.h"
#include "game/equipment/recycling/RecycleServer.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/shop/offers/LimitedOffers.h"

namespace Morvell {

namespace {
using Ids = LoadIds::Ids;

// Keeps the order and the repeats: {1, 2} and {2} give {1, 2, 2}.
Ids Joined(std::initializer_list<Ids> lists) {
    Ids all;
    for (const Ids& list : lists) all.insert(all.end(), list.begin(), list.end());
    return all;
}

// Offers mix pets with other items, whose ids must not get into a list of groups.
void AddIfPet(Ids& pets, int id) {
    if (ItemServices::GetGameItemType(id) == ItemType::Pet) pets.push_back(id);
}

void AddPetsOf(Ids& pets, const std::vector<GiftSelectSlotMeg>& slots) {
    for (const GiftSelectSlotMeg& slot : slots)
        for (const ItemData_Web& item : slot.itemInfo) AddIfPet(pets, item.configId);
}
} // namespace

Ids LoadIds::GetPetLoadAndOther(const Ids& load) {
    return Joined({PetServices::Instance().GetCurUsePetIds(), load, WarSoulServices::Instance().GetWarsoulAssets()});
}

Ids LoadIds::GetPetLoadAndOther_Element(const Ids& load) {
    Ids pets;
    for (const auto& pet : ElementArenaServices::Instance().GetCurSeasonEquipedPets()) pets.push_back(pet->Config->Id);
    return Joined({pets, load});
}

Ids LoadIds::GetPetLoadAndOther_LimitSale(const Ids& load) {
    Ids pets;
    for (const auto& offer : LimitSaleService::Instance().SaleInfos) AddPetsOf(pets, offer->awardInfo);
    return Joined({pets, load});
}

Ids LoadIds::GetPetLoadAndOther_LimitExchange(const Ids& load) {
    Ids pets;
    for (const LimitExchangeInfo& offer : LimitExchangeService::Instance().LimitExchangeMsg.gifts)
        AddPetsOf(pets, offer.giftInfo);
    // The inner call with an empty list adds the pets and war souls in use; `load` is added once,
    // at the end.
    return Joined({pets, GetPetLoadAndOther({}), load});
}

Ids LoadIds::GetPetLoadAndOther_RecycleShop(const Ids& load) {
    Ids pets;
    for (const RecycleShopInfo& offer : RecycleServer::Instance().ShopInfos)
        if (const std::vector<ItemData>* award = AwardServices::Instance().GetAwardMeg(offer.awardId))
            for (const ItemData& item : *award) AddIfPet(pets, item.Id);
    return Joined({pets, GetPetLoadAndOther({}), load});
}

} // namespace Morvell
