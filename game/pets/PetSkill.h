#pragma once
// The skills of a pet in a battle, as far as the battle's rules and its resume record look at them.

#include "game/battle/resume/HeroSaveData.h"

namespace Morvell {

struct PetSkill {
    bool IsFreeze = false;
    std::map<int, PetSkillData> Skills; ///< by the rows of PetSkillConfig

    /// The skill that has a cool-down; none when none has.
    const PetSkillData* GetSkillCoolingTime() const {
        for (const auto& [id, skill] : Skills)
            if (skill.CoolingTime > 0) return &skill;
        return nullptr;
    }
};

} // namespace Morvell
