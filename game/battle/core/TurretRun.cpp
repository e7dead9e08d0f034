/*
 * Leads the turret game from level to level and works out its bullets and gold. BeginTurretRun
 * empties the list of passed levels and loads the first one; SetShootBall then moves on, draws a
 * layout and refills the bullets. The refill reads both the layout and the passed levels, so these
 * must be up to date first.
 */
#include "game/battle/core/TurretRun.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/helpers/ListHelper.h"
#include "game/app/items/AwardServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/SkillRows.h"
#include "game/ui/WindowShortcuts.h"

#include <algorithm>

namespace Morvell {

// Takes the smallest Id, whatever the order of the table, which must not be empty.
int TurretRun::BeginShootBallID() const {
    return std::ranges::min(ConfigService::GetAll<ShootBallConfig>(), {}, &ShootBallConfig::Id)->Id;
}

// Compares pointers, so ShootBall has to be the config table's own row and not a copy.
bool TurretRun::IsEndShootBall() const {
    return ShootBall == std::ranges::max(ConfigService::GetAll<ShootBallConfig>(), {}, &ShootBallConfig::Id);
}

void TurretRun::BeginTurretRun() {
    _passShootBallID.clear();
    TurretBulletNumber.SetValue(0);
    SetShootBall(true);
}

void TurretRun::SetShootBall(bool isBegin) {
    // Ids must follow each other without a gap: with 1 to 3, level 2 leads to 3 and 3 back to 1.
    // At the beginning `isBegin` decides first, so a null ShootBall is not read.
    ShootBall = ConfigService::Get<ShootBallConfig>(isBegin || IsEndShootBall() ? BeginShootBallID() : ShootBall->Id + 1);
    if (isBegin) ShootBallGold = 0;
    else Player().ShootBallLevel.SetValue(Player().ShootBallLevel + 1);
    if (!ShootBall) throw Error("the levels of the turret game have a gap");
    ShootBallBullet = ConfigService::Get<ShootBallBulletConfig>(ListHelper::ListRandom(ShootBall->ShootMapData));
    SetBulletNumber();
    EventServices::Broadcast(CustomEventType::RefreshLevel, BattleTipDataType::Level);
}

void TurretRun::AddPassShootBallID(int targetID) {
    if (targetID == -1) _passShootBallID.clear();
    else _passShootBallID.push_back(targetID);
}

// A layout with 10 bullets and passed levels that add 2 and 3 give 15. An id that was passed twice
// counts twice.
int TurretRun::GetBulletNumber() const {
    int bullets = ShootBallBullet ? ShootBallBullet->BulletNumber : 0;
    for (const int id : _passShootBallID)
        if (const ShootBallConfig* passed = ConfigService::Get<ShootBallConfig>(id)) bullets += passed->AddBulletNumber;
    return bullets;
}

// Adds the gold in the current level's award to what was picked up; other items of the award are
// ignored.
int TurretRun::GetShootBallGold() const {
    int gold = ShootBallGold;
    if (const auto* award = ShootBall ? AwardServices::Instance().GetAwardMeg(ShootBall->AwardID) : nullptr)
        for (const ItemData& item : *award)
            if (item.Id == static_cast<int>(GoodsId::Gold)) gold += item.Num;
    return gold;
}

} // namespace Morvell
