/*
 * Turns the stored choices of a player-made level into what its battle needs: saved pet ids become
 * pet objects, and those become ids to load.
 */
#include "game/creation/CreationServer.h"

#include "game/battle/levels/CreateMonsterAgent.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/rows/ItemRows.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"

namespace Morvell {

PetList CreationServer::GetCurEquipedPets() const {
    PetList pets;
    // An id that GetPet answers with null is dropped, so the result can be shorter than
    // EquipedPets; the order stays.
    for (const std::int64_t identify : EquipedPets)
        if (PetPtr pet = PetServices::Instance().GetPet(identify)) pets.push_back(std::move(pet));
    return pets;
}

std::vector<int> CreationServer::GetNeedLoadPets(const PetList& equipedPets) {
    std::vector<int> ids;
    for (const PetPtr& pet : equipedPets)
        if (pet) ids.push_back(pet->Config->Id);
    return ids;
}

void CreationServer::OnStartBattleRemoveEditorCell() { MonsterServices::Instance().ClearEditorMonster(); }

void CreationServer::CreateCurBattleCellInMap() {
    MonsterServices::Instance().CreateMonsters(BattleCells, 1, 1, CreateMonsterAgent::Default());
}

} // namespace Morvell
