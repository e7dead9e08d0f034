/*
 * Answers whether a numbered condition holds by finding its row in a sorted table and calling the
 * function stored there. The functions ask the shop, equipment, player and other services at the
 * moment of the call, and no result is kept here. Check treats an id without a row like a
 * condition that doesn't hold, while Exists tells the two apart. A new condition needs a row at
 * its place in the order, because the search relies on it.
 */
#include "game/screens/hints/HintConditions.h"

#include "game/activities/LeftActivity.h"
#include "game/activities/carnival/CarnivalService.h"
#include "game/activities/hall/ActivityServices.h"
#include "game/activities/mail/MailServices.h"
#include "game/activities/signin/SpringFestivalServer.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/creation/farm/FarmService.h"
#include "game/creation/turret/MiniGameService.h"
#include "game/equipment/EquipServices.h"
#include "game/pets/PetServices.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/pets/talents/TalentServices.h"
#include "game/shop/ShopServices.h"
#include "game/shop/offers/GiftServices.h"
#include "game/shop/offers/RechargeLoginService.h"
#include "game/shop/offers/TimeOperateGiftServices.h"
#include "game/shop/pass/BattlePassServices.h"
#include "game/shop/slotmachine/SlotMachineServices.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/shop/wish/WishService.h"

#include <algorithm>

