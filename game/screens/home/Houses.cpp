#include "game/screens/home/Houses.h"

#include "engine/ui/UiPackages.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/root/LoadIds.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/FunctionRows.h"
#include "game/config/rows/HomeRows.h"
#include "game/creation/MiniGameService.h"
#include "game/modes/friends/UIFriendsController.h"
#include "game/pets/WarSoulServices.h"
#include "game/pets/windows/UIPetController.h"
#include "game/resources/DownLoadEntity.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/shop/WishService.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
struct House {
    int FuncType;
    UiEnum Window;
    void (*Enter)(const BuildingConfig&);
};

template <UiEnum Window, UiLayer Layer, UiPackageEnum Package = UiPackageEnum::Main>
void EnterPlainly(const BuildingConfig&) {
    UIServices::Instance().OpenWindow(Window, Layer, Package);
}

void EnterPets(const BuildingConfig&) { UIPetController::Open(); }

void EnterWarSouls(const BuildingConfig&) {
    if (!WarSoulServices::Instance().IsFuncOpen()) return WarSoulServices::Instance().ShowHint();
    WarSoulServices::Instance().TryOpenWarSoulPanel(
        [] { UIServices::Instance().HideMainBotton([] { WarSoulServices::Instance().OpenWarSoulPanel(); }); });
}

void EnterGames(const BuildingConfig&) {
    if (MiniGameService::Instance().HaveModel())
        UIServices::Instance().OpenWindow(UiEnum::Panel_MiniGame, UiLayer::Low, UiPackageEnum::MiniGame);
}

void EnterWell(const BuildingConfig& building) {
    constexpr int opensAtLevel = 302200;
    if (!WishService::Instance().CheckWishOpen()) return;
    const int level = FunctionServices::Instance().GetFunction(building.OpenFuncId)->GetConditionValue();
    if (Player().PlayerLevel >= level)
        EnterPlainly<UiEnum::Panel_Wishing, UiLayer::InfoPanel>(building);
    else
        UIServices::Instance().ShowToast(LanguageHelper::GetLanguageFormat(opensAtLevel, {level}));
}

void EnterFriends(const BuildingConfig&) { UIFriendsController::Open(); }

void EnterKennel(const BuildingConfig&) { UIServices::Instance().OpenOffLine(OffLineTargetType::Gou); }

constexpr House AllHouses[] = {
    {1001, UiEnum::Panel_Pet, EnterPets},
    {1002, UiEnum::Panel_Talent, EnterPlainly<UiEnum::Panel_Talent, UiLayer::Low>},
    {1003, UiEnum::Panel_WarSoul, EnterWarSouls},
    {1004, UiEnum::Panel_MiniGame, EnterGames},
    {1005, UiEnum::Panel_Wishing, EnterWell},
    {1006, UiEnum::Panel_Mail, EnterPlainly<UiEnum::Panel_Mail, UiLayer::Middle>},
    {1007, UiEnum::Panel_Friends, EnterFriends},
    {1013, UiEnum::Panel_Farmland, EnterPlainly<UiEnum::Panel_Farmland, UiLayer::Low>},
    {1014, UiEnum::Panel_MonsterChart,
     EnterPlainly<UiEnum::Panel_MonsterChart, UiLayer::Low, UiPackageEnum::MonsterChart>},
    {1020, UiEnum::Panel_OffLine, EnterKennel},
};

const House* FindHouse(const BuildingConfig& building) {
    const House* found = std::ranges::find(AllHouses, building.FuncType, &House::FuncType);
    return found == std::end(AllHouses) ? nullptr : found;
}

void SayWhatUnlocks(int functionId) {
    constexpr int stillClosed = 302243;
    const Ref<Function> function = FunctionServices::Instance().GetFunction(functionId);
    if (!function || function->Config.Name == 0) return;
    const std::string& name = LanguageHelper::GetLanguage(function->Config.Name);
    std::string text = LanguageHelper::GetLanguageFormat(stillClosed, {name});
    if (!function->Conditions.empty()) text += "\n" + function->GetDescribeText(0);
    UIServices::Instance().ShowToast(text);
}
} // namespace

bool HasWindowOrExcuse(UiEnum window, const std::string& name) {
    constexpr int stillToCome = 150000;
    if (UIServices::HasClass(window)) return true;
    UIServices::Instance().ShowToast(name + "\n" + LanguageHelper::GetLanguage(stillToCome));
    return false;
}

bool Houses::IsLocked(const BuildingConfig& building) {
    const House* house = FindHouse(building);
    return !FunctionServices::Instance().IsFunctionOpen(building.OpenFuncId) ||
           (house && !UIServices::HasClass(house->Window));
}

void Houses::Enter(const BuildingConfig& building) {
    const House* house = FindHouse(building);
    if (house && !HasWindowOrExcuse(house->Window, UiPackages::TextOf(building.Name))) return;
    if (!FunctionServices::Instance().IsFunctionOpen(building.OpenFuncId)) return SayWhatUnlocks(building.OpenFuncId);
    if (house) house->Enter(building);
}

} // namespace Morvell
