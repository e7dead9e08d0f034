// The farm: plots are unlocked, planted, watered and reaped, and grow better with each harvest.

#include "game/config/FarmRules.h"
#include "game/config/SharedSettings.h"
#include "game/config/rows/FarmRows.h"
#include "game/config/rows/SettingRows.h"
#include "game/net/records/FarmRecords.h"
#include "game/net/records/FightRecords.h"
#include "game/net/records/LoginRecords.h"
#include "server/requests/AllRequests.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
struct Farmland {
    static constexpr Kept As{"farm"};
    std::vector<FarmInfo> Plots; ///< those that are unlocked
    template <class F> void Fields(F&& f) { f("plots", Plots); }
};

struct FarmToday {
    static constexpr Kept As{"farm", Kept::Today};
    int Waterings = 0;
    template <class F> void Fields(F&& f) { f("waterings", Waterings); }
};

std::vector<FarmInfo>& Plots(Visit& visit) { return visit.Mine<Farmland>().Plots; }

FarmInfo& OwnPlot(Visit& visit, int fieldId) {
    const auto plot = std::ranges::find(Plots(visit), fieldId, &FarmInfo::fieldId);
    Require(plot != Plots(visit).end(), "the plot is not unlocked");
    return *plot;
}

// These two tests split the sown plots at endTime: with an endTime of 1000, a crop grows at 999
// and is ripe at 1000. A plot with plantId 0 is neither.
bool IsGrowing(const Visit& visit, const FarmInfo& plot) { return plot.plantId != 0 && plot.endTime > visit.Now; }
bool IsRipe(const Visit& visit, const FarmInfo& plot) { return plot.plantId != 0 && plot.endTime <= visit.Now; }
// Fields not named here fall back to their defaults, and a plantId of 0 is what marks the plot as
// empty.
void ClearPlot(FarmInfo& plot) { plot = {.fieldId = plot.fieldId, .level = plot.level, .exp = plot.exp}; }

int WateringsLeft(Visit& visit) {
    // If the daily number drops from 5 to 3 after four waterings, this gives 0 and not -1.
    return std::max(0, SettingNumber(FarmRules::WateringsADay) - visit.Mine<FarmToday>().Waterings);
}

/// These replies have one list for all things.
std::vector<Item2> TotalsInOneList(Visit& visit) {
    OnlyAward_RecvData totals = visit.Totals();
    totals.changeItems.insert(totals.changeItems.end(), totals.changeResources.begin(), totals.changeResources.end());
    return totals.changeItems;
}

/// A plot waits for a chapter or a level: no other kind has a text to show.
bool MayUnlockPlot(const Visit& visit, const FarmConfig& row) {
    const auto type = static_cast<ConditionType>(row.ConditionTypes);
    // The chapter has to be exceeded, the level only reached: an argument of 5 needs chapter 6,
    // while an argument of 10 needs level 10.
    if (type == ConditionType::Chpater) return visit.Me.Chapter > row.ConditionArgs;
    return type == ConditionType::RoleLevel && visit.Me.Level >= row.ConditionArgs;
}

FarmUnlock_RecvData UnlockPlot(Visit& visit, const FarmUnlock_SendData& send) {
    const FarmConfig& row = RowOf<FarmConfig>(send.fieldId);
    Require(std::ranges::count(Plots(visit), row.Id, &FarmInfo::fieldId) == 0, "the plot is unlocked already");
    Require(MayUnlockPlot(visit, row), "the plot is still closed");
    if (row.UnlockType != 0) visit.Pay(Price(row.UnlockUse, '_'));
    Plots(visit).push_back({.fieldId = row.Id, .level = 1});
    return {TotalsInOneList(visit), Plots(visit)};
}

FarmPlant_RecvData PlantOrStop(Visit& visit, const FarmPlant_SendData& send) {
    FarmInfo& plot = OwnPlot(visit, send.fieldId);
    if (send.plantType == FarmPlant_SendData::Stop) {
        Require(IsGrowing(visit, plot), "nothing grows on the plot"); // what has ripened meanwhile is not lost
        ClearPlot(plot);
        return {plot};
    }
    const FarmPlantConfig& row = RowOf<FarmPlantConfig>(plot.level);
    // A time that is not listed gives the index Time.size(), which the last Require refuses. With
    // times 3600 and 7200 and amounts 5 and 12, choosing 7200 gives index 1 and so 12. A time
    // without an amount at its index is refused too.
    const auto choice = static_cast<std::size_t>(std::ranges::find(row.Time, send.time) - row.Time.begin());
    Require(plot.plantId == 0, "the plot is not empty");
    Require(Has(row.ItemId, send.plantId), "the plot cannot grow this");
    Require(choice < std::min(row.Time.size(), row.Amount.size()), "there is no such growing time");
    plot.plantId = send.plantId;
    plot.plantCount = row.Amount[choice];
    // Kept apart from endTime, which waterings bring forward: Harvest reckons experience from the
    // time that was chosen.
    plot.time = send.time;
    plot.startTime = visit.Now;
    plot.endTime = visit.Now + send.time;
    return {plot};
}

