#pragma once
// The farm as the server has told it: its plots, and the day's waterings. A plot's state is taken from the clock when
// the plot arrives and when the farm's window shows it.

#include "engine/base/Signal.h"
#include "game/Engine.h"
#include "game/app/framework/Singleton.h"
#include "game/net/records/EventRecords.h"

#include <string>
#include <vector>

namespace Morvell {

struct FarmConfig;

/// Also the pages of a plot's widget.
enum class FarmState { Locked, Unlockable, Empty, Growing, Ripe };

struct FarmData {
    FarmData() = default;
    explicit FarmData(const Morvell::FarmInfo& info) : FarmInfo(info) { UpdateState(); }

    FarmState State = FarmState::Locked;
    bool Visible = false;
    Morvell::FarmInfo FarmInfo;

    int Id() const { return FarmInfo.fieldId; }
    void UpdateState();
    void SetState(FarmState state) { State = state; }
    const FarmConfig* GetFarmConfig() const; ///< none when the table lacks it
    std::int64_t GetLeftSeconds() const;
};

class FarmService : public Singleton<FarmService> {
public:
    FarmService();

    /// The server's plots, then the table's others. Most replies make them anew: keep a plot's id, not the plot.
    std::vector<FarmData> FarmLst;
    int LeftWaterCount = 0, CurYetWaterCount = 0, MaxWaterCount = 0;
    std::vector<std::string> WaterCostCountLst;
    std::string WaterReduceHour;
    Signal<> OnUpdate; ///< each frame

    void InitFarmData(const std::vector<FarmInfo>& farmInfos);
    /// None, logged, for an unknown id.
    FarmData* TryGetFarmData(int farmId);
    /// Takes all states from the clock, and shows the first plot that can be bought.
    void UpdateFarmData();
    void ChangeFarmState(int farmId, FarmState state);
    static bool ChekFarmOpen(int farmId);
    static std::string GetFarmOpenDesText(int farmId);

    void InitWaterData(int leftCount);
    int GetWaterConsst(); ///< gems for the next watering
    int WaterCostCount() { return GetWaterConsst(); }

    bool HaveCanReapFarm() const { return FirstIn(FarmState::Ripe) != nullptr; }
    bool HaveCanPlantFarm() const { return FirstIn(FarmState::Empty) != nullptr; }
    bool HaveCanWaterFarm() const { return LeftWaterCount > 0 && FirstIn(FarmState::Growing); }
    int GetFirstRipeCropID() const; ///< a row of ItemConfig, also when nothing is ripe

    void Update() { OnUpdate(); }
    template <auto Method, class Owner> void AddUpdate(Owner* owner) { OnUpdate.Add<Method>(owner); }
    template <auto Method, class Owner> void RemoveUpdate(Owner* owner) { OnUpdate.Remove<Method>(owner); }

private:
    const FarmData* FirstIn(FarmState state) const;
};

} // namespace Morvell
