/*
 * Compares the clock each second with the server's time for the next point, and asks for the count
 * when it is due and energy is not full. _isSendServerData holds further questions back until
 * ResetRecoverTime or the request's callback clears it.
 */
#include "game/app/account/EnergyCountServices.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/TimerService.h"
#include "game/config/SharedSettings.h"
#include "game/net/requests/DailyRequests.h"

namespace Morvell {

void EnergyCountServices::Init() { RecoverTime = SharedSettings::EnergyInterval.Number(); }

void EnergyCountServices::ResetRecoverTime(int curEnergy, std::int64_t time) {
    if (curEnergy >= 0) Player().ForceSetItemNum(GoodsId::Energy, curEnergy);
    _isSendServerData = false;
    // Read after the energy is set, so that it belongs to the new count.
    _wasFull = !Player().NotMaxEnergy();
    NextrecoverTime = time;
    TimerService::Instance().OneSecondIncrease.Add<&EnergyCountServices::CheckRecoverEnergy>(this);
}

void EnergyCountServices::CheckRecoverEnergy() {
    if (!TimeHelper::IsGetWebTime() || _isSendServerData || !Player().IsLoggedIn()) return;
    const bool isFull = !Player().NotMaxEnergy();
    // The server counts from the moment that some of a full energy is spent, so the time that it named does not hold.
    const bool isDue = std::exchange(_wasFull, isFull) || TimeHelper::ClientNowSeconds() >= NextrecoverTime;
    // Energy that was full a second ago and no longer is counts as due at once, even if
    // NextrecoverTime is an hour off.
    if (isDue && !isFull) TryRecoverEnergy();
}

void EnergyCountServices::TryRecoverEnergy() {
    // Set before the half second's delay, or the next tick could ask again.
    _isSendServerData = true;
    TimerService::Instance().Decrease(this, 0.5f, [this] {
        ServerHelper::updateEnergy({}, [this](std::int64_t, const std::string&) { _isSendServerData = false; });
    });
}

} // namespace Morvell
