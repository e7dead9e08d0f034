#pragma once
// The slot machine, as far as the town asks for it and a battle tells it anything.

#include "game/app/framework/Singleton.h"

#include <cstdint>

namespace Morvell {

class SlotMachineServices : public Singleton<SlotMachineServices> {
public:
    bool IsSlotInfoChanged = false; ///< the server has to be asked anew before the machine is shown
    void SetSlotInfoChanged() { IsSlotInfoChanged = true; }

    // NotBuilt: it never runs.
    bool IsSlotMachineOpen() const { return false; }
    bool IsSlotMachineUnLock() const { return false; } ///< the player's level is high enough
    std::int64_t GetCloseTime() const { return 0; }    ///< seconds from now
    void ShowToast() const {}                          ///< says which level it needs
    void TryGetRaffleInfo() {}                         ///< asks the server and opens the machine
};

} // namespace Morvell
