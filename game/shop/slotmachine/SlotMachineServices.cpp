/*
 * Holds the client's state of the slot machine event: its end, the draws made, the reward tasks
 * and the last draw. Server data enters through ResetEvent or InitSlotMachineData; RaffleSlotData
 * and ChangeRaffleInfos then update it. TryGetRaffleInfo opens the window and asks the server
 * first while ChangedSlotInfo is set, a flag that SetHistory clears. InitData has to read the
 * price before coins are checked or used, as it is zero until then.
 */
#include "game/shop/slotmachine/SlotMachineServices.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/items/ItemServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/Lotteries.h"
#include "game/config/rows/LotteryRows.h"
#include "game/config/rows/SettingRows.h"
#include "game/net/records/EventRecords.h"
#include "game/net/requests/LotteryRequests.h"
#include "game/resources/DownLoadEntity.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
// Choices count from 1, so a selectIndex of 2 keeps ItemDatas[1] alone. A value outside the
// options, such as NoChoice, leaves the task as it was. SelectIndex keeps the original number and
// no longer indexes the shortened list.
void KeepOnlyChoice(RaffleInfo& task, int selectIndex) {
    if (selectIndex < 1 || selectIndex > std::ssize(task.ItemDatas)) return;
    task.SelectIndex = selectIndex;
    task.ItemDatas = {task.ItemDatas[selectIndex - 1]};
}
} // namespace

SlotMachineServices::SlotMachineServices() = default;

void SlotMachineServices::InitData() {
    const Dictconfig* setting = ConfigService::Get<Dictconfig>(SlotMachineRules::PriceSetting);
    if (!setting) return;
    const ItemData price = ItemServices::Instance().ParseConsume(setting->value, ',');
    _consumeItem = price.Id;
    _consumeCoin = price.Num;
}

void SlotMachineServices::ResetEvent(const RaffleInfoData& data) {
    // Sets CloseTime to 0, so that the check for a running event in InitSlotMachineData lets the
    // new data in.
    ClearData();
    InitSlotMachineData(data);
}

void SlotMachineServices::InitSlotMachineData(const RaffleInfoData& data) {
    if (data.endTime < 1 || IsSlotMachineOpen()) return;
    CloseTime = data.endTime;
    RaffleCount = data.raffleCount;
    // The coin history is not part of this data, so the next opening has to ask for it.
    ChangedSlotInfo = true;
    RaffleInfos.clear();
    for (const RaffleInfo_Web& info : data.raffleInfoList) {
        RaffleInfo task{.Config = ConfigService::Get<RaffleConfig>(info.configId),
                        .State = info.state,
                        .ItemDatas = {info.itemList.begin(), info.itemList.end()}};
        KeepOnlyChoice(task, info.selectIndex);
        // A task without a config row is dropped, which lets the other methods read Config without
        // a null check.
        if (task.Config) RaffleInfos.push_back(std::move(task));
    }
}

void SlotMachineServices::ClearData() {
    CloseTime = 0;
    CurSoltsConfigId.clear();
    SlotResult.clear();
    RaffleInfos.clear();
}

// Draws and coins are brought up to date together: 10 draws at 2 coins each add 10 to RaffleCount
// and use 20 coins.
void SlotMachineServices::RaffleSlotData(int count, std::vector<int> raffleIds, std::vector<ItemData> itemDatas) {
    RaffleCount += count;
    Player().UseItem(_consumeItem, count * _consumeCoin);
    CurSoltsConfigId = std::move(raffleIds);
    SlotResult = std::move(itemDatas);
}

void SlotMachineServices::ChangeRaffleInfos(int configId, int selectIndex) {
    for (RaffleInfo& task : RaffleInfos)
        if (task.Config->Id == configId) {
            KeepOnlyChoice(task, selectIndex);
            task.State = 1;
        }
}

void SlotMachineServices::SetHistory(const SlotCoinHistory& history) {
    History = history;
    ChangedSlotInfo = false;
}

bool SlotMachineServices::HaveConsumeItem(int count) const {
    return Player().HaveItemNum(_consumeItem, count * _consumeCoin);
}

// Finds the first task not yet reached and steps back by one, which relies on the rising order.
// With tasks at 10, 30 and 50 draws and 35 made, that is index 2, so the result is 1. When all are
// reached it is the last index, and an empty list gives -1.
int SlotMachineServices::CanGetAwardIndex() const {
    const auto next = std::ranges::find_if(
        RaffleInfos, [this](const RaffleInfo& task) { return RaffleCount < task.Config->RaffleTime; });
    return static_cast<int>(next - RaffleInfos.begin()) - 1;
}

std::int64_t SlotMachineServices::GetCloseTime() const {
    return std::max<std::int64_t>(0, CloseTime - TimeHelper::ClientNowSeconds());
}

bool SlotMachineServices::IsSlotMachineUnLock() const { return Player().PlayerLevel >= SlotMachineRules::OpenLevel; }

void SlotMachineServices::ShowToast() const {
    constexpr int opensAtLevel = 302414;
    UIServices::Instance().ShowToast(LanguageHelper::GetLanguageFormat(opensAtLevel, {SlotMachineRules::OpenLevel}));
}

void SlotMachineServices::TryGetRaffleInfo(std::function<void()> complete) {
    // Owns `complete`, because the server's answer may come after this call has returned.
    const auto open = [complete = std::move(complete)] {
        if (complete) complete();
        ShowSlotMachinePanel();
    };
    if (ChangedSlotInfo)
        ServerHelper::getRaffleInfo(open);
    else
        open();
}

void SlotMachineServices::ShowSlotMachinePanel() {
    DownLoadEntity::Create({LoadAssetTypes::SlotMachineUiAsset})
        .SetCompleteOpenUI(UiEnum::Panel_SlotMachine, UiLayer::GuideSpecial, UiPackageEnum::SlotMachine)
        .Send();
}

} // namespace Morvell
