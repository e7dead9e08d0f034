#include "game/pets/PetServices.h"

#include "game/config/rows/ItemRows.h"
#include "game/pets/PetBase.h"
#include "game/pets/PetData.h"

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

std::vector<int> PetServices::GetCurUsePetIds() const {
    std::vector<int> ids;
    for (const auto& pet : GetCurPets()) ids.push_back(pet->Config->Id);
    return ids;
}

void PetServices::SetPetAnimSpeed(const std::vector<PetBase*>& pets, float speed) {
    for (PetBase* pet : pets) pet->SetAnimSpeed(speed);
}

void PetServices::RestorePetData(const std::vector<PetBase*>& pets, const PetSkillDatas& saveData) {
    for (PetBase* pet : pets) {
        if (const auto saved = saveData.find(pet->ConfigId()); saved != saveData.end())
            for (auto& [id, skill] : pet->PetSkill.Skills)
                if (saved->second.contains(id)) skill = saved->second.at(id);
        pet->RefreshUiStete();
    }
}

} // namespace Morvell
