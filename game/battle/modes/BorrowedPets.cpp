/*
 * Swaps a mode's pets into the battle slots and later puts the player's own back. InitPetData must
 * come before RecoveryPetData, which without a saved line-up leaves the slots alone.
 */
#include "game/battle/modes/BorrowedPets.h"

#include "game/battle/attributes/PropertityServices.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"

namespace Morvell {

void BorrowedPets::InitPetData(const PetList& chosen) {
    auto& slots = PetServices::Instance().CurUsePetList;
    if (!_ownPets) _ownPets = slots; // a battle that was never stopped has left borrowed ones there
    // Slots beyond the chosen pets are set to 0.
    for (std::size_t i = 0; i < slots.size(); ++i) slots[i] = i < chosen.size() ? chosen[i]->Identify() : 0;
    PropertityServices::Instance().SetChangeLabel(AddProType::Pet);
}

void BorrowedPets::RecoveryPetData() {
    if (_ownPets) PetServices::Instance().CurUsePetList = *std::exchange(_ownPets, std::nullopt);
    PropertityServices::Instance().SetChangeLabel(AddProType::Pet);
}

} // namespace Morvell
