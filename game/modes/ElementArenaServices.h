#pragma once
// The element arena, as far as others ask for it.

#include "game/app/framework/Singleton.h"

#include <memory>
#include <vector>

namespace Morvell {

class PetData;

class ElementArenaServices : public Singleton<ElementArenaServices> {
public:
    /// The line-up of the running season. Nobody owns a pet yet.
    std::vector<std::shared_ptr<PetData>> GetCurSeasonEquipedPets() const { return {}; }
};

} // namespace Morvell
