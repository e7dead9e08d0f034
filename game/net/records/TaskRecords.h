#pragma once
// Tasks: what the game has counted, and the awards.

#include "game/net/records/EventRecords.h"
#include "game/net/records/ItemRecords.h"

#include <vector>

namespace Morvell::ServerHelper {

struct Task_SendData : Account_SendData {
    std::vector<Task_WebData> tasks;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("tasks", tasks); }
};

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

} // namespace Morvell::ServerHelper
