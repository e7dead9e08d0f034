#pragma once
// Rewards that fly from where the player got them to the counter that holds them. Part of UIServices.
//
//     UIServices::Instance().OpenFlyItem(item, startPos, number);

#include "engine/base/Math.h"
#include "game/Engine.h"

namespace Morvell {

struct EquipConfig;
struct ItemConfig;

/// Where a flying reward lands.
enum class FlyItemMoveTargetType {
    JinBi,
    ZuanShi,
    TiLi,
    TianFuShi,
    BeiBao,
    CombatJinBi,
    CombatJinBi_ShootBall,
    SettleSavingDiamond,
    Glory_SevenDay,
    CarnivalItem,
    WarMakesExp
};

/// What is asked of Panel_FlyItem, which lies in another room.
class IFlyItems {
public:
    virtual ~IFlyItems() = default;
    virtual void SetData(int number, FlyItemMoveTargetType target, Vec2 startPos, const ItemConfig* item,
                         const EquipConfig* equip) = 0;
};

/// Places are root units.
class FlyingRewards {
public:
    void OpenFlyItem(const ItemConfig* item, Vec2 startPos, int number);
    void OpenFlyItem(const EquipConfig* equip, Vec2 startPos);
    void OpenFlyItem(FlyItemMoveTargetType flyItemMove, Vec2 startPos, int number, const ItemConfig* item,
                     const EquipConfig* equip);
};

} // namespace Morvell
