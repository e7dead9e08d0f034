#pragma once
// The slot machine, as far as a battle tells it anything.

#include "game/app/framework/Singleton.h"

namespace Morvell {

class SlotMachineServices : public Singleton<SlotMachineServices> {
public:
    bool IsSlotInfoChanged = false; ///< the server has to be asked anew before the machine is shown
    void SetSlotInfoChanged() { IsSlotInfoChanged = true; }
};

} // namespace Morvell
