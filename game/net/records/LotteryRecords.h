#pragma once
// The slot machine and the wishing well.

#include "game/net/records/ItemRecords.h"

#include <vector>

namespace Morvell {

/// How many lucky coins came from where in this event.
struct SlotCoinHistory {
    int fightCoin = 0;
    int boxCoin = 0;
    int payCoin = 0;
    template <class F> void Fields(F&& f) { f("fightCoin", fightCoin), f("boxCoin", boxCoin), f("payCoin", payCoin); }
};

} // namespace Morvell

namespace Morvell::ServerHelper {

struct raffle_SendData : RoleFirst_SendData {
    int count = 0;
    template <class F> void Fields(F&& f) { RoleFirst_SendData::Fields(f), f("count", count); }
};

/// `raffleIds` are rows of RafflePoolConfig, `raffleInfoList` their things.
struct raffle_RecvData : OnlyAward_RecvData {
    int raffleCount = 0;
    std::vector<int> raffleIds;
    std::vector<Item3> raffleInfoList;
    template <class F> void Fields(F&& f) {
        OnlyAward_RecvData::Fields(f), f("raffleCount", raffleCount), f("raffleIds", raffleIds),
            f("raffleInfoList", raffleInfoList);
    }
};

/// `selectIndex` counts from 1.
struct raffleAward_SendData : RoleFirst_SendData {
    int configId = 0;
    int selectIndex = 0;
    template <class F> void Fields(F&& f) {
        RoleFirst_SendData::Fields(f), f("configId", configId), f("selectIndex", selectIndex);
    }
};

struct raffleAward_RecvData : OnlyAward_RecvData {
    int configId = 0;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("configId", configId); }
};

using getRaffleInfo_SendData = RoleFirst_SendData;

/// With the total of the coins: the replies to some purchases have no place for those that they brought.
struct getRaffleInfo_RecvData : SlotCoinHistory {
    std::vector<Item2> changeItems;
    template <class F> void Fields(F&& f) { SlotCoinHistory::Fields(f), f("changeItems", changeItems); }
};

using add_SendData = RoleFirst_SendData;

struct add_RecvData {
    int raffleCount = 0;
    template <class F> void Fields(F&& f) { f("raffleCount", raffleCount); }
};

/// `index` is the player's own choice of this level, from 0.
struct wish_SendData : RoleFirst_SendData {
    int index = 0;
    template <class F> void Fields(F&& f) { RoleFirst_SendData::Fields(f), f("index", index); }
};

/// `wishId` is a row of WishPoolConfig.
struct wish_RecvData : OnlyAward_RecvData {
    int wishId = 0;
    int wishLevel = 0;
    ItemData_Web awardItem;
    template <class F> void Fields(F&& f) {
        f("wishId", wishId), f("wishLevel", wishLevel), f("awardItem", awardItem), OnlyAward_RecvData::Fields(f);
    }
};

struct WishTask_SendData : Account_SendData {
    int configId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("configId", configId); }
};

using WishTask_RecvData = OnlyAward_RecvData;

} // namespace Morvell::ServerHelper
