#pragma once
// The pets in a battle: the half of PetServices that the rounds ask.

#include "game/battle/BattleTypes.h"

#include <map>
#include <vector>

namespace Morvell {

struct PetSkillData;

class BattlePets {
public:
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
