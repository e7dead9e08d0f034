#include "game/screens/hints/HintConditions.h"

#include "game/activities/ActivityServices.h"
#include "game/activities/LeftActivity.h"
#include "game/activities/carnival/CarnivalService.h"
#include "game/activities/mail/MailServices.h"
#include "game/activities/signin/SpringFestivalServer.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/Steps.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/creation/MiniGameService.h"
#include "game/creation/farm/FarmService.h"
#include "game/equipment/EquipServices.h"
#include "game/pets/PetServices.h"
#include "game/pets/TalentServices.h"
#include "game/pets/WarSoulServices.h"
#include "game/shop/BattlePassServices.h"
#include "game/shop/RightActivity.h"
#include "game/shop/ShopServices.h"
#include "game/shop/SlotMachineServices.h"
#include "game/shop/WishService.h"
#include "game/shop/offers/GiftServices.h"
#include "game/shop/offers/RechargeLoginService.h"
#include "game/shop/offers/TimeOperateGiftServices.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
struct HintRow {
    constexpr HintRow(int id, const char* name, bool (*holds)(), UiEnum window = UiEnum::Count)
        : Id(id), Name(name), Holds(holds), Window(window) {}
    int Id;
    const char* Name; ///< what holds, or the question to the service that will answer
    bool (*Holds)();
    UiEnum Window; ///< where the player puts the dot out: without this window it is never lit
};

bool HasAnyActivity() {
    return LeftActivity::Instance().CanShow_SevenDay() &&
           TaskService::Instance().CheckAnyWeakTaskStatus(TaskState::Completed);
}

bool CanPlaySlotMachine() {
    const SlotMachineServices& machine = SlotMachineServices::Instance();
    return machine.IsSlotMachineOpen() && machine.IsSlotMachineUnLock();
}

bool HasNewMailOrAttachments() {
    return MailServices::Instance().ExistMail(
        [](const GameMail& mail) { return !mail.IsRead() || mail.HasUnclaimed(); });
}

/// Sorted by id.
const HintRow Conditions[] = {
    {100, "HasBoxGeneralKey(2)", [] { return HintConditions::HasBoxGeneralKey(2); }},
    {101, "HasDailyShopAdTimes", HintConditions::HasDailyShopAdTimes},
    {102, "HasBoxGeneralAdTimes(0)", [] { return HintConditions::HasBoxGeneralAdTimes(0); }},
    {103, "HasBoxGeneralKey(0)", [] { return HintConditions::HasBoxGeneralKey(0); }},
    {104, "HasBoxGeneralAdTimes(1)", [] { return HintConditions::HasBoxGeneralAdTimes(1); }},
    {105, "HasBoxGeneralKey(1)", [] { return HintConditions::HasBoxGeneralKey(1); }},
    {106, "CanLevelUpEquip(Weapon)", [] { return HintConditions::CanLevelUpEquip(EquipPart::Weapon); }},
    {107, "CanLevelUpEquip(Ring)", [] { return HintConditions::CanLevelUpEquip(EquipPart::Ring); }},
    {108, "CanLevelUpEquip(Bracelet)", [] { return HintConditions::CanLevelUpEquip(EquipPart::Bracelet); }},
    {109, "CanLevelUpEquip(Cap)", [] { return HintConditions::CanLevelUpEquip(EquipPart::Cap); }},
    {110, "CanLevelUpEquip(Clothes)", [] { return HintConditions::CanLevelUpEquip(EquipPart::Clothes); }},
    {111, "CanLevelUpEquip(Shoe)", [] { return HintConditions::CanLevelUpEquip(EquipPart::Shoe); }},
    {112, "HasBetterEquip", HintConditions::HasBetterEquip},
    {113, "IsAnyEquipAdvance", HintConditions::IsAnyEquipAdvance},
    {114, "HasAnyTaskReward", [] { return TaskService::Instance().CheckRedTip(); }},
    {115, "HasAnyActivity", HasAnyActivity},
    {116, "HasMoneyPotHint: never", [] { return false; }},
    {117, "HasLevelGift", [] { return RightActivity::Instance().HasAnyPayPlanComplete(); }},
    {118, "HasChapterGift", [] { return RightActivity::Instance().HaveHint_GradeChapterAward(); }},
    {119, "HaveHint_GradeLevelAward", [] { return RightActivity::Instance().HaveHint_GradeLevelAward(); }},
    {120, "HasAnyCharpterBox", HintConditions::HasAnyCharpterBox},
    {121, "HasNewMailOrAttachments", HasNewMailOrAttachments},
    {122, "HasLargerOneHourOfflineRevenue", HintConditions::HasLargerOneHourOfflineRevenue, UiEnum::Panel_OffLine},
    {123, "HasTalentLearn", HintConditions::HasTalentLearn, UiEnum::Panel_Talent},
    {124, "HasFreeQuickRevenue", HintConditions::HasFreeQuickRevenue, UiEnum::Panel_OffLineFastGet},
    {125, "HasFreeShopGold", HintConditions::HasFreeShopGold},
    {126, "HasFreeAdGift(0)", [] { return GiftServices::Instance().HasFreeAdGift(GiftPeriod::Day); }},
    {127, "HasFreeAdGift(1)", [] { return GiftServices::Instance().HasFreeAdGift(GiftPeriod::Week); }},
    {128, "HasFreeAdGift(2)", [] { return GiftServices::Instance().HasFreeAdGift(GiftPeriod::Month); }},
    {129, "HasAnyActivityJoin", [] { return ActivityServices::Instance().HasAnyActivityJoin(); }},
    {130, "GetRankGradeAwardState", [] { return Player().GetRankGradeAwardState(); }, UiEnum::Panel_RankGrade},
    {131, "IsAnyCanAward", [] { return RechargeLoginService::Instance().IsAnyCanAward(); }},
    {132, "HavePopGiftModel", [] { return TimeOperateGiftServices::Instance().HavePopGiftModel(); }},
    {133, "BattlePassServices::CanGetAward", [] { return BattlePassServices::Instance().CanGetAward(); }},
    {134, "Hint_OptionalGift", [] { return RightActivity::Instance().Hint_OptionalGift(); }},
    {135, "HasCarnivalTaskReward", [] { return CarnivalService::Instance().CheckCarnivalRedTip(); }},
    {136, "HasFarmlandHint",
     [] { return FarmService::Instance().HaveCanReapFarm() || FarmService::Instance().HaveCanPlantFarm(); }},
    {137, "HasPetHint", [] { return PetServices::Instance().HasPetHint(); }},
    {138, "HaveHint_SignIn", [] { return LeftActivity::Instance().HaveHint_SignIn(); }},
    {139, "HaveHint_MonthCard", [] { return LeftActivity::Instance().HaveHint_MonthCard(); }},
    {140, "never", [] { return false; }},
    {141, "MiniGameService::HaveHint", [] { return MiniGameService::Instance().HaveHint(); }},
    {142, "always", [] { return true; }},
    {143, "WishService::HaveHint", [] { return WishService::Instance().HaveHint(); }},
    {144, "CanPlaySlotMachine", CanPlaySlotMachine},
    {145, "WarSoulServices::IsFuncOpen", [] { return WarSoulServices::Instance().IsFuncOpen(); }},
    {146, "SpringFestivalServer::HaveHint", [] { return SpringFestivalServer::Instance().HaveHint(); }},
};
} // namespace

