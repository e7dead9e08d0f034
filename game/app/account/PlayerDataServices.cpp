#include "game/app/account/PlayerDataServices.h"

#include "game/activities/LeftActivity.h"
#include "game/app/RoomLinks.h"
#include "game/app/account/EnergyCountServices.h"
#include "game/app/helpers/DictHelper.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void PlayerDataServices::InitData() {
    constexpr int energySetting = 1, usualEnergy = 30;
    _defaultEnergy = MaxEnergy = DictHelper::Number(energySetting, usualEnergy);
    SetMaxEnergy();
    InitOffLine();
}

int PlayerDataServices::SetMaxEnergy() {
    const int maximum = _defaultEnergy + RoomLinks::BattlePassEnergy() +
                        LeftActivity::Instance().MonthCardAddEnergyMax();
    if (maximum != MaxEnergy) {
        MaxEnergy = maximum;
        UIServices::Instance().UpdateWindow(UiEnum::Panel_Main);
        EnergyCountServices::Instance().TryRecoverEnergy();
    }
    return MaxEnergy;
}

} // namespace Morvell
