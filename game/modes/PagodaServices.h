#pragma once
// The tower, as far as a battle asks for it.

#include "game/app/framework/Singleton.h"

#include <vector>

namespace Morvell {

class PagodaServices : public Singleton<PagodaServices> {
public:
    std::vector<int> EquipedSkills; ///< rows of TowerSkillConfig
};

} // namespace Morvell
