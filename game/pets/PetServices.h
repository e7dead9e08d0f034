#pragma once
// Answers about pets: ids and signs, and who is in the battle slots.

#include "game/app/framework/Singleton.h"
#include "game/battle/BattleTypes.h"
#include "game/config/Enums.h"

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Morvell {

class PetData;
struct PetSkillData;

class PetServices : public Singleton<PetServices> {
public:
    /// The row of PetQualityConfig.
    static int GetPetQualityId(int quality, int attributeType, PetElement element, PetGrade grade);
    static std::string GetElementIcon(PetElement element);

    /// The identities of the pets in the battle slots; 0: an empty one.
    std::array<std::int64_t, 3> CurUsePetList{};
    bool IsEquipedPet(std::int64_t identify) const;
    /// The pets in the battle slots, and their rows' ids. Nobody owns a pet yet.
    std::vector<std::shared_ptr<PetData>> GetCurPets() const { return {}; }
    std::vector<int> GetCurUsePetIds() const;

    // --- in a battle: what it asks of a line-up, answered for an empty one ---

    std::vector<PetBase*> InBattlePets;
    bool CanFreeze = true;
    void CreatePetsToBattle(Hero* /*hero*/) {}
    void ClearPetBattleData() { InBattlePets.clear(); }
    /// Advances the cool-downs by a round.
    void CheckAllPetCollingTime() {}
    /// Queues those that have a buff of this moment for their skill; true when there are any.
    bool CheckPetsSomeTypeBuff(const std::vector<PetBase*>& /*pets*/, EffectTriType /*type*/) { return false; }
    /// Advances that queue; true when it is empty.
    bool CheckAllPetSkillComplet() { return true; }
    bool IsInSkillQueue(int /*id*/) const { return false; }
    void SetPetAnimSpeed(const std::vector<PetBase*>& pets, float speed);
    void RestorePetData(const std::vector<PetBase*>& pets, const std::map<int, std::map<int, PetSkillData>>& saveData);
};

} // namespace Morvell
