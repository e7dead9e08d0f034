#include "game/app/account/EnergyCountServices.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/TimerService.h"
#include "game/app/helpers/DictHelper.h"
#include "game/net/requests/DailyRequests.h"

namespace Morvell {

void EnergyCountServices::Init() {
    constexpr int recoverSetting = 3, usualRecoverTime = 480;
    RecoverTime = DictHelper::Number(recoverSetting, usualRecoverTime);
}

void EnergyCountServices::ResetRecoverTime(int curEnergy, std::int64_t time) {
    if (curEnergy >= 0) PlayerDataServices::Instance().ForceSetItemNum(GoodsId::Energy, curEnergy);
    _isSendServerData = false;
    NextrecoverTime = time;
    AddToSecondCall();
}

void EnergyCountServices::AddToSecondCall() {
    auto& eachSecond = TimerService::Instance().OneSecondIncrease;
    if (PlayerDataServices::Instance().NotMaxEnergy())
        eachSecond.Add<&EnergyCountServices::CheckRecoverEnergy>(this);
    else
        eachSecond.Remove<&EnergyCountServices::CheckRecoverEnergy>(this);
}

void EnergyCountServices::CheckRecoverEnergy() {
    if (!TimeHelper::IsGetWebTime() || _isSendServerData || !PlayerDataServices::Instance().IsLoggedIn()) return;
    if (TimeHelper::ClientNowSeconds() >= NextrecoverTime) TryRecoverEnergy();
}

void EnergyCountServices::TryRecoverEnergy() {
    _isSendServerData = true;
    TimerService::Instance().Decrease(this, 0.5f, [this] {
        ServerHelper::updateEnergy({}, [this](std::int64_t, const std::string&) { _isSendServerData = false; });
    });
}

} // namespace Morvell
