/*
 * Keeps the limit of self-recovering energy in step with the base setting, the battle pass and
 * month cards, checking it each second while logged in.
 */
#include "game/app/account/PlayerDataServices.h"

#include "game/activities/LeftActivity.h"
#include "game/app/account/EnergyCountServices.h"
#include "game/app/framework/TimerService.h"
#include "game/config/SharedSettings.h"
#include "game/shop/pass/BattlePassServices.h"
#include "game/ui/UIServices.h"

namespace Morvell {

PlayerDataServices::PlayerDataServices() = default;

void PlayerDataServices::InitData() {
    // Both start at the base, so SetMaxEnergy() sees a change only if something paid adds to it.
    _defaultEnergy = MaxEnergy = SharedSettings::MostEnergy.Number();
    SetMaxEnergy();
    TimerService::Instance().OneSecondIncrease.Add(this, "most energy", [this] {
        if (IsLoggedIn()) SetMaxEnergy(); // a month card runs out at any hour
    });
    InitOffLine();
}

int PlayerDataServices::SetMaxEnergy() {
    const BattlePassServices& pass = BattlePassServices::Instance();
    const int maximum = _defaultEnergy + (pass.IsBuyBattlePass ? pass.AddMaxEnergy : 0) +
                        LeftActivity::Instance().MonthCardAddEnergyMax();
    if (maximum != MaxEnergy) {
        // Stored before the calls below, so that whatever they read is already the new limit.
        MaxEnergy = maximum;
        UIServices::Instance().UpdateWindow(UiEnum::Panel_Main);
        EnergyCountServices::Instance().TryRecoverEnergy();
    }
    return MaxEnergy;
}

} // namespace Morvell
