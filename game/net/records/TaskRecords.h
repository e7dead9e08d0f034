/*
 * Records for reporting task progress, claiming task awards and buying in the carnival. Requests
 * build on Account_SendData and replies on OnlyAward_RecvData. Each Fields calls the base's Fields
 * itself, because nothing else would show the inherited members to the visitor. A member added to
 * a record but not to its Fields is never visited.
 */
#pragma once
// Tasks: what the game has counted, and the awards; the carnival's shop and gifts.

#include "game/net/records/EventRecords.h"
#include "game/net/records/ItemRecords.h"

#include <vector>

namespace Morvell::ServerHelper {

struct Task_SendData : Account_SendData {
    std::vector<Task_WebData> tasks;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("tasks", tasks); }
};

// Differs from Task_SendData in both the element type and the key, so the two can't stand in for
// each other.
struct Task_SendInfo : Account_SendData {
    std::vector<Task_WebInfo> taskCollects;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("taskCollects", taskCollects); }
};

struct TaskAward_SendData : Account_SendData {
    int taskConfigId = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("taskConfigId", taskConfigId); }
};

struct TaskAward_RecvData : OnlyAward_RecvData {
    int taskConfigId = 0;
    int level = 0;
    template <class F> void Fields(F&& f) {
        OnlyAward_RecvData::Fields(f), f("taskConfigId", taskConfigId), f("level", level);
    }
};

// Like TaskAward_RecvData it echoes the task, but in place of a level it brings a list of task
// ids.
struct CarnivalTaskAward_RecvData : OnlyAward_RecvData {
    int taskConfigId = 0;
    std::vector<int> carnivalReceiveTaskId;
    template <class F> void Fields(F&& f) {
        OnlyAward_RecvData::Fields(f), f("taskConfigId", taskConfigId),
            f("carnivalReceiveTaskId", carnivalReceiveTaskId);
    }
};

/// A purchase in the carnival's shop.
struct RechargeItem_SendData : Account_SendData {
    int configId = 0;
    int carnivalId = 0;
    int count = 0;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("configId", configId), f("carnivalId", carnivalId), f("count", count);
    }
};

// Brings shop rows as a list, where GiftItem_RecvData reports one gift and its count.
struct RechargeItem_RecvData : OnlyAward_RecvData {
    std::vector<CarnivalShopData> shopItems;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("shopItems", shopItems); }
};

/// A paid gift of the carnival.
struct GiftItem_SendData : Account_SendData {
    // Stays empty unless the sender sets it; nothing in the record fills it in.
    std::string buyToken;
    int popGiftId = 0;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("buyToken", buyToken), f("popGiftId", popGiftId);
    }
};

struct GiftItem_RecvData : OnlyAward_RecvData {
    int popGiftId = 0;
    int leftCount = 0;
    template <class F> void Fields(F&& f) {
        OnlyAward_RecvData::Fields(f), f("popGiftId", popGiftId), f("leftCount", leftCount);
    }
};

} // namespace Morvell::ServerHelper
