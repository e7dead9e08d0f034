#pragma once
// A pet in a battle, as the battle sees it. It stands beside the hero and acts on his side.

#include "game/battle/BattleInterfaces.h"
#include "game/battle/hero/RoleBase.h"
#include "game/pets/PetSkill.h"

#include <memory>

namespace Morvell {

class PetData;

class PetBase : public RoleBase, public IEffectOwner {
public:
    std::shared_ptr<Morvell::PetData> PetData;
    Morvell::PetSkill PetSkill;
    float AtkMul = 1; ///< factor on its damage

    int ConfigId() const;

    /// Binds it to its hero and builds its skills.
    virtual void InitPetSkillDatas(Hero* hero) = 0;
    /// Fires its buffs of a moment, unless it is frozen.
    virtual void TriSomeBuff(EffectTriType type) = 0;
    /// Draws its cool-down and counters again.
    virtual void RefreshUiStete() = 0;
    virtual void PlayDie() = 0;
    virtual void PlaySkill2() = 0;
    virtual void SetAnimSpeed(float speed) = 0;
    virtual void SetTarget(Monster* target) = 0;
    /// Each frame.
    virtual void UpdatePetSkill() = 0;
};

} // namespace Morvell
