/*
 * Sends the farm's requests and writes each reply into FarmService before the caller's callback
 * runs. Replies that carry the list of plots go to InitFarmData, while a change to one plot goes
 * through TakePlot. Goods are booked with ChangeProps, for the harvest and the watering by way of
 * ShowFarmGains. No error handler is passed on, so a caller hears of success only.
 */
#include "game/net/requests/FarmRequests.h"

#include "game/creation/farm/FarmService.h"
#include "game/net/Request.h"
#include "game/ui/UIServices.h"

namespace Morvell::ServerHelper {

namespace {
// ChangeProps books the goods and also returns what was gained. The window opens only for a list
// that isn't empty.
void ShowFarmGains(const OnlyAward_RecvData& totals) {
    std::vector<ItemData> gains =
        ChangeProps(totals, {.Reason = MenuReward, .UseRefreshEffect = RefreshUIEffectType::Fei});
    if (!gains.empty()) UIServices::Instance().OpenGetAward(std::move(gains), false);
}

void TakePlot(int farmId, const FarmInfo& info, FarmState state) {
    // A plot that FarmService doesn't know is skipped without a message, and the caller's
    // OnSuccess still runs.
    FarmData* plot = FarmService::Instance().TryGetFarmData(farmId);
    if (!plot) return;
    plot->FarmInfo = info;
    plot->SetState(state);
}
} // namespace

void UnlockFarm(int farmId, Action OnSuccess) {
    const auto take = [=](const FarmUnlock_RecvData& reply) {
        ChangeProps({{}, reply.changeItems, {}}, {.Reason = {Reason::BuyProp, ChangeScene::MainMenu}});
        FarmService::Instance().InitFarmData(reply.petFieldList);
        Run(OnSuccess);
    };
    Request<FarmUnlock_RecvData>("unlockField", FarmUnlock_SendData{.fieldId = farmId}, take);
}

void PlantFarm(int farmId, int pType, int itemID, int growTime, Action OnSuccess) {
    const FarmPlant_SendData data{.fieldId = farmId, .plantType = pType, .time = growTime, .plantId = itemID};
    Request<FarmPlant_RecvData>("plant", data, [=](const FarmPlant_RecvData& reply) {
        // The state follows from what was asked, not from the reply: Stop leaves the plot Empty,
        // and another pType makes it Growing.
        TakePlot(farmId, reply.petField, pType == FarmPlant_SendData::Stop ? FarmState::Empty : FarmState::Growing);
        Run(OnSuccess);
    });
}

void ReapFarm(int farmId, int reapType, Action OnSuccess) {
    const auto take = [=](const FarmReap_RecvData& reply) {
        ShowFarmGains({{}, reply.changeItems, {}});
        // A harvest of all plots hands over the whole list. For a single one just the first entry
        // counts, and it is filed under the farmId that was asked for; an empty list leaves the
        // plot as it was.
        if (reapType == FarmReap_SendData::All)
            FarmService::Instance().InitFarmData(reply.petFieldList);
        else if (!reply.petFieldList.empty())
            TakePlot(farmId, reply.petFieldList.front(), FarmState::Empty);
        Run(OnSuccess);
    };
    Request<FarmReap_RecvData>("handle", FarmReap_SendData{.fieldId = farmId, .harvestTyp = reapType}, take);
}

void WaterFarm(Action OnSuccess) {
    Request<FarmWater_RecvData>("watering", FarmWater_SendData(), [=](const FarmWater_RecvData& reply) {
        ShowFarmGains({reply.changeResources, {}, {}});
        FarmService& farm = FarmService::Instance();
        farm.InitFarmData(reply.petFieldList);
        farm.LeftWaterCount = reply.leftWateringCount;
        // The waterings left come from the server, but those done are counted here, one for each
        // reply.
        ++farm.CurYetWaterCount;
        Run(OnSuccess);
    });
}

void WaterFarmTest(Action OnSuccess) {
    Request<FarmWaterTest_RecvData>("addTime", FarmWater_SendData(), [=](const FarmWaterTest_RecvData& reply) {
        FarmService::Instance().InitFarmData(reply.petFieldList);
        Run(OnSuccess);
    });
}

} // namespace Morvell::ServerHelper
