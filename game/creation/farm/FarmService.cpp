/*
 * Keeps the list of farm plots and works out what the player sees of them. InitFarmData fills the
 * list, and UpdateFarmData then derives each plot's state from its level, its crop and the clock,
 * and decides which plots are visible. The searches by id or state read that same list. Watering
 * has separate values, which InitWaterData must set before a price is asked for.
 */
#include "game/creation/farm/FarmService.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/app/account/TimeHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/FarmRules.h"
#include "game/config/SharedSettings.h"
#include "game/config/rows/FarmRows.h"
#include "game/screens/functions/Condition.h"

#include <algorithm>

namespace Morvell {

namespace {
Condition ConditionOf(const FarmConfig& row) {
    return {static_cast<ConditionType>(row.ConditionTypes), row.ConditionArgs};
}
} // namespace

// Level 0 means not yet unlocked: the plot's condition then decides between Unlockable and Locked,
// and only UnlockType 0 makes it visible by itself.
void FarmData::UpdateState() {
    if (FarmInfo.level < 1) {
        const FarmConfig* row = GetFarmConfig();
        Visible = row && row->UnlockType == 0;
        State = FarmService::ChekFarmOpen(Id()) ? FarmState::Unlockable : FarmState::Locked;
        return;
    }
    Visible = true;
    if (FarmInfo.plantId == 0)
        State = FarmState::Empty;
    else
        State = GetLeftSeconds() > 0 ? FarmState::Growing : FarmState::Ripe;
}

const FarmConfig* FarmData::GetFarmConfig() const { return ConfigService::Get<FarmConfig>(Id()); }

std::int64_t FarmData::GetLeftSeconds() const {
    const std::int64_t now = TimeHelper::ClientNowSeconds();
    // A passed end gives 0, not a negative number: end 160 at time 130 leaves 30, end 100 leaves
    // 0.
    return std::max(FarmInfo.endTime, now) - now;
}

FarmService::FarmService() = default;

void FarmService::InitFarmData(const std::vector<FarmInfo>& farmInfos) {
    FarmLst.clear();
    const auto add = [this](const FarmInfo& info) {
        // The first entry for an id wins. The given plots are added before the table rows, so a
        // row only fills in a plot that was not given.
        if (std::ranges::count(FarmLst, info.fieldId, &FarmData::Id) == 0) FarmLst.emplace_back(info);
    };
    for (const FarmInfo& info : farmInfos) add(info);
    for (const FarmConfig* row : ConfigService::GetAll<FarmConfig>()) add({.fieldId = row->Id});
}

// The pointer leads into FarmLst and becomes invalid when InitFarmData clears the list.
FarmData* FarmService::TryGetFarmData(int farmId) {
    const auto found = std::ranges::find(FarmLst, farmId, &FarmData::Id);
    if (found != FarmLst.end()) return &*found;
    LogError("没有找到该农田：{}", farmId);
    return nullptr;
}

// Of the hidden plots that have a row, the one with the lowest id is shown too: with 4 and 5
// hidden, 4 appears. UpdateState resets Visible for locked plots, so the choice is made afresh on
// each call.
void FarmService::UpdateFarmData() {
    FarmData* next = nullptr;
    for (FarmData& plot : FarmLst) {
        plot.UpdateState();
        if (!plot.Visible && plot.GetFarmConfig() && (!next || plot.Id() < next->Id())) next = &plot;
    }
    if (next) next->Visible = true;
}

void FarmService::ChangeFarmState(int farmId, FarmState state) {
    if (FarmData* plot = TryGetFarmData(farmId)) plot->SetState(state);
}

bool FarmService::ChekFarmOpen(int farmId) {
    const FarmConfig* row = ConfigService::Get<FarmConfig>(farmId);
    return row && ConditionOf(*row).Check();
}

std::string FarmService::GetFarmOpenDesText(int farmId) {
    const FarmConfig* row = ConfigService::Get<FarmConfig>(farmId);
    return row ? ConditionOf(*row).GetDescribeText() : "";
}

void FarmService::InitWaterData(int leftCount) {
    LeftWaterCount = leftCount;
    WaterReduceHour = SettingText(FarmRules::WaterHours);
    MaxWaterCount = SettingNumber(FarmRules::WateringsADay);
    WaterCostCountLst = SplitText(SettingText(FarmRules::WaterPrices), '|');
    // With 5 waterings a day and 3 left, 2 are used. The inner max keeps the upper bound from
    // falling below 0, which std::clamp does not allow.
    CurYetWaterCount = MaxWaterCount - std::clamp(LeftWaterCount, 0, std::max(MaxWaterCount, 0));
}

// Past the end of the price list the last price holds: with "10|20|30" and 5 used, the index
// becomes 2 and the price 30. The limited index is written back to CurYetWaterCount.
int FarmService::GetWaterConsst() {
    if (WaterCostCountLst.empty()) return 0;
    CurYetWaterCount = std::clamp(CurYetWaterCount, 0, static_cast<int>(WaterCostCountLst.size()) - 1);
    return static_cast<int>(ToInteger(WaterCostCountLst[CurYetWaterCount]).value_or(0));
}

int FarmService::GetFirstRipeCropID() const {
    constexpr int turnip = 2076;
    const FarmData* ripe = FirstIn(FarmState::Ripe);
    // With no ripe plot the turnip's id is returned, so callers cannot take the result as proof of
    // a ripe crop.
    return ripe ? ripe->FarmInfo.plantId : turnip;
}

const FarmData* FarmService::FirstIn(FarmState state) const {
    const auto found = std::ranges::find(FarmLst, state, &FarmData::State);
    return found == FarmLst.end() ? nullptr : &*found;
}

} // namespace Morvell
