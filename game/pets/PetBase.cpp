/*
 * Takes a battle pet's id from its table row, so PetData must be set first.
 */
#include "game/pets/PetBase.h"

#include "game/config/rows/ItemRows.h"
#include "game/pets/PetData.h"

namespace Morvell {

int PetBase::ConfigId() const { return PetData->Config->Id; }

} // namespace Morvell
