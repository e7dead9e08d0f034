#pragma once
// The slot machine's event: lucky coins buy draws, and enough draws bring further rewards.

#include "game/app/framework/Singleton.h"
#include "game/app/items/ItemData.h"
#include "game/net/records/LotteryRecords.h"

#include <cstdint>
#include <functional>
#include <vector>

namespace Morvell {

struct RaffleConfig;
struct RaffleInfoData;

/// A reward for enough draws.
struct RaffleInfo {
    static constexpr int NoChoice = -1;
    const RaffleConfig* Config = nullptr;
    int SelectIndex = NoChoice;      ///< from 1
    int State = 0;                   ///< 1: claimed
    std::vector<ItemData> ItemDatas; ///< the options; once it is claimed, only what it gave
};

class SlotMachineServices : public Singleton<SlotMachineServices> {
public:
    SlotMachineServices();

    int RaffleCount = 0;
    std::vector<RaffleInfo> RaffleInfos; ///< by rising count of draws
    SlotCoinHistory History;
    // The last draw.
    std::vector<int> CurSoltsConfigId;
    std::vector<ItemData> SlotResult;

    void InitData();
    /// At a login: whatever was known belongs to another time or account.
    void ResetEvent(const RaffleInfoData& data);
    /// At a change of day: an event that still runs stays as it is.
    void InitSlotMachineData(const RaffleInfoData& data);
    void ClearData();
    void RaffleSlotData(int count, std::vector<int> raffleIds, std::vector<ItemData> itemDatas);
    void ChangeRaffleInfos(int configId, int selectIndex);
    void SetHistory(const SlotCoinHistory& history);
    /// Coins may have been gained: the server is asked anew before the machine is shown.
    void SetSlotInfoChanged() { ChangedSlotInfo = true; }

    int ConsumeItem() const { return _consumeItem; }
    int ConsumeCoin() const { return _consumeCoin; } ///< for one draw
    bool HaveConsumeItem(int count) const;
    int CanGetAwardIndex() const; ///< the last task that is reached; -1: none
    bool CanGetAward(int index) const { return CanGetAwardIndex() >= index; }
    std::int64_t GetCloseTime() const; ///< seconds from now
    bool IsSlotMachineOpen() const { return GetCloseTime() > 0; }
    bool IsSlotMachineUnLock() const; ///< the player's level is high enough
    void ShowToast() const;           ///< says which level it needs

    /// Opens the machine, after `complete`.
    void TryGetRaffleInfo(std::function<void()> complete = {});
    static void ShowSlotMachinePanel();

private:
    std::int64_t CloseTime = 0;
    bool ChangedSlotInfo = true;
    int _consumeItem = 0, _consumeCoin = 0;
};

} // namespace Morvell
