/*
 * Sends a reward flying to the counter it belongs to. An item's target follows from its id and
 * from the windows open at the time of the call, while equipment has a fixed one. The overloads
 * meet in the last one, which makes sure that Panel_FlyItem is open and hands it the flight.
 */
#include "game/ui/FlyingRewards.h"

#include "engine/base/Log.h"
#include "game/app/items/ItemServices.h"
#include "game/config/rows/ItemRows.h"
#include "game/ui/BaseUi.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
FlyItemMoveTargetType TargetOf(int itemId) {
    const auto isOpen = [](UiEnum window) { return UIServices::Instance().IsWindowOpen(window); };
    switch (static_cast<GoodsId>(itemId)) {
    case GoodsId::Gold:
        // The battle window is asked first, so it decides when Panel_ShootBall is open as well.
        if (isOpen(UiEnum::Panel_Battle)) return FlyItemMoveTargetType::CombatJinBi;
        return isOpen(UiEnum::Panel_ShootBall) ? FlyItemMoveTargetType::CombatJinBi_ShootBall
                                               : FlyItemMoveTargetType::JinBi;
    case GoodsId::Gem:
        return isOpen(UiEnum::Panel_Settle) ? FlyItemMoveTargetType::SettleSavingDiamond
                                            : FlyItemMoveTargetType::ZuanShi;
    case GoodsId::Energy:
        return FlyItemMoveTargetType::TiLi;
    case GoodsId::TalentMat:
        return isOpen(UiEnum::Panel_Talent) ? FlyItemMoveTargetType::TianFuShi : FlyItemMoveTargetType::BeiBao;
    case GoodsId::Glory:
        return FlyItemMoveTargetType::Glory_SevenDay;
    case GoodsId::WarMakesExp:
        return FlyItemMoveTargetType::WarMakesExp;
    default:
        break;
    }
    // Carnival items have no case of their own above; a lookup recognises them, and what is still
    // unknown lands at BeiBao with a warning.
    if (ItemServices::IsCarnivalItem(itemId)) return FlyItemMoveTargetType::CarnivalItem;
    LogWarning("UI:没有配置飞行物品目标");
    return FlyItemMoveTargetType::BeiBao;
}
} // namespace

void FlyingRewards::OpenFlyItem(const ItemConfig* item, Vec2 startPos, int number) {
    if (item) OpenFlyItem(TargetOf(item->Id), startPos, number, item, nullptr);
}
void FlyingRewards::OpenFlyItem(const EquipConfig* equip, Vec2 startPos) {
    OpenFlyItem(FlyItemMoveTargetType::BeiBao, startPos, 1, nullptr, equip);
}
void FlyingRewards::OpenFlyItem(FlyItemMoveTargetType flyItemMove, Vec2 startPos, int number, const ItemConfig* item,
                                const EquipConfig* equip) {
    UIServices& windows = UIServices::Instance();
    if (!windows.IsWindowOpen(UiEnum::Panel_FlyItem))
        windows.OpenWindow(UiEnum::Panel_FlyItem, UiLayer::High, UiPackageEnum::Public);
    // Looked up again whether or not it was opened just now. If there is no window, or it is not
    // an IFlyItems, the cast gives null and the flight is left out.
    const Ref<BaseUi> window = windows.TryGetOpeningWindow<BaseUi>(UiEnum::Panel_FlyItem);
    if (auto* flights = dynamic_cast<IFlyItems*>(window.Get()))
        flights->SetData(number, flyItemMove, startPos, item, equip);
}

} // namespace Morvell
