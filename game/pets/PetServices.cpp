#include "game/pets/PetServices.h"

#include <algorithm>

namespace Morvell {

int PetServices::GetPetQualityId(int quality, int attributeType, PetElement element, PetGrade grade) {
    return 510000 + static_cast<int>(grade) * 10000 + static_cast<int>(element) * 1000 + attributeType * 100 + quality;
}

std::string PetServices::GetElementIcon(PetElement element) {
    switch (element) {
    case PetElement::Fire:
        return "ui://Public/pet02";
    case PetElement::Ice:
        return "ui://Public/pet03";
    case PetElement::Thunder:
        return "ui://Public/pet04";
    case PetElement::Hikari:
        return "ui://Public/pet05";
    }
    return "ui://Public/pet01";
}

bool PetServices::IsEquipedPet(std::int64_t identify) const {
    return identify != 0 && std::ranges::find(CurUsePetList, identify) != CurUsePetList.end();
}

} // namespace Morvell
