/*
 * Decides what a tap on a building leads to. Enter first asks IsLocked: a locked building gets a
 * toast that names what is missing, an open one is looked up by FuncType in a table of functions
 * that open its window or panel. The home window uses the same IsLocked to draw the lock, so look
 * and tap follow one rule.
 */
#include "game/screens/home/Houses.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/root/LoadIds.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/FunctionRows.h"
#include "game/config/rows/HomeRows.h"
#include "game/creation/turret/MiniGameService.h"
#include "game/modes/friends/UIFriendsController.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/pets/windows/UIPetController.h"
#include "game/resources/DownLoadEntity.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/shop/wish/WishService.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
// Enter is a plain function pointer, so the table can be constexpr; windows that need no check of
// their own share the template EnterPlainly.
struct House {
    int FuncType;
    void (*Enter)(const BuildingConfig&);
};

/// "Pets: still closed." and the first thing that is missing.
void SayWhatUnlocks(int functionId) {
    constexpr int stillClosed = 302243;
    const Ref<Function> function = FunctionServices::Instance().GetFunction(functionId);
    // Without a name there is nothing to announce, so no toast appears.
    if (!function || function->Config.Name == 0) return;
    const std::string& name = LanguageHelper::GetLanguage(function->Config.Name);
    std::string text = LanguageHelper::GetLanguageFormat(stillClosed, {name});
    const auto missing = std::ranges::find_if_not(function->Conditions, &Condition::Check);
    // All conditions can be met while the building is locked, as with the well when its function
    // is open but CheckWishOpen fails. The toast then has the first line alone.
    if (missing != function->Conditions.end()) text += "\n" + missing->GetDescribeText();
    UIServices::Instance().ShowToast(text);
}

template <UiEnum Window, UiLayer Layer, UiPackageEnum Package = UiPackageEnum::Main>
void EnterPlainly(const BuildingConfig&) {
    UIServices::Instance().OpenWindow(Window, Layer, Package);
}

void EnterPets(const BuildingConfig&) { UIPetController::Open(); }

void EnterWarSouls(const BuildingConfig&) {
    if (!WarSoulServices::Instance().IsFuncOpen()) return WarSoulServices::Instance().ShowHint();
    // Two steps pass before the panel opens: TryOpenWarSoulPanel calls back, then HideMainBotton
    // does, and the inner callback opens it.
    WarSoulServices::Instance().TryOpenWarSoulPanel(
        [] { UIServices::Instance().HideMainBotton([] { WarSoulServices::Instance().OpenWarSoulPanel(); }); });
}

void EnterGames(const BuildingConfig&) {
    // Without a model the tap has no effect, not even a toast.
    if (MiniGameService::Instance().HaveModel())
        UIServices::Instance().OpenWindow(UiEnum::Panel_MiniGame, UiLayer::Low, UiPackageEnum::MiniGame);
}

void EnterFriends(const BuildingConfig&) { UIFriendsController::Open(); }

void EnterKennel(const BuildingConfig&) { UIServices::Instance().OpenOffLine(OffLineTargetType::Gou); }

// Named because IsLocked needs the number as well as the table.
constexpr int Well = 1005;
constexpr House AllHouses[] = {
    {1001, EnterPets},
    {1002, EnterPlainly<UiEnum::Panel_Talent, UiLayer::Low>},
    {1003, EnterWarSouls},
    {1004, EnterGames},
    {Well, EnterPlainly<UiEnum::Panel_Wishing, UiLayer::InfoPanel>},
    {1006, EnterPlainly<UiEnum::Panel_Mail, UiLayer::Middle>},
    {1007, EnterFriends},
    {1013, EnterPlainly<UiEnum::Panel_Farmland, UiLayer::Low>},
    {1014, EnterPlainly<UiEnum::Panel_MonsterChart, UiLayer::Low, UiPackageEnum::MonsterChart>},
    {1020, EnterKennel},
};
} // namespace

bool Houses::IsLocked(const BuildingConfig& building) {
    // CheckWishOpen is asked for the well alone, and not before its function is open.
    return !FunctionServices::Instance().IsFunctionOpen(building.OpenFuncId) ||
           (building.FuncType == Well && !WishService::Instance().CheckWishOpen());
}

void Houses::Enter(const BuildingConfig& building) {
    // Checked again at the tap, since the lock drawn on the building may be older than the present
    // state.
    if (IsLocked(building)) return SayWhatUnlocks(building.OpenFuncId);
    const House* house = std::ranges::find(AllHouses, building.FuncType, &House::FuncType);
    // A FuncType without an entry, such as 1008, does nothing.
    if (house != std::end(AllHouses)) house->Enter(building);
}

} // namespace Morvell
