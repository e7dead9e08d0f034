#pragma once
// Tasks and the carnival.

#include "game/net/ServerHelper.h"
#include "game/net/records/TaskRecords.h"

namespace Morvell {
class TaskData;
}

namespace Morvell::ServerHelper {

void updateTaskState(std::vector<Task_WebData> taskDatas, OnError onError);
void UploadMianTaskCollect(std::vector<Task_WebInfo> tasksInfo, OnError onError);
void UploadCarnivalTaskCollect(std::vector<Task_WebInfo> tasksInfo, OnError onError);

using OnTask = std::function<void(TaskData&)>;
void taskAward(const TaskData& taskData, OnTask onTaskWawrd);
void carnivalTask(const TaskData& taskData, OnTask onTaskWawrd);

/// Buys `rechNum` of a good of the carnival's shop.
void CarnivalRechargeItem(int shopId, int rechNum, Action onGetItemEnd = {});
/// Delivers the carnival's gift that has just been paid for.
void CarnivalGiftItem(int giftId, Action onBuyItemEnd = {});

} // namespace Morvell::ServerHelper
