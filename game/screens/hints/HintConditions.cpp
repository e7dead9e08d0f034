#include "game/screens/hints/HintConditions.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/TalentRows.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
struct Condition {
    int Id;
    const char* Name; ///< what holds, or the question to the service that will answer
    bool (*Holds)() = nullptr;
    UiEnum Window = UiEnum::Count; ///< where the player puts the dot out: without this window it is never lit
};

/// Sorted by id.
const Condition Conditions[] = {
    {100, "HasBoxGeneralKey(2)"},
    {101, "HasDailyShopAdTimes"},
    {102, "HasBoxGeneralAdTimes(0)"},
    {103, "HasBoxGeneralKey(0)"},
    {104, "HasBoxGeneralAdTimes(1)"},
    {105, "HasBoxGeneralKey(1)"},
    {106, "CanLevelUpEquip(Weapon)"},
    {107, "CanLevelUpEquip(Ring)"},
    {108, "CanLevelUpEquip(Bracelet)"},
    {109, "CanLevelUpEquip(Cap)"},
    {110, "CanLevelUpEquip(Clothes)"},
    {111, "CanLevelUpEquip(Shoe)"},
    {112, "HasBetterEquip"},
    {113, "IsAnyEquipAdvance"},
    {114, "HasAnyTaskReward"},
    {115, "HasAnyActivity"},
    {116, "HasMoneyPotHint: never"},
    {117, "HasLevelGift"},
    {118, "HasChapterGift"},
    {119, "RightActivity::HaveHint_GradeLevelAward"},
    {120, "HasAnyCharpterBox", HintConditions::HasAnyCharpterBox},
    {121, "HasNewMailOrAttachments"},
    {122, "HasLargerOneHourOfflineRevenue", HintConditions::HasLargerOneHourOfflineRevenue, UiEnum::Panel_OffLine},
    {123, "HasTalentLearn", HintConditions::HasTalentLearn, UiEnum::Panel_Talent},
    {124, "HasFreeQuickRevenue", HintConditions::HasFreeQuickRevenue, UiEnum::Panel_OffLineFastGet},
    {125, "HasFreeShopGold"},
    {126, "HasFreeAdGift(0)"},
    {127, "HasFreeAdGift(1)"},
    {128, "HasFreeAdGift(2)"},
    {129, "HasAnyActivityJoin"},
    {130, "GetRankGradeAwardState", [] { return Player().GetRankGradeAwardState(); }, UiEnum::Panel_RankGrade},
    {131, "RechargeLoginService::IsAnyCanAward"},
    {132, "TimeOperateGiftServices::HavePopGiftModel"},
    {133, "BattlePassServices::CanGetAward"},
    {134, "RightActivity::Hint_OptionalGift"},
    {135, "HasCarnivalTaskReward"},
    {136, "HasFarmlandHint"},
    {137, "HasPetHint"},
    {138, "LeftActivity::HaveHint_SignIn"},
    {139, "LeftActivity::HaveHint_MonthCard"},
    {140, "never"},
    {141, "MiniGameService::HaveHint"},
    {142, "always", [] { return true; }},
    {143, "WishService::HaveHint"},
    {144, "SlotMachineServices::IsSlotMachineOpen and IsSlotMachineUnLock"},
    {145, "WarSoulServices::IsFuncOpen"},
    {146, "SpringFestivalServer::HaveHint"},
};

bool CanLearn(int talentId) {
    const TalentConfig* talent = ConfigService::Get<TalentConfig>(talentId);
    return talent && Player().PlayerLevel >= talent->NeedLv && Player().HaveItemNum(talent->ItemId, talent->Comsume);
}
} // namespace

bool HintConditions::Check(int condition) {
    const auto* found = std::ranges::lower_bound(Conditions, condition, {}, &Condition::Id);
    if (found == std::end(Conditions) || found->Id != condition || !found->Holds) return false;
    return (found->Window == UiEnum::Count || UIServices::HasClass(found->Window)) && found->Holds();
}

bool HintConditions::HasAnyCharpterBox() {
    return std::ranges::any_of(Player().ChapterBoxData, [](const auto& box) { return box.second == 0; });
}

bool HintConditions::HasLargerOneHourOfflineRevenue() {
    constexpr int hour = 3600;
    return Player().GetOffLineRevenueTime(OffLineTargetType::Gou) > hour;
}

bool HintConditions::HasTalentLearn() {
    return CanLearn(Player().NormalTalentIndex + 1) || CanLearn(Player().HighTalentIndex + 1);
}

bool HintConditions::HasFreeQuickRevenue() { return Player().Get_ADCount(SaveADType::OffLineFast) == 0; }

} // namespace Morvell