namespace Morvell {

namespace {
// Holds is a plain function pointer, so a lambda in the table can't capture anything; arguments
// such as a chest's index are written inside its body.
struct HintRow {
    int Id;
    bool (*Holds)();
};

// Both parts are needed: a completed task lights nothing while the seven-day activity can't be
// shown.
bool HasAnyActivity() {
    return LeftActivity::Instance().CanShow_SevenDay() &&
           TaskService::Instance().CheckAnyWeakTaskStatus(TaskState::Completed);
}

// A machine that is open but not yet unlocked for the player gives false, and so does the reverse.
bool CanPlaySlotMachine() {
    const SlotMachineServices& machine = SlotMachineServices::Instance();
    return machine.IsSlotMachineOpen() && machine.IsSlotMachineUnLock();
}

// One matching mail is enough. A mail that has been read still matches while it holds something
// unclaimed.
bool HasNewMailOrAttachments() {
    return MailServices::Instance().ExistMail(
        [](const GameMail& mail) { return !mail.IsRead() || mail.HasUnclaimed(); });
}

/// Sorted by id.
const HintRow Conditions[] = {
    {100, [] { return HintConditions::HasBoxGeneralKey(2); }},
    {101, HintConditions::HasDailyShopAdTimes},
    {102, [] { return HintConditions::HasBoxGeneralAdTimes(0); }},
    {103, [] { return HintConditions::HasBoxGeneralKey(0); }},
    {104, [] { return HintConditions::HasBoxGeneralAdTimes(1); }},
    {105, [] { return HintConditions::HasBoxGeneralKey(1); }},
    {106, [] { return HintConditions::CanLevelUpEquip(EquipPart::Weapon); }},
    {107, [] { return HintConditions::CanLevelUpEquip(EquipPart::Ring); }},
    {108, [] { return HintConditions::CanLevelUpEquip(EquipPart::Bracelet); }},
    {109, [] { return HintConditions::CanLevelUpEquip(EquipPart::Cap); }},
    {110, [] { return HintConditions::CanLevelUpEquip(EquipPart::Clothes); }},
    {111, [] { return HintConditions::CanLevelUpEquip(EquipPart::Shoe); }},
    {112, HintConditions::HasBetterEquip},
    {113, HintConditions::IsAnyEquipAdvance},
    {114, [] { return TaskService::Instance().CheckRedTip(); }},
    {115, HasAnyActivity},
    {116, [] { return false; }}, // the saving pot never calls
    {117, [] { return RightActivity::Instance().HasAnyPayPlanComplete(); }},
    {118, [] { return RightActivity::Instance().HaveHint_GradeChapterAward(); }},
    {119, [] { return RightActivity::Instance().HaveHint_GradeLevelAward(); }},
    {120, HintConditions::HasAnyCharpterBox},
    {121, HasNewMailOrAttachments},
    {122, HintConditions::HasLargerOneHourOfflineRevenue},
    {123, HintConditions::HasTalentLearn},
    {124, HintConditions::HasFreeQuickRevenue},
    {125, HintConditions::HasFreeShopGold},
    {126, [] { return GiftServices::Instance().HasFreeAdGift(GiftPeriod::Day); }},
    {127, [] { return GiftServices::Instance().HasFreeAdGift(GiftPeriod::Week); }},
    {128, [] { return GiftServices::Instance().HasFreeAdGift(GiftPeriod::Month); }},
    {129, [] { return ActivityServices::Instance().HasAnyActivityJoin(); }},
    {130, [] { return Player().GetRankGradeAwardState(); }},
    {131, [] { return RechargeLoginService::Instance().IsAnyCanAward(); }},
    {132, [] { return TimeOperateGiftServices::Instance().HavePopGiftModel(); }},
    {133, [] { return BattlePassServices::Instance().CanGetAward(); }},
    {134, [] { return RightActivity::Instance().Hint_OptionalGift(); }},
    {135, [] { return CarnivalService::Instance().CheckCarnivalRedTip(); }},
    {136, [] { return FarmService::Instance().HaveCanReapFarm() || FarmService::Instance().HaveCanPlantFarm(); }},
    {137, [] { return PetServices::Instance().HasPetHint(); }},
    {138, [] { return LeftActivity::Instance().HaveHint_SignIn(); }},
    {139, [] { return LeftActivity::Instance().HaveHint_MonthCard(); }},
    {140, [] { return false; }},
    {141, [] { return MiniGameService::Instance().HaveHint(); }},
    {142, [] { return true; }},
    {143, [] { return WishService::Instance().HaveHint(); }},
    {144, CanPlaySlotMachine},
    {145, [] { return WarSoulServices::Instance().IsFuncOpen(); }},
    {146, [] { return SpringFestivalServer::Instance().HaveHint(); }},
};

// A binary search over Conditions, which works only while the ids ascend; a row out of order might
// not be found. The search stops at the first id that isn't smaller, so the id has to be compared
// again: 99 stops at row 100 and gives null, 144 stops at its own row, and 200 runs to the end,
// which must not be read.
const HintRow* FindHintRow(int id) {
    const HintRow* found = std::ranges::lower_bound(Conditions, id, {}, &HintRow::Id);
    return found != std::end(Conditions) && found->Id == id ? found : nullptr;
}
} // namespace

bool HintConditions::Check(int condition) {
    const HintRow* row = FindHintRow(condition);
    // The row is tested first, so an unknown id never reaches the call.
    return row && row->Holds();
}

// Looks the id up without running its condition. For 116, Exists is true although Check is false.
bool HintConditions::Exists(int condition) { return FindHintRow(condition) != nullptr; }

// The index is the chest's place in the list that the shop returns, not its id, and must lie
// within that list.
bool HintConditions::HasBoxGeneralKey(int index) {
    const ShopItemConfig& chest = *ShopServices::Instance().GetSellItems(ShopModelType::BoxGeneral).at(index);
    // A chest without a price for a single opening is measured by its other number: 0 and 10 ask
    // for 10 keys, 1 and 10 for just 1.
    const int keys = chest.PriorityExpendNumber != 0 ? chest.PriorityExpendNumber : chest.PriorityExpendNumberTen;
    return Player().HaveItemNum(chest.PriorityExpendID, keys);
}

// Takes the same index as HasBoxGeneralKey, but the shop is asked about the advert by the chest's
// id.
bool HintConditions::HasBoxGeneralAdTimes(int index) {
    const ShopServices& shop = ShopServices::Instance();
    return shop.HaveAd(shop.GetSellItems(ShopModelType::BoxGeneral).at(index)->Id);
}

bool HintConditions::HasDailyShopAdTimes() {
    const ShopServices& shop = ShopServices::Instance();
    const ShopServices::Goods goods = shop.GetSellItems(ShopModelType::DailyShop);
    // Only the first item of the daily shop counts. The order of the tests matters: front() may
    // not be called on an empty list, and an item that names no advert is ruled out before the
    // shop is asked whether it can be bought.
    return !goods.empty() && !goods.front()->ADName.empty() && shop.CanBuyDailyShopItem(goods.front()->Id);
}

bool HintConditions::HasFreeShopGold() {
    const ShopServices& shop = ShopServices::Instance();
    // Stops at the first gold item that has an advert left; an empty list gives false.
    return std::ranges::any_of(shop.GetSellItems(ShopModelType::Resource_Gold),
                               [&](const ShopItemConfig* good) { return shop.HaveAd(good->Id); });
}

bool HintConditions::CanLevelUpEquip(EquipPart part) {
    const EquipPtr worn = EquipServices::Instance().HaveEquipped(part);
    // An empty slot gives a null piece, which must be caught before it is dereferenced; there is
    // nothing to level up then.
    return worn && EquipServices::CanUpGrade(*worn);
}

bool HintConditions::HasBetterEquip() {
    const EquipServices& gear = EquipServices::Instance();
    // Each piece is compared with what is worn in its own part, so a ring is never measured
    // against a weapon. The worn piece may be null, and IsBetter gets the pointer itself to deal
    // with that. The search ends at the first better piece.
    return std::ranges::any_of(gear.AllEquips, [&](const EquipPtr& equip) {
        return EquipServices::IsBetter(gear.HaveEquipped(equip->Config->Part), *equip);
    });
}

bool HintConditions::IsAnyEquipAdvance() {
    // The refresh comes first so that the answer fits the present equipment and not that of an
    // earlier refresh.
    EquipServices::Instance().ReflushAllCanAdvanceEquipments();
    return EquipServices::Instance().CheckEquipCanAdvance();
}

bool HintConditions::HasAnyCharpterBox() {
    // A value of 0 marks a box that can be claimed; other values don't count, and without any
    // boxes the answer is false.
    return std::ranges::any_of(Player().ChapterBoxData, [](const auto& box) { return box.second == 0; });
}

bool HintConditions::HasLargerOneHourOfflineRevenue() {
    constexpr int hour = 3600;
    // The time is in seconds and must exceed the hour: 3600 gives false, 3601 gives true.
    return Player().GetOffLineRevenueTime(OffLineTargetType::Gou) > hour;
}

bool HintConditions::HasTalentLearn() {
    // One of the two tracks is enough; the advanced one is asked only when the normal one has no
    // hint.
    return TalentServices::HasHint(TalentType::Normal) || TalentServices::HasHint(TalentType::Advanced);
}

// Holds only while the count is exactly 0, so a count of 1 already turns it off.
bool HintConditions::HasFreeQuickRevenue() { return Player().Get_ADCount(SaveADType::OffLineFast) == 0; }

} // namespace Morvell
