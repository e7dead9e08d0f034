#include "game/pets/battle/BattlePets.h"

#include "game/pets/PetBase.h"

namespace Morvell {

void BattlePets::SetPetAnimSpeed(const std::vector<PetBase*>& pets, float speed) {
    for (PetBase* pet : pets) pet->SetAnimSpeed(speed);
}

void BattlePets::RestorePetData(const std::vector<PetBase*>& pets, const PetSkillDatas& saveData) {
    for (PetBase* pet : pets) {
        if (const auto saved = saveData.find(pet->ConfigId()); saved != saveData.end())
            for (auto& [id, skill] : pet->PetSkill.Skills)
                if (saved->second.contains(id)) skill = saved->second.at(id);
        pet->RefreshUiStete();
    }
}

} // namespace Morvell
