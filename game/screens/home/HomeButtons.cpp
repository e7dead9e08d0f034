/*
 * Describes the buttons of the two home menus in constant tables: each row joins a function id, a
 * red dot id, a title, a window and the function that opens it, some with a countdown or a
 * changing title. A HomeMenu takes its table as a span, pairs row i with child i of its list and
 * keeps pointers to the rows. So the order of the rows, of LeftBtnType and RightBtnType and of the
 * layout's children must change together. Whether a button shows is not in the rows:
 * GetFunctionBtnStatus finds that out by function id.
 */
#include "game/screens/home/HomeButtons.h"

#include "engine/base/Log.h"
#include "game/activities/LeftActivity.h"
#include "game/activities/carnival/CarnivalService.h"
#include "game/activities/carnival/CarnivalWindow.h"
#include "game/activities/jigsaw/FragmentCollectServices.h"
#include "game/activities/signin/SpringFestivalServer.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/root/LoadIds.h"
#include "game/config/rows/ActivityRows.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/resources/DownLoadEntity.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/shop/offers/LimitedOffers.h"
#include "game/shop/offers/RechargeLoginService.h"
#include "game/shop/offers/TimeOperateGiftServices.h"
#include "game/shop/slotmachine/SlotMachineServices.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace HomeButtons {

