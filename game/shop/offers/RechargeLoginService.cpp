/*
 * Tracks which daily rewards of each paying tier are received, claimable or still ahead. InitData
 * builds the tiers from the config table and must come first, since the refreshes only write into
 * tiers that exist. Whether a tier is reached is not stored but worked out from the totals at each
 * call, so a new total takes effect at once. The questions about the button and the rewards are
 * answered from these two sources.
 */
#include "game/shop/offers/RechargeLoginService.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/OfferRows.h"
#include "game/net/records/TrackRecords.h"
#include "game/screens/functions/FunctionServices.h"

#include <algorithm>

namespace Morvell {

bool RechargeData::IsActive() const {
    return HasPaid(RechargeLoginService::Instance().GetPayCount(),
                   LanguageHelper::IsCN() ? Config->Price_CN : Config->Price);
}

bool RechargeData::CanAward() const {
    return IsActive() && std::ranges::count(AwardState, ServerHelper::DayClaimable) > 0;
}

// Received, received, claimable gives 2; received, received, ahead gives 1; with all days ahead
// there is no value.
std::optional<int> RechargeData::DayToShow() const {
    std::optional<int> received;
    for (int day = 0; day < std::ssize(AwardState); ++day) {
        if (AwardState[day] == ServerHelper::DayClaimable) return day;
        if (AwardState[day] == ServerHelper::DayReceived) received = day;
    }
    return received;
}

void RechargeLoginService::InitData(const RechargeLogin& data) {
    RechargeLoginDatas.clear();
    // Each tier gets one state per reward of its row, all ahead until the server's states are
    // copied over them.
    for (const RechargeLoginConfig* row : ConfigService::GetAll<RechargeLoginConfig>())
        RechargeLoginDatas.push_back({row, std::vector<int>(row->AwardId.size(), ServerHelper::DayAhead)});
    RefreshData(data.totalPayCn, data.totalPayUs, data.rechargeInfo);
}

void RechargeLoginService::RefreshData(float cn, float us, const std::vector<RechargeInfo>& infos) {
    totalPayCn = cn;
    totalPayUs = us;
    RefreshInfos(infos);
}

void RechargeLoginService::RefreshInfos(const std::vector<RechargeInfo>& infos) {
    // Ids without a tier are ignored. The copy stops at the shorter list, so AwardState keeps one
    // entry per reward: three states sent for a tier of seven change the first three only.
    for (const RechargeInfo& info : infos)
        for (RechargeData& tier : RechargeLoginDatas)
            if (tier.Config->Id == info.id)
                std::copy_n(info.awardState.begin(), std::min(info.awardState.size(), tier.AwardState.size()),
                            tier.AwardState.begin());
}

float RechargeLoginService::GetPayCount() const { return LanguageHelper::IsCN() ? totalPayCn : totalPayUs; }

bool RechargeLoginService::IsAllAward() const {
    // Without tiers this is true, and Available is then false.
    return std::ranges::all_of(RechargeLoginDatas, [](const RechargeData& tier) {
        return std::ranges::count(tier.AwardState, ServerHelper::DayReceived) == std::ssize(tier.AwardState);
    });
}

bool RechargeLoginService::IsAnyCanAward() const {
    return std::ranges::any_of(RechargeLoginDatas, &RechargeData::CanAward);
}

bool RechargeLoginService::Available() const {
    constexpr int function = 17;
    return FunctionServices::Instance().IsFunctionOpen(function) && !IsAllAward();
}

bool RechargeLoginService::HasAnythingToday() const {
    // This is false only when all is received, the function is closed, or every tier is reached
    // and none has a day to claim.
    return Available() && std::ranges::any_of(RechargeLoginDatas, [](const RechargeData& tier) {
               return tier.CanAward() || !tier.IsActive();
           });
}

} // namespace Morvell
