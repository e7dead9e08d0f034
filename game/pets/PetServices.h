#pragma once
// Answers about pets: ids and signs, and who is in the battle slots.

#include "game/app/framework/Singleton.h"
#include "game/config/Enums.h"

#include <array>
#include <cstdint>
#include <string>

namespace Morvell {

class PetServices : public Singleton<PetServices> {
public:
    /// The row of PetQualityConfig.
    static int GetPetQualityId(int quality, int attributeType, PetElement element, PetGrade grade);
    static std::string GetElementIcon(PetElement element);

    /// The identities of the pets in the battle slots; 0: an empty one.
    std::array<std::int64_t, 3> CurUsePetList{};
    bool IsEquipedPet(std::int64_t identify) const;
};

} // namespace Morvell
