#pragma once
// The pets' requests. The replies change the pets and the totals; the slots are set by PetServices.

#include "game/net/ServerHelper.h"

#include <map>
#include <memory>

namespace Morvell {

class PetData;

namespace ServerHelper::Pet {

using OnPet = std::function<void(const std::shared_ptr<PetData>&)>;
using OnPets = std::function<void(const std::vector<std::shared_ptr<PetData>>&)>;

/// `operate`: WearPet_SendData::Operation.
void wearPet(int index, int operate, std::int64_t petId, Action onComplete = {});
/// One level, and as many as can be paid.
void gradePet(std::int64_t petId, Action onComplete = {});
void oneKeyGradePet(std::int64_t petId, Action onComplete = {});
/// One merge, and all that the server finds among the low qualities.
void compoundPet(std::int64_t compoundPetId, std::vector<std::int64_t> consumePetIds,
                 const std::map<int, int>& needitems, OnPet onComplete = {});
void oneKeyCompoundPet(OnPets onComplete = {});
/// Back to a lower quality and level 1, and back to level 1.
void decomposePet(std::int64_t id, Action onComplete = {});
void resetPet(std::int64_t id, Action onComplete = {});

} // namespace ServerHelper::Pet
} // namespace Morvell
