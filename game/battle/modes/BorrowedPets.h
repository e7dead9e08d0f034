#pragma once
// A mode's own line-up of pets stands in the player's battle slots while its battle runs.

#include "game/config/PetRules.h"

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

namespace Morvell {

class PetData;

class BorrowedPets {
public:
    void InitPetData(const std::vector<std::shared_ptr<PetData>>& chosen);
    void RecoveryPetData();

private:
    std::optional<std::array<std::int64_t, PetRules::SlotCount>> _ownPets;
};

} // namespace Morvell
