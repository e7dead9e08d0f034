/*
 * Turns the target of a flight into a place on the screen: a switch names the window that has the
 * counter, and that window, if open, is asked for the position through IFlyTarget.
 */
#include "game/screens/hub/FlyTargets.h"

#include "game/ui/BaseUi.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
UiEnum WindowOf(FlyItemMoveTargetType target) {
    using enum FlyItemMoveTargetType;
    switch (target) {
    case CombatJinBi:
        return UiEnum::Panel_Battle;
    case CombatJinBi_ShootBall:
        return UiEnum::Panel_ShootBall;
    case SettleSavingDiamond:
        return UiEnum::Panel_Settle;
    case Glory_SevenDay:
        return UiEnum::Panel_AwardSevenDay;
    case CarnivalItem:
        return UiEnum::Panel_Carnival;
    case WarMakesExp:
        return UiEnum::Panel_Home;
    default:
        return UiEnum::Panel_Main;
    }
}
} // namespace

Vec2 FlyTargets::GetGlobalPos(FlyItemMoveTargetType target) {
    const UiEnum window = WindowOf(target);
    const Ref<BaseUi> open = UIServices::Instance().TryGetOpeningWindow<BaseUi>(window);
    if (const auto* counter = dynamic_cast<IFlyTarget*>(open.Get())) return counter->GetGlobalPos(target);
    // BeiBao has no case in WindowOf and so belongs to Panel_Main, which ends this recursion after
    // one step. Past this line the window is Panel_Main, asked here even when it is not open.
    if (window != UiEnum::Panel_Main) return GetGlobalPos(FlyItemMoveTargetType::BeiBao);
    const Ref<BaseUi> closed = UIServices::Instance().GetWindow<BaseUi>(window);
    const auto* main = dynamic_cast<IFlyTarget*>(closed.Get());
    return main ? main->GetGlobalPos(target) : Vec2(0);
}

} // namespace Morvell
