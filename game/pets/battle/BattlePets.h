#pragma once
// The pets in a battle: the half of PetServices that the rounds ask. It makes and pools them, counts their cool-downs,
// and lets them cast one after the other.

#include "engine/base/Math.h"
#include "game/battle/BattleTypes.h"
#include "game/config/PetRules.h"

#include <array>
#include <deque>
#include <map>
#include <memory>
#include <vector>

namespace Morvell {

class PetData;
struct PetSkillData;

class BattlePets {
public:
    static constexpr Vec3 PetRecyclePos{-1500, 0, 0}; ///< where they wait between battles

    std::array<Vec3, PetRules::SlotCount> PetDefaultPos{}; ///< where each slot's pet stands
    std::vector<PetBase*> InBattlePets;                    ///< in the order of the slots
    bool CanFreeze = true;                                 ///< cleared by an effect, asked by a condition

    BattlePets();
    ~BattlePets();

    /// Once the board is measured.
    void InitData();
    /// The pets of the slots are born, and become this hero's.
    void CreatePetsToBattle(Hero* hero);
    void RestorePetData(const std::vector<PetBase*>& pets, const std::map<int, std::map<int, PetSkillData>>& saveData);
    void ClearPetBattleData();
    /// The place of its slot; the middle one, logged, when no slot holds it.
    Vec3 GetPetInBattlePos(const PetData& pet) const;
    void SetPetAnimSpeed(const std::vector<PetBase*>& pets, float speed);

    /// Advances the cool-downs by a round.
    void CheckAllPetCollingTime();
    /// Queues those that have a buff of this moment for their skill; true when there are any.
    bool CheckPetsSomeTypeBuff(const std::vector<PetBase*>& pets, EffectTriType type);
    /// Advances that queue; true when nobody casts or waits.
    bool CheckAllPetSkillComplet();
    /// By its row of PetConfig.
    bool IsInSkillQueue(int id) const;

private:
    /// Each has its own moment: a soul may arrive while others wait for the round's.
    struct Waiting {
        PetBase* Pet;
        EffectTriType Type;
    };

    PetBase* CreatePet(const std::shared_ptr<PetData>& data);
    /// False when nobody waited.
    bool StartNextSkill();

    std::deque<Waiting> WaitSkillPet;
    PetBase* CurReleasingPet = nullptr;
    std::vector<std::unique_ptr<PetBase>> PetPool; ///< all that were made; those that are not IsActive are free
};

} // namespace Morvell