namespace {
using enum UiEnum;

// --- ways to a window ---

template <UiPackageEnum Package> void Plain(UiEnum window) {
    UIServices::Instance().OpenWindow(window, UiLayer::Middle, Package);
}
// Differs from SpecialPop only in the animation: None here, Scale there.
void Special(UiEnum window) {
    UIServices::Instance().OpenSpecialActivityUI(window, UiLayer::Middle, WindowAnimationType::None);
}
void SpecialPop(UiEnum window) {
    UIServices::Instance().OpenSpecialActivityUI(window, UiLayer::Middle, WindowAnimationType::Scale);
}
// The window is handed to the download request instead of being opened here, so that the asset
// group it needs comes first.
template <int Group, UiPackageEnum Package> void Loaded(UiEnum window) {
    DownLoadEntity::Create({Group}).SetCompleteOpenUI(window, UiLayer::Middle, Package).Send();
}
// AddPets is a template argument so that each variant is still a plain function of one UiEnum, as
// BtnInfo::Open requires; a capturing lambda would not convert to that pointer.
template <LoadIds::Ids (*AddPets)(const LoadIds::Ids&)> void WithPets(UiEnum window) {
    DownLoadEntity::Create(AddPets({LoadAssetTypes::PetUiAsset}))
        .SetCompleteOpenUI(window, UiLayer::Middle, UiPackageEnum::Main)
        .Send();
}
void AtCarnival(UiEnum window) {
    if (!CarnivalWindow::Open(window)) LogInfo("活动暂未开启！");
}
// Ignores the row's window and opens none itself. The lock is asked first: a player who has not
// unlocked the machine gets a toast, while an unlocked but closed machine leaves just a log line.
void ToSlotMachine(UiEnum) {
    SlotMachineServices& machine = SlotMachineServices::Instance();
    if (!machine.IsSlotMachineUnLock()) return machine.ShowToast();
    if (!machine.IsSlotMachineOpen()) return LogInfo("应该关闭了");
    machine.TryGetRaffleInfo();
}
void ToJigsaw(UiEnum) { FragmentCollectServices::Instance().TryOpenWarSoulPanel(); }
void ToPopGift(UiEnum) { UIServices::Instance().OpenPopGift(TimeOperateGiftServices::Instance().DefaultShow()); }

// --- countdowns and titles ---

std::string TimeLeft(std::int64_t seconds) { return TimeHelper::SencondToUI(seconds, UITextTimeType::T11); }
// Shared by the countdowns of the jigsaw and the pop gift: it turns true when neither has anything
// left to show.
bool AreRightEventsOver() {
    return !TimeOperateGiftServices::Instance().HavePopGiftModel() && !FragmentCollectServices::Instance().IsOpen();
}

// Once IsOver is true, the button's entry in Availabilities must be false. HomeMenu::UpdateTime
// asks for a window update in each second in which a visible button is over, and that ends when
// the button is hidden.
constexpr BtnInfo::Countdown SlotMachineTime{[] { return TimeLeft(SlotMachineServices::Instance().GetCloseTime()); },
                                             [] { return !SlotMachineServices::Instance().IsSlotMachineOpen(); }};
constexpr BtnInfo::Countdown SpringTime{[] { return TimeLeft(SpringFestivalServer::Instance().GetCloseTime()); },
                                        [] { return !SpringFestivalServer::Instance().IsOpen(); }};
// The service's result already serves as the text, so it does not go through TimeLeft.
constexpr BtnInfo::Countdown JigsawTime{[] { return FragmentCollectServices::Instance().GetCloseTime(); },
                                        AreRightEventsOver};
constexpr BtnInfo::Countdown PopGiftTime{[] { return TimeOperateGiftServices::Instance().GetMinTime(); },
                                         AreRightEventsOver};

// Without a carnival config the result is 0, and HomeMenu::SetText falls back to the row's title
// 302070.
int CarnivalTitle() {
    const CarnivalConfig* carnival = CarnivalService::Instance().CarnConfig;
    return carnival ? carnival->Name : 0;
}
// While SavingPot_HaveDouble holds, 302220 replaces the row's 110142. The choice is made when
// HomeMenu::SetText runs, so a later change shows at the next SetText.
int DoublePotTitle() {
    constexpr int doublePot = 302220;
    return RightActivity::Instance().SavingPot_HaveDouble() ? doublePot : 0;
}

/// By LeftBtnType.
constexpr BtnInfo Left[] = {
    {37, 2100, 302250, Panel_SignIn, SpecialPop},
    {40, 0, 302287, Panel_Ranking, WithPets<LoadIds::GetPetLoadAndOther>},
    {5, 1020, 110086, Panel_DailyTask, Plain<UiPackageEnum::Main>},
    {43, 3002, 302409, Panel_SlotMachine, ToSlotMachine, SlotMachineTime},
    {6, 1021, 110141, Panel_AwardSevenDay, SpecialPop},
    {17, 1045, 114061, Panel_Recharge, Loaded<LoadAssetTypes::RechargeUiAsset, UiPackageEnum::Recharge>},
    {25, 2004, 302070, Panel_Carnival, AtCarnival, {}, CarnivalTitle},
    {39, 2101, 0, Panel_MonthCards, Special},
    {46, 3004, 551001, Panel_SpringSignIn, Special, SpringTime},
    {0, 0, 110060, Panel_Setting, Plain<UiPackageEnum::Setting>},
};

/// By RightBtnType.
constexpr BtnInfo Right[] = {
    {10, 1025, 110143, Panel_GradeLevelAward, SpecialPop},
    {8, 1023, 130105, Panel_PayPlan, SpecialPop},
    {-10, 0, 302076, Panel_OperationGift, SpecialPop},
    {9, 1024, 130106, Panel_GradeChapterAward, SpecialPop},
    {100, 0, 114072, Panel_LimitExchange, WithPets<LoadIds::GetPetLoadAndOther_LimitExchange>},
    {24, 2003, 130196, Panel_OptionalGift, SpecialPop},
    {47, 0, 551007, Panel_Jigsaw, ToJigsaw, JigsawTime},
    {18, 1040, 302052, Panel_Gift, Loaded<LoadAssetTypes::GiftUiAsset, UiPackageEnum::Gift>},
    {7, 1022, 110142, Panel_SavingPot, SpecialPop, {}, DoublePotTitle},
    {101, 0, 114071, Panel_LimitSale, WithPets<LoadIds::GetPetLoadAndOther_LimitSale>},
    {20, 2001, 130119, Panel_PopGift, ToPopGift, PopGiftTime},
    {26, 0, 302106, Panel_SeasonGift, AtCarnival},
};

/// The buttons that do not simply follow their function.
constexpr struct Availability {
    // Compared with the id that GetFunctionBtnStatus gets. A negative key such as -10 works too,
    // since the search just compares numbers.
    int FunctionId;
    // It alone decides for its id. A check that also depends on the function being open must ask
    // for that itself, as the one for 46 does.
    bool (*IsShown)();
} Availabilities[] = {
    {6, [] { return LeftActivity::Instance().CanShow_SevenDay(); }},
    {7, [] { return RightActivity::Instance().CanShow_SavingPot(); }},
    {8, [] { return RightActivity::Instance().CanShow_PayPlan(); }},
    {9, [] { return RightActivity::Instance().CanShow_GradeChapterAward(); }},
    {10, [] { return RightActivity::Instance().CanShow_GradeLevelAward(); }},
    {17, [] { return RechargeLoginService::Instance().Available(); }},
    {20, [] { return TimeOperateGiftServices::Instance().HavePopGiftModel(); }},
    {24, [] { return RightActivity::Instance().CanShow_OptionalGift(); }},
    {25, [] { return CarnivalService::Instance().IsOpen(); }},
    {26, [] { return CarnivalService::Instance().IsCarnivalGiftOpen(); }},
    {37, [] { return LeftActivity::Instance().CanShow_SignIn(); }},
    {43, [] { return SlotMachineServices::Instance().IsSlotMachineOpen(); }},
    {44, [] { return WarSoulServices::Instance().IsFuncOpen(); }},
    {46, [] { return SpringFestivalServer::Instance().IsOpen() && FunctionServices::Instance().IsFunctionOpen(46); }},
    {47, [] { return FragmentCollectServices::Instance().IsOpen(); }},
    {100, [] { return LimitExchangeService::Instance().IsActivityOpen(); }},
    {101, [] { return LimitSaleService::Instance().IsActivityOpen(); }},
    {-10, [] { return RightActivity::Instance().CanShow_OperationGift(); }},
};
} // namespace

// The span points into a table with static lifetime, so the row pointers that a HomeMenu keeps
// stay valid.
std::span<const BtnInfo> LeftBtnInfos() { return Left; }
std::span<const BtnInfo> RightBtnInfos() { return Right; }

// An entry in Availabilities goes before the general rule. For 37 the sign-in check answers; 5 has
// no entry, so its button shows when FunctionServices calls function 5 open.
bool GetFunctionBtnStatus(int functionId) {
    const Availability* found = std::ranges::find(Availabilities, functionId, &Availability::FunctionId);
    if (found != std::end(Availabilities)) return found->IsShown();
    // Of the buttons in the two tables, 0, 5, 18, 39 and 40 come this far.
    return FunctionServices::Instance().IsFunctionOpen(functionId);
}

} // namespace HomeButtons

} // namespace Morvell