void Harvest(Visit& visit, FarmInfo& plot) {
    constexpr int expOfHour = 10;
    visit.Give({plot.plantId, plot.plantCount});
    // Multiplied before dividing, so half an hour gives 5 and not 0.
    plot.exp += plot.time * expOfHour / FarmRules::SecondsOfHour;
    const auto needed = [&] { return RowOf<FarmPlantConfig>(plot.level).Exp; };
    // The need is asked afresh because each level has its own row, and it is subtracted before the
    // level rises. With 130 experience and needs of 50, 60 and 100, the plot rises twice and keeps
    // 20. A need of 0 marks the last level, where experience is dropped.
    for (; needed() > 0 && plot.exp >= needed(); ++plot.level) plot.exp -= needed();
    if (needed() == 0) plot.exp = 0;
    // Comes last, because the lines above still read plantId, plantCount and time.
    ClearPlot(plot);
}

FarmReap_RecvData ReapPlots(Visit& visit, const FarmReap_SendData& send) {
    if (send.harvestTyp == FarmReap_SendData::All) {
        for (FarmInfo& plot : Plots(visit))
            if (IsRipe(visit, plot)) Harvest(visit, plot);
        return {TotalsInOneList(visit), Plots(visit)};
    }
    FarmInfo& plot = OwnPlot(visit, send.fieldId);
    Require(IsRipe(visit, plot), "nothing is ripe on the plot");
    Harvest(visit, plot);
    return {TotalsInOneList(visit), {plot}};
}

void HastenCrops(Visit& visit) {
    const int saved = SettingNumber(FarmRules::WaterHours) * FarmRules::SecondsOfHour;
    // Only endTime moves. If WaterHours is 2, a crop with 3000 seconds left ends 4200 seconds in
    // the past and is ripe at once.
    for (FarmInfo& plot : Plots(visit))
        if (IsGrowing(visit, plot)) plot.endTime -= saved;
}

FarmWater_RecvData WaterPlots(Visit& visit, const FarmWater_SendData&) {
    Require(WateringsLeft(visit) > 0, "no more waterings today");
    // Checked before paying, so no gems are spent when there is nothing to hasten.
    Require(std::ranges::any_of(Plots(visit), [&](const FarmInfo& plot) { return IsGrowing(visit, plot); }),
            "nothing grows");
    const std::vector<int> prices = Numbers(RowOf<Dictconfig>(FarmRules::WaterPrices).value, '|');
    Require(!prices.empty(), "a watering has no price");
    int& done = visit.Mine<FarmToday>().Waterings;
    // The price goes by the waterings done before this one, and the last price repeats: 10|20|50
    // asks 10, 20, 50 and 50 again. An empty list has to be refused above, as size() - 1 would
    // wrap around.
    visit.Pay({static_cast<int>(GoodsId::Gem), prices[std::min<std::size_t>(done, prices.size() - 1)]});
    ++done;
    HastenCrops(visit);
    return {visit.Resources(), Plots(visit), WateringsLeft(visit)};
}

FarmWaterTest_RecvData WaterForDevelopers(Visit& visit, const FarmWater_SendData&) {
    if (!visit.Settings.HasTestRequests) throw Refusal(Code::UnknownRequest, "no such request");
    // Neither paid for nor counted in Waterings.
    HastenCrops(visit);
    return {Plots(visit)};
}

/// What was sown while the clock was ahead goes on growing from now.
void MendSowingTimes(Visit& visit) {
    for (FarmInfo& plot : Plots(visit)) {
        // A start of 1500 and an end of 5100 with the clock at 1000 become 1000 and 4600, so the
        // growing time stays whole. A start that is not in the future gives 0 and changes nothing.
        const std::int64_t ahead = std::max<std::int64_t>(0, plot.startTime - visit.Now);
        plot.startTime -= ahead;
        plot.endTime -= ahead;
    }
}
} // namespace

void AddFarmRequests(Requests& requests) {
    requests.Add("unlockField", UnlockPlot);
    requests.Add("plant", PlantOrStop);
    requests.Add("handle", ReapPlots);
    requests.Add("watering", WaterPlots);
    requests.Add("addTime", WaterForDevelopers);
    requests.On.Login.Add([](Visit& visit, Login_RecvData& reply) {
        // Must run before the list is copied into the reply.
        MendSowingTimes(visit);
        reply.petFieldList = Plots(visit);
    });
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.leftWateringCount = WateringsLeft(visit); });
    requests.On.FightEnded.Add(
        [](Visit& visit, const FightEnd&, EndFight_RecvData& reply) { reply.petFieldList = Plots(visit); });
}

} // namespace Morvell::Server