bool HintConditions::Check(int condition) {
    const auto* found = std::ranges::lower_bound(Conditions, condition, {}, &HintRow::Id);
    if (found == std::end(Conditions) || found->Id != condition || !found->Holds) return false;
    return (found->Window == UiEnum::Count || UIServices::HasClass(found->Window)) && found->Holds();
}

bool HintConditions::HasBoxGeneralKey(int index) {
    const ShopItemConfig& chest = *ShopServices::Instance().GetSellItems(ShopModelType::BoxGeneral).at(index);
    const int keys = chest.PriorityExpendNumber != 0 ? chest.PriorityExpendNumber : chest.PriorityExpendNumberTen;
    return Player().HaveItemNum(chest.PriorityExpendID, keys);
}

bool HintConditions::HasBoxGeneralAdTimes(int index) {
    const ShopServices& shop = ShopServices::Instance();
    return shop.HaveAd(shop.GetSellItems(ShopModelType::BoxGeneral).at(index)->Id);
}

bool HintConditions::HasDailyShopAdTimes() {
    const ShopServices& shop = ShopServices::Instance();
    const ShopServices::Goods goods = shop.GetSellItems(ShopModelType::DailyShop);
    return !goods.empty() && !goods.front()->ADName.empty() && shop.CanBuyDailyShopItem(goods.front()->Id);
}

bool HintConditions::HasFreeShopGold() {
    const ShopServices& shop = ShopServices::Instance();
    return std::ranges::any_of(shop.GetSellItems(ShopModelType::Resource_Gold),
                               [&](const ShopItemConfig* good) { return shop.HaveAd(good->Id); });
}

bool HintConditions::CanLevelUpEquip(EquipPart part) {
    const EquipPtr worn = EquipServices::Instance().HaveEquipped(part);
    return worn && EquipServices::CanUpGrade(*worn);
}

bool HintConditions::HasBetterEquip() {
    const EquipServices& gear = EquipServices::Instance();
    return std::ranges::any_of(gear.AllEquips, [&](const EquipPtr& equip) {
        return EquipServices::IsBetter(gear.HaveEquipped(equip->Config->Part), *equip);
    });
}

bool HintConditions::IsAnyEquipAdvance() {
    EquipServices::Instance().ReflushAllCanAdvanceEquipments();
    return EquipServices::Instance().CheckEquipCanAdvance();
}

bool HintConditions::HasAnyCharpterBox() {
    return std::ranges::any_of(Player().ChapterBoxData, [](const auto& box) { return box.second == 0; });
}

bool HintConditions::HasLargerOneHourOfflineRevenue() {
    constexpr int hour = 3600;
    return Player().GetOffLineRevenueTime(OffLineTargetType::Gou) > hour;
}

bool HintConditions::HasTalentLearn() {
    return TalentServices::HasHint(TalentType::Normal) || TalentServices::HasHint(TalentType::Advanced);
}

bool HintConditions::HasFreeQuickRevenue() { return Player().Get_ADCount(SaveADType::OffLineFast) == 0; }

} // namespace Morvell
