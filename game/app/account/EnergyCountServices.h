#pragma once
// Energy comes back over time. The server counts it; this service asks for the new count when the next point is due.

#include "game/app/framework/Singleton.h"

#include <cstdint>

namespace Morvell {

class EnergyCountServices : public Singleton<EnergyCountServices> {
public:
    int RecoverTime = 0;              ///< seconds for one point
    std::int64_t NextrecoverTime = 0; ///< Unix time of the next point, as the server said

    /// Reads the settings, once after the first login.
    void Init();
    /// What the server said, at login or when asked: the energy (below 0: unchanged) and the time of the next point.
    void ResetRecoverTime(int curEnergy, std::int64_t time);
    /// Looks at the clock, each second.
    void CheckRecoverEnergy();
    /// Asks the server for the energy in half a second.
    void TryRecoverEnergy();

private:
    bool _isSendServerData = false; ///< a question is on its way
    bool _wasFull = false;          ///< a second ago
};

} // namespace Morvell
